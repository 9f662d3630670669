namespace Scurry.LevelForge;

/// What a designer must know of a level.
internal sealed class Trial
{
    public const string Header = "level      natural  wish    careful  seeing all  looks ahead  taps  pace  seconds  boxes seen  people";

    /// The rest between two taps that must be enough: haste never loses what would have been won.
    public const double Haste = 1.2;

    private const int Games = 100;
    private const int CarefulGames = 30;
    private const int MostAhead = 5;
    private const int MostWays = 12;

    /// Of a person, before a tap.
    private const int SecondsOfThought = 6;

    /// How much luck may decide, in percent.
    private const int Luck = 10;

    /// More than so many percent of the taps on one hole are dull.
    private const int MostOnOneHole = 45;

    /// In seconds, for players who don't wait until everybody has arrived.
    private static readonly double[] _rests = [0.4, 0.8, Haste, 1.6, 2, 2.5, 3, 4, 5];

    private readonly string _name;
    private readonly LevelConfig _level;
    private readonly Curve _curve;
    private readonly int _natural;
    private int _careful;
    private int _seeingAll;
    private int _ahead;
    private double _seconds;

    public Trial(string name, LevelConfig level, bool isThorough = true, double worst = double.MaxValue)
    {
        (_name, _level, _curve) = (name, level, Curve.Of(name));
        using var map = new PositionMap(level);
        var start = map.Find(Tour.TapsOf(level));

        // A few players are enough to see that a level is nothing like the wish.
        if (!isThorough && TooFar(Wins(Players.PlayNaturally(start, 10))) > Math.Min(worst, 100) + 25)
        {
            Distance = double.MaxValue;
            return;
        }

        var natural = Players.PlayNaturally(start, Games);
        _natural = Wins(natural);
        Distance = TooFar(_natural);
        if (!isThorough && Distance >= worst)
            return;

        var careful = Players.PlayCarefully(start, CarefulGames);
        _careful = Wins(careful);
        _seeingAll = start.Hidden > 0 ? Wins(Players.PlayCarefully(start, CarefulGames, seesHidden: true)) : _careful;
        Distance += 2 * Math.Max(0, _curve.Careful - _careful) + Math.Max(0, _seeingAll - _careful - Luck);
        if (!isThorough && Distance >= worst)
            return;

        if (isThorough)
            _ahead = Enumerable.Range(1, MostAhead).FirstOrDefault(depth => Wins(Players.PlayCarefully(start, CarefulGames / 2, depth)) >= 80, MostAhead + 1);

        map.Dispose();
        var ways = careful.Concat(natural).Where(static end => end.IsWon).Select(static end => end.Taps)
            .DistinctBy(static taps => string.Join(' ', taps)).OrderBy(ShareOfOneHole).Take(MostWays).ToArray();
        Solution = ways.FirstOrDefault(way => IsWonInHaste(Haste, way)) ?? ways.FirstOrDefault();
        if (Solution == null)
        {
            Distance = double.MaxValue;
            return;
        }

        Pace = FindPace(Solution);
        if (isThorough)
            _seconds = TimeFor(Solution);

        Distance += 10 * Math.Max(0, Pace - Haste) + Math.Max(0, ShareOfOneHole(Solution) - MostOnOneHole) / 2;
    }

    /// The taps that win.
    public Vector2Int[]? Solution { get; }

    /// Resting so long between its taps always wins; 9 = only when everybody has arrived.
    public double Pace { get; }

    /// From the wishes, 0 = as it should be.
    public double Distance { get; }

    public override string ToString() => Solution == null
        ? $"{_name}  nobody wins"
        : $"{_name}  {_natural,5} %  {_curve.Least}-{_curve.Most,-4}  {_careful,5} %  {_seeingAll,8} %  {_ahead,11}  {Solution.Length,4}  {Pace,4}  {_seconds,7:0}  {BoxesSeen,8} %  {People,6}"
            + (Distance > 0 ? $"  <- {Distance:0.#} off" : "");

    private int People => _level.Targets.Sum(static column => column!.Sum(static box => box!.Capacity));

    private int BoxesSeen => 100 * _level.Targets.Sum(column => Math.Min(_level.VisibleTargetCount, column!.Count)) / _level.Targets.Sum(static column => column!.Count);

    private static int Wins(Position[] ends) => 100 * ends.Count(static end => end.IsWon) / ends.Length;

    /// In percent.
    private static int ShareOfOneHole(Vector2Int[] taps) => taps.Length < 5 ? 0 : 100 * taps.CountBy(static tap => tap).Max(static hole => hole.Value) / taps.Length;

    private int TooFar(int natural) => Math.Max(0, Math.Max(_curve.Least - natural, natural - _curve.Most));

    private double FindPace(Vector2Int[] taps)
    {
        int safe = _rests.Length;
        while (safe > 0 && IsWonInHaste(_rests[safe - 1], taps))
            safe--;

        return safe < _rests.Length ? _rests[safe] : 9;
    }

    private double TimeFor(Vector2Int[] taps)
    {
        using var game = new Rehearsal(_level, Rehearsal.QuickFrame);
        foreach (var tap in taps)
        {
            game.Tap(tap);
            game.Settle();
        }

        return game.TimePlayed + SecondsOfThought * taps.Length;
    }

    /// A tap that nobody follows yet is tried again.
    private bool IsWonInHaste(double rest, Vector2Int[] taps)
    {
        using var game = new Rehearsal(_level, Rehearsal.RealFrame);
        foreach (var tap in taps)
        {
            for (int again = 0; !game.Tap(tap) && game.Result == null && again < 60; again++)
                game.Wait(0.25);

            game.Wait(rest);
        }

        game.Settle();
        return game.Result == AdjudicationResultType.Success;
    }
}
