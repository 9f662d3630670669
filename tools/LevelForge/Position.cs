using System.Text;

namespace Scurry.LevelForge;

/// A hole that can be tapped: how many of its people find room in the front boxes now, and how many will have to wait.
internal sealed record Move(Vector2Int Hole, int Fits, int Waits);

/// A board on which everybody has come to rest, with all that a player would look at.
internal sealed class Position
{
    private const double Won = 10_000;
    private const double ABench = 10;
    private const double TheLastBench = 20;

    private readonly PositionMap _map;
    private readonly Position?[] _next;

    public Position(PositionMap map, Rehearsal game)
    {
        _map = map;
        Taps = [.. game.Taps];
        Result = game.Result;
        Home = game.State.GetStickmanCountByState(StickmanState.Finished);
        Benches = game.State.AllSlots.Count(static slot => !slot.IsEmpty);
        FreeBenches = game.State.AllSlots.Count - Benches;
        Hidden = game.State.AllStickmanGroups.Count(static group => group is HiddenStickmanGroup { IsRevealed: false })
            + game.State.TargetColumns.Sum(static column => column.Skip(1).Count(static box => box is HiddenTarget));
        Moves = [.. game.FindMoves().Select(hole => Look(game, hole))];
        _next = new Position?[Moves.Length];
    }

    public Vector2Int[] Taps { get; }

    public AdjudicationResultType? Result { get; }

    public bool IsWon => Result == AdjudicationResultType.Success;

    public int Home { get; }

    public int Benches { get; }

    public int FreeBenches { get; }

    /// People and boxes that don't show their colour yet.
    public int Hidden { get; }

    public Move[] Moves { get; }

    public Position After(int move) => _next[move] ??= _map.Find([.. Taps, Moves[move].Hole]);

    /// How good it looks so many taps ahead, to somebody who can't look past what is still hidden.
    public double Judge(int depth, int hidden)
    {
        if (Result != null || Moves.Length == 0)
            return IsWon ? Won : -Won;

        if (depth == 0 || Hidden < hidden)
            return Home - ABench * Benches - (FreeBenches == 0 ? TheLastBench : 0) + Moves.Max(static move => move.Fits - move.Waits);

        return Enumerable.Range(0, Moves.Length).Max(move => After(move).Judge(depth - 1, hidden));
    }

    /// The number of taps tells most counters, doors and shutters.
    public string Describe(Rehearsal game)
    {
        var text = new StringBuilder();
        foreach (var stickman in game.State.AllStickmen)
            text.Append((char)('a' + (int)stickman.State));

        foreach (var column in game.State.TargetColumns)
            text.Append(column.Count).Append('-').Append(column.Count > 0 ? column[0].ArrivedCount : 0).Append(',');

        foreach (var hole in game.State.AllPortals)
            text.Append(hole.IsAccepting() ? '1' : '0');

        return text.Append(Taps.Length).Append(Result).AppendJoin(';', (object[])Moves).ToString();
    }

    private static Move Look(Rehearsal game, Portal hole)
    {
        int fits = 0, all = 0;
        foreach (var (colour, count) in game.Game.Pathfinding.FindSuitableStickmen(hole).CountBy(static way => way.Stickman.ColorProperty.GetColor()))
        {
            int room = game.State.TargetColumns.Sum(column => column.Count > 0 && column[0].IsColor(colour) ? column[0].RemainingCapacity : 0);
            fits += Math.Min(room, count);
            all += count;
        }

        return new Move(hole.GridPosition, fits, all - fits);
    }
}

/// All positions of a level that somebody has come to. Each is played only once, so a hundred more games cost little.
internal sealed class PositionMap(LevelConfig level) : IDisposable
{
    private readonly Dictionary<string, Position> _known = [];
    private Rehearsal? _game;

    public Position Find(Vector2Int[] taps)
    {
        // Mostly one tap further in the game that was looked at last.
        if (_game == null || !taps.AsSpan().StartsWith([.. _game.Taps]))
        {
            _game?.Dispose();
            _game = new Rehearsal(level, Rehearsal.QuickFrame);
        }

        foreach (var tap in taps.Skip(_game.Taps.Count))
        {
            if (!_game.Tap(tap))
                throw new InvalidDataException($"Nobody follows the tap at {tap}.");

            _game.Settle();
        }

        var found = new Position(this, _game);
        string key = found.Describe(_game);
        if (_known.TryGetValue(key, out var known))
            return known;

        return _known[key] = found;
    }

    public void Dispose() => Rest();

    /// Other games can be played from now on; known positions stay known.
    public void Rest()
    {
        _game?.Dispose();
        _game = null;
    }
}
