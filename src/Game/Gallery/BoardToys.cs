using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Gallery;

/// Puts the pieces of a gallery board into their places.
internal sealed class BoardToys(SceneObject board, int columns = 10, int rows = 12)
{
    public static readonly Colour[] Candy =
    [
        Palette.Of(ColorType.Red), Palette.Of(ColorType.Orange), Palette.Of(ColorType.Yellow), Palette.Of(ColorType.Green),
        Palette.Of(ColorType.LightBlue), Palette.Of(ColorType.Blue), Palette.Of(ColorType.Purple), Palette.Of(ColorType.Pink),
    ];

    /// Column and row count from the upper left corner.
    public Vector3 Cell(float column, float row) => new(column - (columns - 1) / 2f, 0, (rows - 1) / 2f - row);

    public Model Put(Shape shape, Colour colour, Vector3 at, SceneObject? under = null)
    {
        var model = new Model(shape, colour);
        model.Object.Parent = under ?? board;
        model.LocalPosition = at;
        return model;
    }

    /// The tray with tiles, except where holes will be.
    public void LayTiles(Func<int, int, bool> isFree)
    {
        Put(BoardShapes.Tray, Colour.White, Vector3.Zero);
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                if (isFree(column, row))
                    Put(BoardShapes.Tile, Palette.Of((column + row) % 2 == 0 ? ColorType.GridLight : ColorType.GridDark), Cell(column, row)).CastsShadow = false;
            }
        }
    }

    /// The rim is a part of its own.
    public Model PutHole(Colour colour, Vector3 at)
    {
        var hole = Put(BoardShapes.Hole, colour, at);
        hole.CastsShadow = false;
        return Put(BoardShapes.Rim, colour, Vector3.Zero, under: hole);
    }

    public Figure PutFigure(Colour colour, Vector3 at, float facing = 180)
    {
        var figure = new Figure { Colour = colour, LocalRotation = Turn.Degrees(0, facing, 0) };
        figure.Object.Parent = board;
        figure.LocalPosition = at;
        return figure;
    }

    public void AddCamera()
    {
        var camera = new WorldCamera { Size = 1920 / 2f / 87 };
        camera.Object.Parent = board;
        camera.Position = -WorldCamera.Forward * 20 + WorldCamera.Up * ((1168 - 960) / 87f);
        new Backdrop().Object.Parent = board;
    }
}
