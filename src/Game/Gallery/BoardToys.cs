/*
 * Turns columns and rows into places and hangs pieces there under one board object. The other
 * methods all end in the generic Put, which sets parent and place, and mostly get the place from
 * Cell. Callers receive the piece back and can go on changing it.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Gallery;

/// Puts the pieces of a gallery board into their places.
internal sealed class BoardToys(SceneObject board)
{
    public const int Columns = 10;
    public const int Rows = 12;

    public static readonly ColorType[] Candy =
    [
        ColorType.Red, ColorType.Orange, ColorType.Yellow, ColorType.Green, ColorType.LightBlue, ColorType.Blue, ColorType.Purple, ColorType.Pink,
    ];

    /// Column and row count from the upper left corner.
    public static Vector3 Cell(float column, float row) => new(column - (Columns - 1) / 2f, 0, (Rows - 1) / 2f - row);

    public void AddBoard()
    {
        var camera = new WorldCamera { Size = 1920 / 2f / 87 };
        Put(camera, default);
        // Comes after Put, which would otherwise overwrite it. The camera ends up 20 back along
        // its view and about 2.39 up.
        camera.Position = -WorldCamera.Forward * 20 + WorldCamera.Up * ((1168 - 960) / 87f);
        Put(new Backdrop(), default);
        Put(new GridSystem(), Cell(0, 0)).SpawnCells(Columns, Rows);
    }

    public T Put<T>(T thing, Vector3 at, SceneObject? under = null) where T : Component
    {
        // The parent is set first, because the local position counts from it.
        thing.Object.Parent = under ?? board;
        thing.LocalPosition = at;
        return thing;
    }

    public Model Put(Shape shape, Colour colour, Vector3 at, SceneObject? under = null) => Put(new Model(shape, colour), at, under);

    /// Over two by two cells; this is the upper left one.
    public PortalLook PutHole(ColorType color, int column, int row)
    {
        // Half a cell further is the middle of the four: (1, 1) gives (-3, 0, 4).
        var hole = Put(new PortalLook(), Cell(column + 0.5f, row + 0.5f));
        hole.Build(size: 2, color);
        return hole;
    }

    /// In one of four columns behind the board.
    public TargetBox PutBox(ColorType color, int column, int row)
    {
        // Columns 0 to 3 land at x -4.08, -1.36, 1.36 and 4.08, evenly about the middle.
        var box = Put(new TargetBox { Colour = Palette.Of(color) }, new Vector3((column - 1.5f) * 2.72f, 0, 9.62f + row * 1.47f));
        box.LocalScale = new Vector3(1.19f);
        box.ShowCount(0);
        return box;
    }

    public Figure PutFigure(ColorType color, Vector3 at, float facing = 180) =>
        Put(new Figure { Colour = Palette.Of(color), LocalRotation = Turn.Degrees(0, facing, 0) }, at);
}
