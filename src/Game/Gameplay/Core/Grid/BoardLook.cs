/*
 * Gives the board its looks: Dress puts a tile on one cell, and Surround lays a single tray under
 * the whole grid. The models become children of the cell or the grid and so move with them. Tiles
 * share one shape, while trays are shaped by the board's size. A tile follows its cell's later
 * colour changes through the Recoloured event.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The tray with its tiles.
public static class BoardLook
{
    /// How far the frame reaches beyond the cells.
    public const float Edge = 0.62f;

    public const float Height = 0.245f;

    /// Where it stands.
    public const float Ground = -0.75f;

    /// Just below tiles that have sunk under feet.
    private const float Bed = -GridCell.LowerOffset - 0.02f;

    private const float TileSize = 0.95f;
    private const float TileHeight = 0.16f;

    private static readonly Colour _frameColour = 0x7d70f6;
    private static readonly Colour _bedColour = 0x9d97ea;

    private static readonly Shape _tile = new("Tile", static mesh => mesh
        .Gloss(0).Box(TileSize, TileHeight, TileSize, corner: 0.19f, edge: 0.06f, at: new Vector3(0, -TileHeight, 0)));

    private static readonly SizedShape<Vector2> _trays = new("Tray", BuildTray);

    /// <summary>
    /// Meant for one call per cell: another would add a second tile and a second handler.
    /// </summary>
    public static void Dress(GridCell cell)
    {
        // Light and dark in turn.
        bool isDark = (cell.GridPosition.X + cell.GridPosition.Y) % 2 != 0;
        var tile = new Model(_tile, ColourOf(cell.Color)) { Name = "Tile", CastsShadow = false };
        tile.Object.Parent = cell.Object;
        cell.Tile = tile;
        cell.Recoloured += color => tile.Colour = ColourOf(color);

        // Cell (2, 1) has the odd sum 3 and stays GridDark whatever its colour; only light cells
        // show a new one.
        Colour ColourOf(ColorType color) => Palette.Of(isDark ? ColorType.GridDark : color);
    }

    /// The frame around the cells and the bed that shows between them.
    public static void Surround(GridSystem grid)
    {
        var tray = new Model(_trays.Of(new Vector2(grid.Width, grid.Height) * grid.CellSize), Colour.White) { Name = "Tray", HidesGround = true };
        tray.Object.Parent = grid.Object;
        // Centres the tray: 5 by 7 cells of size 1 give (2, 0, -3), as rows run towards negative
        // Z. Dividing by 2f keeps the half for even counts, such as 1.5 for 4 columns.
        tray.LocalPosition = new Vector3((grid.Width - 1) / 2f, 0, -(grid.Height - 1) / 2f) * grid.CellSize;
    }

    private static void BuildTray(Mesh mesh, Vector2 size)
    {
        // Outwards is measured from the edge of the cells, so a board 5 wide reaches 2.5 + 0.62 =
        // 3.12 at the frame's foot.
        Ring Slice(float outwards, float corner, float height, float light = 1) =>
            new(size.X / 2 + outwards, size.Y / 2 + outwards, corner, height, light);

        // The frame's profile climbs from the ground outside, over the rim and down to the bed.
        // Its last slice equals the bed's first, so the two meet without a gap; change both
        // together.
        mesh
            .Loft([Slice(0.14f, 0.34f, Bed, 0.7f), Slice(0.13f, 0.34f, Bed, 0.7f)], colour: _bedColour)
            .Loft(
                [
                    Slice(Edge, 0.62f, Ground, 0.55f), Slice(Edge, 0.62f, -0.2f), Slice(Edge, 0.62f, 0.08f), Slice(0.6f, 0.61f, 0.16f),
                    Slice(0.54f, 0.57f, 0.22f), Slice(0.46f, 0.52f, Height), Slice(0.32f, 0.43f, Height), Slice(0.24f, 0.39f, 0.22f),
                    Slice(0.18f, 0.36f, 0.15f), Slice(0.14f, 0.34f, Bed, 0.7f),
                ],
                colour: _frameColour,
                open: true);
    }
}
