namespace Scurry.LevelForge;

/// Those who try a level before it is shown to anybody. Give the last position of each game.
internal static class Players
{
    /// People are counted by eye: a natural player is wrong by up to three groups, a careful one by one and a half.
    private const int NaturalSlip = 12;
    private const int CarefulSlip = 6;

    /// Sees which holes fill the boxes that are open now, and mostly taps the one that fits best.
    public static Position[] PlayNaturally(Position start, int games) =>
        Play(start, games, static (at, dice) => Best(at, move => at.Moves[move].Fits - at.Moves[move].Waits + NaturalSlip * dice.NextDouble()));

    /// Looks so many taps ahead, now and then one less, and never past what is still hidden, unless it can see that too.
    public static Position[] PlayCarefully(Position start, int games, int depth = 3, bool seesHidden = false) =>
        Play(start, games, (at, dice) =>
        {
            int further = Math.Max(0, depth - 1 - dice.Next(2));
            return Best(at, move => at.After(move).Judge(further, seesHidden ? 0 : at.Hidden) + CarefulSlip * dice.NextDouble());
        });

    private static Position[] Play(Position start, int games, Func<Position, Random, int> choose) =>
    [
        .. Enumerable.Range(0, games).Select(seed =>
        {
            var dice = new Random(seed);
            var at = start;
            while (at.Moves.Length > 0)
                at = at.After(choose(at, dice));

            return at;
        }),
    ];

    private static int Best(Position at, Func<int, double> worth) => Enumerable.Range(0, at.Moves.Length).MaxBy(worth);
}
