/*
 * Lays out parts shared by several kinds on one board: number plates, counted rims, ice and
 * crates. Build makes a BoardToys on the page's World and passes it to one method per group, and
 * each group writes its captions through Write. Places are given as columns and rows, so the
 * groups must keep to their own rows and columns or they overlap.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Gallery;

/// What several kinds are made of.
internal sealed class PartsPage : GalleryPage
{
    public override string Title => "Shared parts";

    protected override void Build()
    {
        var toys = new BoardToys(World);
        toys.AddBoard();
        ShowNumbers(toys);
        ShowRims(toys);
        ShowIce(toys);
        ShowCrates(toys);
    }

    /// <summary>
    /// Column and row may be fractions, which lets a caption stand midway between cells.
    /// </summary>
    private static void Write(BoardToys toys, string name, float column, float row) =>
        toys.Put(new WorldText(name) { Height = 0.5f }, BoardToys.Cell(column, row));

    private static void ShowNumbers(BoardToys toys)
    {
        var people = NumberPlate.ForPeople(Palette.Of(ColorType.Green));
        NumberPlate calm = NumberPlate.ForMoves(), urgent = NumberPlate.ForMoves();
        (people.Number, calm.Number, urgent.Number) = (32, 8, 2);
        // Both plates come from ForMoves; apart from their numbers, this call alone sets them
        // apart.
        urgent.Warn(isUrgent: true);
        toys.Put(Crates.Of(new Vector2Int(2, 1)), Colour.White, BoardToys.Cell(0.5f, 0.5f));
        // Same cell as the crate, but raised by the crate's height so that the plate rests on top.
        toys.Put(people, BoardToys.Cell(0.5f, 0.5f) with { Y = Crates.Height });
        toys.Put(calm, BoardToys.Cell(2.5f, 0.5f));
        toys.Put(urgent, BoardToys.Cell(4, 0.5f));
        toys.Put(Spark.At(default), BoardToys.Cell(6, 0.5f));
        Write(toys, "People", 0.5f, 1.7f);
        Write(toys, "Moves", 3.2f, 1.7f);
        Write(toys, "Spark", 6, 1.7f);
    }

    private static void ShowRims(BoardToys toys)
    {
        for (int i = 0; i < 2; i++)
        {
            // The index gives both colour and column: i = 0 takes Candy[0] at column 0, i = 1
            // takes Candy[3] at column 3.
            var hole = toys.PutHole(BoardToys.Candy[3 * i], 3 * i, 3);
            CountedRim.Paint(hole.Rim, BoardToys.Candy[3 * i]);
            hole.TurnsPerSecond = 0.1f;
            var number = CountedRim.Number(0.82f);
            number.Text = i == 0 ? "16" : "4";
            toys.Put(number, new Vector3(0, 0.2f, -0.05f), under: hole);
        }

        Write(toys, "Counted rims", 2, 5.4f);
    }

    private static void ShowIce(BoardToys toys)
    {
        var shape = new Shape("Gallery block of ice", static mesh => mesh.Gloss(1).Box(1.94f, 0.6f, 1.94f, corner: 0.34f, edge: 0.16f));
        var block = toys.Put(IceParts.Block(shape), BoardToys.Cell(7.5f, 3.6f));
        // These heights follow the block's 0.6: snow at 0.56 sinks in a little, the glint at 0.61
        // lies just above.
        block.Attach(IceParts.Snow(new Vector3(-0.6f, 0.56f, 0.6f), 0.6f), IceParts.Glint(new Vector3(0.5f, 0.61f, 0.5f)));
        var number = IceParts.Number(new Vector3(0, 0.8f, -0.1f));
        number.Text = "12";
        block.Attach(number);
        Write(toys, "Ice", 7.5f, 5.4f);
    }

    private static void ShowCrates(BoardToys toys)
    {
        // Crates are placed by their middle: two wide at 0.5 covers columns 0 to 1, four wide at
        // 4.5 covers 3 to 6.
        toys.Put(Crates.Of(new Vector2Int(2, 2)), Colour.White, BoardToys.Cell(0.5f, 7.3f));
        toys.Put(Crates.Of(new Vector2Int(4, 2)), Colour.White, BoardToys.Cell(4.5f, 7.3f));
        toys.Put(Crates.Of(Vector2Int.One), Colour.White, BoardToys.Cell(8, 7.3f));
        Write(toys, "Crates", 4, 8.9f);
    }
}
