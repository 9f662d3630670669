namespace Scurry.Game.Tests.ManyGames;

/// Whatever is tapped in whatever order, nobody is left behind: each game can be played on until it is won.
/// SCURRY_GAMES says how many are played and SCURRY_SEED which is the first; SCURRY_KINDS names the kinds of things
/// that invented boards may hold ("Tube,IceTarget"), else it is all there are.
public sealed class ManyGamesTests
{
    private const int MostReported = 10;

    private static int Games => int.Parse(Environment.GetEnvironmentVariable("SCURRY_GAMES") ?? "60");

    private static int FirstSeed => int.Parse(Environment.GetEnvironmentVariable("SCURRY_SEED") ?? "0");

    private static string[] Kinds => Environment.GetEnvironmentVariable("SCURRY_KINDS")?.Split(',') ?? RandomLevel.AllKinds;

    [Fact]
    public void EveryGameCanBeWonInTheEnd() => Report(Games, static seed => Play(seed, Kinds));

    /// Some of them with all that surrounds a level, played on the screen.
    [Fact]
    public void TheWholeGameTakesAnyTaps() => Report(Math.Max(1, Games / 20), RandomTaps.Play);

    [Fact]
    public void LiveEventsKeepNobodyFromPlaying() => Report(Math.Max(1, Games / 30), RandomDays.Play);

    private static void Report(int games, Action<int> play)
    {
        var faults = new List<string>();
        for (int seed = FirstSeed; seed < FirstSeed + games && faults.Count < MostReported; seed++)
        {
            try
            {
                play(seed);
            }
            catch (Exception e)
            {
                faults.Add($"SCURRY_GAMES=1 SCURRY_SEED={seed} SCURRY_KINDS={string.Join(',', Kinds)}\n{(e is GameFault ? e.Message : e)}");
            }
        }

        Assert.True(faults.Count == 0, string.Join("\n\n", faults));
    }

    /// Every tenth game is played twice: the same seed gives the same game.
    private static void Play(int seed, string[] kinds)
    {
        int course = RandomGame.Play(seed, kinds);
        if ((seed % 10 == 0 || Games == 1) && RandomGame.Play(seed, kinds) != course)
            throw new GameFault("Played again, it went another way.");
    }
}

internal sealed class GameFault(string what) : Exception(what);
