namespace Scurry.LevelForge;

/// Deals boxes for exactly the people on the board, so that their order makes the puzzle.
public static class Boxes
{
    private const int Group = 4;
    private const double Chance = 0.3;

    /// Column by column, as the recipe says it.
    public static List<List<TargetData?>?> Stand(LevelConfig level, Recipe recipe)
    {
        var left = CountPeople(level);
        var boxes = recipe.Boxes!.Select(column => column.Select(letter => Drawing.ColourOf(letter)).ToArray()).ToArray();
        var perColour = boxes.SelectMany(static column => column).CountBy(static colour => colour).ToDictionary();
        if (!perColour.Keys.ToHashSet().SetEquals(left.Keys))
            throw new InvalidDataException("The boxes have other colours than the people.");

        var sizes = left.ToDictionary(static people => people.Key, people => new Queue<int>(Split(people.Value, perColour[people.Key])));
        return [.. boxes.Select(column => column.Select(colour => (colour, sizes[colour].Dequeue())).ToList()).Select(MakeColumn)];
    }

    /// By how the board can be emptied: with malice 0 those who come first are wanted first, with 1 they are wanted last.
    /// False when some can never leave.
    public static bool TryDeal(LevelConfig level, Recipe recipe, float malice, Random random, out string stuck)
    {
        var people = CountPeople(level);
        var waiting = people.ToDictionary(static colour => colour.Key, colour =>
            new Queue<int>(Split(colour.Value, (colour.Value + recipe.BoxSize - 1) / recipe.BoxSize)));
        var arrived = people.Keys.ToDictionary(static colour => colour, static _ => 0);
        var boxes = new List<(ColorType Colour, int Size)>();
        foreach (var (colour, count) in EmptyBoard(level, random))
        {
            arrived[colour] += count;
            while (waiting[colour].TryPeek(out int size) && size <= arrived[colour])
            {
                arrived[colour] -= waiting[colour].Dequeue();
                boxes.Add((colour, size));
            }
        }

        stuck = string.Join(", ", waiting
            .Where(static left => left.Value.Count > 0)
            .Select(left => $"{left.Value.Sum() - arrived[left.Key]} {left.Key}"));
        if (stuck.Length > 0)
            return false;

        int total = boxes.Count;
        var columns = Enumerable.Range(0, recipe.Columns).Select(static _ => new List<(ColorType, int)>()).ToArray();
        var dealt = boxes.Select((box, index) => (Box: box, Place: float.Lerp(index, total - index, malice) + total * Chance * random.NextDouble()))
            .OrderBy(static box => box.Place);
        foreach (var (box, _) in dealt)
            columns.MinBy(static column => column.Count)!.Add(box);

        level.Targets = [.. columns.Select(MakeColumn)];
        return true;
    }

    private static List<TargetData?>? MakeColumn(List<(ColorType Colour, int Size)> boxes, int index) =>
        [.. boxes.Select((box, row) => new SimpleTargetData { Column = index, Row = row, Color = box.Colour, Capacity = box.Size })];

    /// As equal as whole groups allow, the larger ones last.
    private static IEnumerable<int> Split(int people, int boxes)
    {
        for (; boxes > 0; boxes--)
        {
            int size = people / boxes / Group * Group;
            if (size == 0)
                throw new InvalidDataException($"{people} people are too few for {boxes} boxes.");

            yield return size;
            people -= size;
        }
    }

    /// Everybody counts, also those who are still inside of something.
    private static Dictionary<ColorType, int> CountPeople(LevelConfig level)
    {
        using var game = new Rehearsal(level);
        return game.Game.LevelStateQuery.AllStickmen.CountBy(static stickman => stickman.ColorProperty.GetColor()).ToDictionary();
    }

    /// One way to empty the board when there is room for everybody: who leaves, move by move.
    private static List<(ColorType Colour, int Count)> EmptyBoard(LevelConfig level, Random random)
    {
        var roomy = new LevelConfig
        {
            GridWidth = level.GridWidth,
            GridHeight = level.GridHeight,
            Objects = level.Objects,
            SlotCount = 30,
            Targets = [[new SimpleTargetData { Color = ColorType.None }]],
        };
        var left = new List<(ColorType, int)>();
        using var game = new Rehearsal(roomy, Players.QuickFrame);
        while (game.FindMoves() is { Count: > 0 } moves)
        {
            var hole = moves[random.Next(moves.Count)];
            int before = game.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.OnSlot);
            game.Tap(hole);
            left.Add((hole.ColorProperty.GetColor(), game.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.OnSlot) - before));
        }

        return left;
    }
}
