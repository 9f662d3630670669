using Newtonsoft.Json;

namespace Scurry.LevelForge;

/// Turns the drawing of a recipe into things on the board.
public static class Drawing
{
    private const string Colours = "?rgbypokl";
    private const char Free = '.';
    private const char Filled = '*';

    public static ColorType ColourOf(char letter) => Colours.IndexOf(char.ToLowerInvariant(letter)) is > 0 and var colour
        ? (ColorType)colour
        : throw new InvalidDataException($"'{letter}' is no colour.");

    public static LevelConfig Read(Recipe recipe, Random random)
    {
        char[][] letters = [.. recipe.Board.Select(static row => row.ToCharArray())];
        if (letters.Select(static row => row.Length).Distinct().Count() != 1)
            throw new InvalidDataException("The rows of the drawing are not equally long.");

        Fill(letters, recipe, random);
        char[][] cells = [.. letters.SelectMany(row => Enumerable.Repeat(row, recipe.CellsPerLetter)
            .Select(same => same.SelectMany(letter => Enumerable.Repeat(letter, recipe.CellsPerLetter)).ToArray()))];
        var level = new LevelConfig
        {
            GridWidth = cells[0].Length,
            GridHeight = cells.Length,
            SlotCount = recipe.Slots,
            VisibleTargetCount = recipe.VisibleTargets,
            Tutorial = recipe.Tutorial,
        };
        for (int y = 0; y < cells.Length; y++)
        {
            for (int x = 0; x < cells[y].Length; x++)
            {
                if (cells[y][x] == Free)
                    continue;

                var thing = MakeThing(cells, recipe, x, y);
                thing.GridPosition = new Vector2Int(x, y);
                Take(cells, thing, cells[y][x]);
                level.Objects.Add(thing);
            }
        }

        foreach (var (locked, key) in recipe.Locks)
            Link(FindHole(level, locked), FindHole(level, key));

        return level;
    }

    private static LevelObjectData MakeThing(char[][] cells, Recipe recipe, int x, int y)
    {
        char letter = cells[y][x];
        if (recipe.Records.TryGetValue(letter, out var record))
            return record.ToObject<LevelObjectData>(JsonSerializer.Create(LevelJson.Settings))!;

        if (char.IsLower(letter))
            return new StickmanGroupData { Color = ColourOf(letter) };

        int size = cells[y].Skip(x).TakeWhile(other => other == letter).Count();
        return new SimplePortalData { Color = ColourOf(letter), Size = size };
    }

    /// Each thing is drawn with its letter on all of its cells.
    private static void Take(char[][] cells, LevelObjectData thing, char letter)
    {
        for (int y = thing.GridPosition.Y; y < thing.GridPosition.Y + thing.GridSize.Y; y++)
        {
            for (int x = thing.GridPosition.X; x < thing.GridPosition.X + thing.GridSize.X; x++)
            {
                if (y >= cells.Length || x >= cells[y].Length || cells[y][x] != letter)
                    throw new InvalidDataException($"'{letter}' at {thing.GridPosition} needs {thing.GridSize} cells.");

                cells[y][x] = Free;
            }
        }
    }

    private static SimplePortalData FindHole(LevelConfig level, char letter) =>
        level.Objects.OfType<SimplePortalData>().First(hole => hole.Color == ColourOf(letter));

    private static void Link(SimplePortalData locked, SimplePortalData key)
    {
        locked.Id = $"locked-{locked.Color}".ToLowerInvariant();
        locked.IsLocked = true;
        key.IsKey = true;
        key.ReferenceIds = [locked.Id];
    }

    /// Every starred place takes the colour of the nearest of a few scattered drops.
    private static void Fill(char[][] letters, Recipe recipe, Random random)
    {
        if (recipe.Fill.Length == 0)
            return;

        int width = letters[0].Length, half = (width + 1) / 2;
        var drops = recipe.Fill.Select(colour => (Colour: colour, X: random.NextDouble() * half, Y: random.NextDouble() * letters.Length)).ToArray();
        for (int y = 0; y < letters.Length; y++)
        {
            for (int x = 0; x < half; x++)
            {
                char letter = random.NextDouble() >= recipe.Density
                    ? Free
                    : drops.MinBy(drop => Math.Pow(drop.X - x, 2) + Math.Pow(drop.Y - y, 2)).Colour;
                foreach (int place in new[] { x, width - 1 - x })
                {
                    if (letters[y][place] == Filled)
                        letters[y][place] = letter;
                }
            }
        }
    }
}
