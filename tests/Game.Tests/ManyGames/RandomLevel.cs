/*
 * Makes up a random board, or picks one of the game's own, for the random games. The constructor
 * builds it in a fixed order: holes, a lock between two of them, groups and other things, links, a
 * zone and at last the boxes. Later steps rely on earlier ones, as links need ids and boxes need
 * to know everybody on the board. Kinds of objects and boxes are found by reflection and filled
 * property by property, so a new one takes part as long as AnyValue can make up its properties.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.ManyGames;

/// Boards with any kinds of things on them. Each colour has an ordinary hole and boxes for all its people.
internal sealed class RandomLevel
{
    /// <summary>
    /// Sorted, because reflection promises no order and a seed must pick the same types each time.
    /// </summary>
    private static readonly Type[] _records = [.. typeof(LevelObjectData).Assembly.GetTypes()
        .Where(static type => !type.IsAbstract && (type.IsAssignableTo(typeof(LevelObjectData)) || type.IsAssignableTo(typeof(TargetData))))
        .OrderBy(static type => type.Name, StringComparer.Ordinal)];

    private readonly Random _random;
    private readonly ColorType[] _colors;
    private readonly bool[,] _taken;
    private readonly LevelConfig _level;

    private RandomLevel(Random random, string[] kinds)
    {
        _random = random;
        // Repeated draws drop out: 3, 5, 3 leaves two colours.
        _colors = [.. Enumerable.Range(0, random.Next(1, 5)).Select(_ => (ColorType)random.Next(1, (int)ColorType.LightBlue + 1)).Distinct()];
        // Even sides from 6 to 12, because Place puts things on every second cell.
        _level = new LevelConfig { GridWidth = 2 * random.Next(3, 7), GridHeight = 2 * random.Next(3, 7), SlotCount = random.Next(1, 5) };
        _taken = new bool[_level.GridWidth, _level.GridHeight];

        // Holes come first, on an empty board, as Place silently leaves out what finds no room.
        foreach (var color in _colors)
            Place(new SimplePortalData { Color = color, Size = 2 });

        // Nothing but holes is in the list yet, so key and lock fall on two of these.
        LockOne();
        Type[] things = [.. _records.Where(type => kinds.Contains(NameOf(type)) && type.IsAssignableTo(typeof(LevelObjectData)) && type != typeof(ForbiddenZoneData))];
        // One round for eight cells: 4 on a board of 6 by 6, 18 on one of 12 by 12.
        for (int i = _level.GridWidth * _level.GridHeight / 8; i > 0; i--)
        {
            Place(new StickmanGroupData { Color = Any(_colors) });
            if (things.Length > 0 && random.Next(2) == 0)
                Place((LevelObjectData)Make(Any(things)));
        }

        // Holes are kept out, or a link could overwrite the reference from key to lock.
        Link(_level.Objects.OfType<LevelObjectData>().Where(static thing => thing is not PortalData));
        if (kinds.Contains(NameOf(typeof(ForbiddenZoneData))) && random.Next(2) == 0)
            LockUp();

        // The plain box is there whatever the kinds say, so that there is one to choose.
        AddTargets([typeof(SimpleTargetData), .. _records.Where(type => kinds.Contains(NameOf(type)) && type.IsAssignableTo(typeof(TargetData)))]);
    }

    public static string[] AllKinds => [.. _records.Select(NameOf)];

    public static LevelConfig Invent(Random random, string[] kinds) => new RandomLevel(random, kinds)._level;

    public static LevelConfig Shipped(Random random)
    {
        using var game = new TestGame();
        var levels = game.Platform.Assets.Under("Levels");
        return LevelJson.Read(game.Platform.Assets.ReadText(levels[random.Next(levels.Count)])!);
    }

    /// <summary>
    /// "TubeData" becomes "Tube". Four letters are cut off without a look at them, so a record's
    /// name must end in Data.
    /// </summary>
    private static string NameOf(Type record) => record.Name[..^"Data".Length];

    private T Any<T>(T[] choices) => choices[_random.Next(choices.Length)];

    /// On every second cell, so that groups fit between the others. Left out when there is no room.
    private void Place(LevelObjectData thing)
    {
        var size = thing.GridSize;
        Vector2Int[] places = [.. AllCells(new(_level.GridWidth / 2, _level.GridHeight / 2)).Select(static cell => new Vector2Int(2 * cell.X, 2 * cell.Y)).Where(IsFree)];
        if (places.Length == 0)
            return;

        thing.GridPosition = Any(places);
        thing.Id = $"{_level.Objects.Count}";
        _level.Objects.Add(thing);
        foreach (var cell in AllCells(size))
            _taken[thing.GridPosition.X + cell.X, thing.GridPosition.Y + cell.Y] = true;

        // The bounds come first, as _taken would throw for a cell outside the board.
        bool IsFree(Vector2Int at) => at.X + size.X <= _level.GridWidth && at.Y + size.Y <= _level.GridHeight
            && AllCells(size).All(cell => !_taken[at.X + cell.X, at.Y + cell.Y]);
    }

    private static IEnumerable<Vector2Int> AllCells(Vector2Int size) =>
        Enumerable.Range(0, size.X * size.Y).Select(i => new Vector2Int(i % size.X, i / size.X));

    private void LockOne()
    {
        if (_level.Objects is not [{ } key, { } locked, ..] || _random.Next(3) > 0)
            return;

        (key.IsKey, key.ReferenceIds, locked.IsLocked) = (true, [locked.Id!], true);
    }

    /// Puts a zone over groups and holes. Enough of those it waits for stand outside.
    private void LockUp()
    {
        var zone = new ForbiddenZoneData { Size = (Vector2Int)AnyValue(typeof(Vector2Int)) };
        // Even and wholly on the board: a width of 6 and a zone of 4 give (6 - 4) / 2 + 1 = 2
        // choices, 0 and 2.
        zone.GridPosition = new(2 * _random.Next((_level.GridWidth - zone.Size.X) / 2 + 1), 2 * _random.Next((_level.GridHeight - zone.Size.Y) / 2 + 1));
        var area = AllCells(zone.Size).Select(cell => cell + zone.GridPosition).ToHashSet();
        var inside = _level.Objects.OfType<LevelObjectData>().Where(thing => AllCells(thing.GridSize).Any(cell => area.Contains(cell + thing.GridPosition))).ToArray();
        var outside = _level.Objects.Except(inside).OfType<StickmanGroupData>().ToArray();
        if (outside.Length == 0 || !Array.TrueForAll(inside, static thing => thing is GroupData or SimplePortalData or TubeData or BoxOutData))
            return;

        zone.Color = Any(outside).Color;
        // Reckons with four people in a group: two outside groups of the colour allow 1 to 8. The
        // colour was taken from an outside group, so the count is at least one.
        zone.RequiredCount = _random.Next(1, 4 * outside.Count(group => group.Color == zone.Color) + 1);
        _level.Objects.Add(zone);
    }

    /// What all things have, such as their place, is left to others.
    private object Make(Type record)
    {
        object made = Activator.CreateInstance(record)!;
        foreach (var property in record.GetProperties())
        {
            // A size given as one number is 2, which fits the grid of every second cell; AnyValue
            // could give up to 8.
            if (property.CanWrite && property.DeclaringType != typeof(LevelObjectData) && property.DeclaringType != typeof(TargetData))
                property.SetValue(made, property is { Name: "Size", PropertyType.IsPrimitive: true } ? 2 : AnyValue(property.PropertyType));
        }

        return made;
    }

    private object AnyValue(Type type)
    {
        // Must stand before the question for enums, or people could get colours that have no hole.
        if (type == typeof(ColorType))
            return Any(_colors);

        if (type == typeof(bool))
            return _random.Next(2) == 0;

        if (type == typeof(int))
            return _random.Next(1, 9);

        if (type == typeof(Vector2Int))
            return new Vector2Int(2 * _random.Next(1, 3), 2 * _random.Next(1, 3));

        if (type.IsEnum)
            return Any(Enum.GetValues(type).Cast<object>().ToArray());

        // What is left is taken for an array or a collection, made with one to three elements. A
        // type without an element type throws, so that such a new property is noticed.
        var element = type.GetElementType() ?? type.GetGenericArguments().FirstOrDefault()
            ?? throw new NotSupportedException($"Say how to make up a {type.Name}.");
        var values = Array.CreateInstance(element, _random.Next(1, 4));
        for (int i = 0; i < values.Length; i++)
            values.SetValue(AnyValue(element), i);

        // As values is declared as Array, it reaches the constructor as one argument and is not
        // spread.
        return type.IsArray ? values : Activator.CreateInstance(type, values)!;
    }

    /// Some neighbours in the list refer to each other. Pins wait for any group.
    private void Link(IEnumerable<LevelObjectData> things)
    {
        string[] groups = [.. things.OfType<GroupData>().Select(static group => group.Id!)];
        foreach (var pin in things.OfType<PinObstacleData>())
            pin.ReferenceIds = groups.Length > 0 ? [Any(groups)] : null;

        // Only things of the same type are paired, and an odd one at the end stays alone.
        foreach (var alike in things.Where(static thing => thing is not PinObstacleData).GroupBy(static thing => thing.GetType()))
        {
            foreach (var pair in alike.Chunk(2))
            {
                if (pair is [var one, var other] && _random.Next(2) == 0)
                    (one.ReferenceIds, other.ReferenceIds) = ([other.Id!], [one.Id!]);
            }
        }
    }

    /// Only the built board knows who hides in it.
    private void AddTargets(Type[] kinds)
    {
        var boxes = new List<TargetData>();
        using (var draft = new PlayedLevel(_level))
        {
            foreach (var (color, count) in draft.Game.LevelStateQuery.AllStickmen.CountBy(static stickman => stickman.ColorProperty.GetColor()))
            {
                // Boxes of a colour hold exactly its people: 10 may become a box of 8 and one of
                // 2.
                for (int left = count; left > 0; left -= boxes[^1].Capacity)
                {
                    var box = (TargetData)Make(Any(kinds));
                    box.GetType().GetProperty(nameof(SimpleTargetData.Color))!.SetValue(box, color);
                    box.Capacity = Math.Min(left, 4 * _random.Next(1, 5));
                    box.Id = $"{boxes.Count}";
                    boxes.Add(box);
                }
            }
        }

        var order = boxes.ToArray();
        _random.Shuffle(order);
        int columns = _random.Next(1, 5);
        // Deals in turn: five boxes in two columns give 0, 2, 4 and 1, 3. So two that follow each
        // other share a row unless the second begins a new one, and a single column gets no links.
        _level.Targets = [.. Enumerable.Range(0, columns).Select(column => order.Where((_, i) => i % columns == column).Cast<TargetData?>().ToList())];
        for (int i = 0; i + 1 < order.Length; i++)
        {
            // Side by side in one row.
            if (order[i].GetType() == order[i + 1].GetType() && (i + 1) % columns != 0 && _random.Next(2) == 0)
                (order[i].ReferenceIds, order[i + 1].ReferenceIds) = ([order[i + 1].Id!], [order[i].Id!]);
        }
    }
}
