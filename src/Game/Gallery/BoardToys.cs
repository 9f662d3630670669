using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

/// Puts the pieces of a gallery board into their places.
internal sealed class BoardToys(SceneObject board, int columns = 10, int rows = 12)
{
    public static readonly Colour[] Candy =
        [0xff3e56, 0xff8c1a, 0xffd026, 0x3ed052, 0x18c4f4, 0x3a70ff, 0xa24cfa, 0xff60b8];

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
                    Put(BoardShapes.Tile, (column + row) % 2 == 0 ? 0xf3f1ff : 0xdcd9fb, Cell(column, row)).CastsShadow = false;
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
