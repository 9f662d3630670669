/*
 * Makes the columns of boxes for a level, in sizes that are multiples of four and split from the
 * number of people of each colour. Stand follows columns written in the recipe; TryDeal rehearses
 * the level with EmptyBoard, notes when each box could be filled, and orders the boxes by that, by
 * malice and by chance. Both turn their Box records into target data with Make. Exchange works on
 * a finished level and changes a copy of it.
 */
namespace Scurry.LevelForge;

/// Deals boxes for exactly the people on the board, so that their order makes the puzzle.
internal static class Boxes
{
    private const int Group = 4;
    /// <summary>
    /// How far chance can move a box, as a share of all boxes: with 10 boxes, up to 3 places.
    /// </summary>
    private const double Chance = 0.3;

    /// What a tour speaks of shall be needed soon.
    private const int RowsOfTours = 2;

    /// <summary>
    /// Kind is the sign from the recipe, with its number if it has one; an empty one means a plain
    /// box.
    /// </summary>
    private sealed record Box(ColorType Colour, int Size, string Kind = "");

    /// Column by column, as the recipe says it.
    public static List<List<TargetData?>?> Stand(LevelConfig level, Recipe recipe)
    {
        var left = CountPeople(level);
        // The first letter of an entry is its colour and the rest its kind, so a rest of "*8"
        // means ice with a count of 8. Just one space may stand between entries, as an empty entry
        // has no first letter.
        var boxes = recipe.Boxes!.Select(static column => column.Split(' ').Select(static box => (Colour: Words.ColourOf(box[0]), Kind: box[1..])).ToArray()).ToArray();
        var perColour = boxes.SelectMany(static column => column).CountBy(static box => box.Colour).ToDictionary();
        // Checked both ways, so that each colour below has people to split and boxes to fill.
        if (!perColour.Keys.ToHashSet().SetEquals(left.Keys))
            throw new InvalidDataException("The boxes have other colours than the people.");

        // Smaller sizes come first, and the boxes take them in reading order, column by column.
        var sizes = left.ToDictionary(static people => people.Key, people => new Queue<int>(Split(people.Value, perColour[people.Key])));
        return Make([.. boxes.Select(column => column.Select(box => new Box(box.Colour, sizes[box.Colour].Dequeue(), box.Kind)).ToList())]);
    }

    /// By how the board can be emptied: with malice 0 those who come first are wanted first, with 1 they are wanted last.
    /// False when some can never leave; then it gives a drawing of those who are left.
    public static bool TryDeal(LevelConfig level, Recipe recipe, float malice, Random random, out string stuck)
    {
        var people = CountPeople(level);
        // Rounded up: 20 people and a box size of 8 give (20 + 7) / 8 = 3 boxes.
        var waiting = people.ToDictionary(static colour => colour.Key, colour =>
            new Queue<int>(Split(colour.Value, (colour.Value + recipe.BoxSize - 1) / recipe.BoxSize)));
        var arrived = people.Keys.ToDictionary(static colour => colour, static _ => 0);
        var boxes = new List<Box>();
        foreach (var (colour, count) in EmptyBoard(level, random, out stuck))
        {
            arrived[colour] += count;
            // Those left over count for the next box: with sizes 4 and 8, six arrivals fill the
            // first and leave 2, and six more fill the second.
            while (waiting[colour].TryPeek(out int size) && size <= arrived[colour])
            {
                arrived[colour] -= waiting[colour].Dequeue();
                boxes.Add(new Box(colour, size));
            }
        }

        // Somebody never came out, so the level keeps the targets it had.
        if (waiting.Values.Any(static left => left.Count > 0))
            return false;

        int total = boxes.Count;
        var columns = Enumerable.Range(0, recipe.Columns).Select(static _ => new List<Box>()).ToArray();
        // With 10 boxes, the one at index 2 gets 2 at malice 0 and 8 at malice 1; at 0.5 each gets
        // 5, and only chance decides.
        var dealt = boxes.Select((box, index) => (Box: box, Place: float.Lerp(index, total - index, malice) + total * Chance * random.NextDouble()))
            .OrderBy(static box => box.Place);
        // The shortest column takes the next box, the leftmost if several are equal, so the rows
        // fill from the front.
        foreach (var (box, _) in dealt)
            columns.MinBy(static column => column.Count)!.Add(box);

        foreach (string kind in recipe.Special)
            MakeOneSpecial(columns, kind, rows: recipe.Tour?.Light?.Contains(kind[0]) == true ? RowsOfTours : int.MaxValue, random);

        level.Targets = Make(columns);
        return true;
    }

    /// The same level with two boxes exchanged, which often makes it a little harder or easier.
    public static LevelConfig Exchange(LevelConfig level, Random random)
    {
        // Writing and reading makes a copy, so that the given level stays as it was.
        var changed = LevelJson.Read(LevelJson.Write(level));
        var boxes = changed.Targets.SelectMany(static column => column!).OfType<SimpleTargetData>().ToArray();
        var one = boxes[random.Next(boxes.Length)];
        var others = boxes.Where(box => box.Color != one.Color).ToArray();
        // Colour and size move together, so each colour keeps its total, while the kinds stay in
        // their places. If there is only one colour, the copy comes back unchanged.
        if (others.Length > 0)
        {
            var other = others[random.Next(others.Length)];
            (one.Color, one.Capacity, other.Color, other.Capacity) = (other.Color, other.Capacity, one.Color, one.Capacity);
        }

        return changed;
    }

    /// <summary>
    /// Any sign but the first four is taken for a shutter, which covers both "/" and "-".
    /// </summary>
    public static bool IsKind(TargetData box, char sign) => sign switch
    {
        '=' => true,
        '?' => box is HiddenTargetData,
        '*' => box is IceTargetData,
        '+' => box is ConnectedTargetData,
        _ => box is ShutterTargetData,
    };

    /// In one of the front rows. Hidden ones are a surprise only behind another; tied ones need a plain neighbour.
    private static void MakeOneSpecial(List<Box>[] columns, string kind, int rows, Random random)
    {
        var places = columns.SelectMany(static (column, x) => column.Select((_, row) => (Column: x, Row: row)))
            .Where(place => IsPlain(place.Column, place.Row) && !IsTied(place.Column, place.Row)
                && place.Row < rows
                && (kind != "?" || place.Row > 0)
                && (kind != "+" || IsPlain(place.Column + 1, place.Row)))
            .ToArray();
        if (places.Length == 0)
            throw new InvalidDataException($"There are too few boxes for another \"{kind}\".");

        var (chosen, at) = places[random.Next(places.Length)];
        columns[chosen][at] = columns[chosen][at] with { Kind = kind };

        bool IsPlain(int column, int row) => column < columns.Length && row < columns[column].Count && columns[column][row].Kind.Length == 0;
        // Make turns the right neighbour of a "+" into a tied box, so that one can't carry another
        // kind.
        bool IsTied(int column, int row) => column > 0 && row < columns[column - 1].Count && columns[column - 1][row].Kind == "+";
    }

    private static List<List<TargetData?>?> Make(List<Box>[] columns)
    {
        var made = columns.Select(static column => column.Select(static box => Make(box)).ToArray()).ToArray();
        // Left to right matters: a "+" may replace its right neighbour, which gets its column, row
        // and size only when its own turn comes.
        for (int column = 0; column < columns.Length; column++)
        {
            for (int row = 0; row < columns[column].Count; row++)
            {
                var target = made[column][row];
                (target.Column, target.Row, target.Capacity) = (column, row, columns[column][row].Size);
                if (columns[column][row].Kind != "+")
                    continue;

                if (column + 1 == columns.Length || row >= columns[column + 1].Count)
                    throw new InvalidDataException("There is no box on the right to be tied to.");

                // A neighbour that is a "+" itself is kept, so several in a row can form a chain.
                if (made[column + 1][row] is not ConnectedTargetData)
                    made[column + 1][row] = new ConnectedTargetData { Color = columns[column + 1][row].Colour };

                (target.Id, made[column + 1][row].Id) = ($"{column}-{row}", $"{column + 1}-{row}");
                target.ReferenceIds = [$"{column + 1}-{row}"];
            }
        }

        return [.. made.Select(static column => column.ToList<TargetData?>())];
    }

    private static TargetData Make(Box box) => box.Kind switch
    {
        "" => new SimpleTargetData { Color = box.Colour },
        "?" => new HiddenTargetData { Color = box.Colour },
        "/" or "-" => new ShutterTargetData { Color = box.Colour, StartOpen = box.Kind == "/" },
        "+" => new ConnectedTargetData { Color = box.Colour },
        ['*', .. var ice] => new IceTargetData { Color = box.Colour, IceCount = int.Parse(ice, System.Globalization.CultureInfo.InvariantCulture) },
        _ => throw new InvalidDataException($"There is no box \"{box.Kind}\"."),
    };

    /// As equal as whole groups allow, the larger ones last.
    private static IEnumerable<int> Split(int people, int boxes)
    {
        // For 20 people in 3 boxes, 20 / 3 is 6, rounded down to 4; then 16 / 2 gives 8, and the
        // last box takes the other 8.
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
        using var game = new Rehearsal(level, Rehearsal.QuickFrame);
        return game.State.AllStickmen.CountBy(static stickman => stickman.ColorProperty.GetColor()).ToDictionary();
    }

    /// One way to empty the board when there is room for everybody: who leaves, move by move, and a drawing of the rest.
    private static List<(ColorType Colour, int Count)> EmptyBoard(LevelConfig level, Random random, out string rest)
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
        using var game = new Rehearsal(roomy, Rehearsal.QuickFrame);
        var before = new Dictionary<ColorType, int>();
        // Ends when no move is found, whether the board is empty or somebody is stuck; TryDeal
        // tells these apart by the boxes still waiting.
        while (game.FindMoves().ToArray() is { Length: > 0 } moves)
        {
            game.Tap(moves[random.Next(moves.Length)].GridPosition);
            game.Settle();
            // This also counts those who left earlier, so only the gain since the last move is
            // noted: 4 red before, then 4 red and 6 blue, gives 6 blue.
            var waiting = game.State.GetStickmenByState(StickmanState.OnSlot)
                .CountBy(static stickman => stickman.ColorProperty.GetColor()).ToDictionary();
            left.AddRange(waiting.Select(colour => (colour.Key, colour.Value - before.GetValueOrDefault(colour.Key))).Where(static gone => gone.Item2 > 0));
            before = waiting;
        }

        rest = Drawing.Write(game.Game.Grid);
        return left;
    }
}
