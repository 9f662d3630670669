namespace Scurry.LevelForge;

/// What a designer must know of a level: who wins it, how, and how far that is from the wish.
internal sealed class Trial(string name, LevelConfig level)
{
    public const string Header = "level      natural  wish    careful  seeing all  looks ahead  taps  pace  seconds  boxes seen  people";

    /// The rest between two taps that must be enough: haste never loses what would have been won. People rest a little longer.
    private const double Haste = 1;

    private const int Games = 100;
    private const int FirstGames = 10;
    private const int CarefulGames = 30;
    private const int MostAhead = 5;
    private const int MostWays = 12;

    /// After the first few games nobody looks closer at a level that is so far off.
    private const int FarOff = 40;
    private const double Hopeless = 1000;

    /// Of a person, before a tap.
    private const int SecondsOfThought = 6;

    /// How much luck may decide, in percent.
    private const int Luck = 10;

    /// More than so many percent of the taps on one hole are dull.
    private const int MostOnOneHole = 45;

    /// In seconds, for players who don't wait until everybody has arrived.
    private static readonly double[] _rests = [0.4, 0.7, Haste, 1.2, 1.6, 2, 2.5, 3, 4, 5];

    private readonly Curve _curve = Curve.Of(name);
    private int _natural;
    private int _careful;
    private int _seeingAll;
    private double _pace;

    /// The taps that win.
    public Vector2Int[]? Solution { get; private set; }

    /// From the wishes: 0 is as it should be. Stops counting at the given distance.
    public double Measure(double most = double.MaxValue)
    {
        double distance = 0;
        foreach (double fault in FindFaults())
        {
            distance += fault;
            if (distance >= most)
                break;
        }

        return distance;
    }

    public string Report()
    {
        double distance = Measure();
        if (Solution == null)
            return $"{name}  nobody wins";

        int people = level.Targets.Sum(static column => column!.Sum(static box => box!.Capacity));
        int boxesSeen = 100 * level.Targets.Sum(column => Math.Min(level.VisibleTargetCount, column!.Count)) / level.Targets.Sum(static column => column!.Count);
        return $"{name}  {_natural,5} %  {_curve.Least}-{_curve.Most,-4}  {_careful,5} %  {_seeingAll,8} %  {LooksAhead(),11}  {Solution.Length,4}  {_pace,4}  {TimeFor(Solution),7:0}  {boxesSeen,8} %  {people,6}"
            + (distance > 0 ? $"  <- {distance:0.#} off" : "");
    }

    /// The cheap ones first.
    private IEnumerable<double> FindFaults()
    {
        using var map = new PositionMap(level);
        var start = map.Find(Tour.TapsOf(level));
        int firstImpression = TooFar(Wins(Players.PlayNaturally(start, FirstGames)));
        yield return firstImpression > FarOff ? Hopeless + firstImpression : 0;

        var natural = Players.PlayNaturally(start, Games);
        _natural = Wins(natural);
        yield return TooFar(_natural);

        var careful = Players.PlayCarefully(start, CarefulGames);
        _careful = Wins(careful);
        yield return 2 * Math.Max(0, _curve.Careful - _careful);

        _seeingAll = start.Hidden > 0 ? Wins(Players.PlayCarefully(start, CarefulGames, seesHidden: true)) : _careful;
        yield return Math.Max(0, _seeingAll - _careful - Luck);

        map.Rest();
        var ways = careful.Concat(natural).Where(static end => end.IsWon).Select(static end => end.Taps)
            .DistinctBy(static taps => string.Join(' ', taps)).OrderBy(ShareOfOneHole).Take(MostWays).ToArray();
        Solution = ways.FirstOrDefault(way => IsWonInHaste(Haste, way)) ?? ways.MinBy(FindPace);
        if (Solution == null)
        {
            yield return Hopeless;
            yield break;
        }

        _pace = FindPace(Solution);
        yield return 10 * Math.Max(0, _pace - Haste) + Math.Max(0, ShareOfOneHole(Solution) - MostOnOneHole) / 2;
    }

    private static int Wins(Position[] ends) => 100 * ends.Count(static end => end.IsWon) / ends.Length;

    /// In percent.
    private static int ShareOfOneHole(Vector2Int[] taps) => taps.Length < 5 ? 0 : 100 * taps.CountBy(static tap => tap).Max(static hole => hole.Value) / taps.Length;

    private int TooFar(int natural) => Math.Max(0, Math.Max(_curve.Least - natural, natural - _curve.Most));

    /// So many taps, to win four of five games.
    private int LooksAhead()
    {
        using var map = new PositionMap(level);
        var start = map.Find(Tour.TapsOf(level));
        return Enumerable.Range(1, MostAhead).FirstOrDefault(depth => Wins(Players.PlayCarefully(start, CarefulGames / 2, depth)) >= 80, MostAhead + 1);
    }

    private double FindPace(Vector2Int[] taps)
    {
        int safe = _rests.Length;
        while (safe > 0 && IsWonInHaste(_rests[safe - 1], taps))
            safe--;

        return safe < _rests.Length ? _rests[safe] : 9;
    }

    /// A tap that nobody follows yet is tried again.
    private bool IsWonInHaste(double rest, Vector2Int[] taps)
    {
        using var game = new Rehearsal(level, Rehearsal.RealFrame);
        foreach (var tap in taps)
        {
            for (int again = 0; !game.Tap(tap) && game.Result == null && again < 60; again++)
                game.Wait(0.25);

            game.Wait(rest);
        }

        game.Settle();
        return game.Result == AdjudicationResultType.Success;
    }

    private double TimeFor(Vector2Int[] taps)
    {
        using var game = new Rehearsal(level, Rehearsal.QuickFrame);
        foreach (var tap in taps)
        {
            game.Tap(tap);
            game.Settle();
        }

        return game.TimePlayed + SecondsOfThought * taps.Length;
    }
}
