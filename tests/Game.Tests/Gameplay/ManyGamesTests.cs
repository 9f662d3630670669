using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// Whatever is tapped in whatever order, nobody is left behind: each game can be played on until it is won.
public sealed class ManyGamesTests
{
    private const string Colors = "rgby";
    private const int MostTaps = 400;

    [Fact]
    public void EveryGameCanBeWonInTheEnd()
    {
        for (int seed = 0; seed < 60; seed++)
        {
            var random = new Random(seed);
            var (board, targets) = Invent(random);
            using var level = new PlayedLevel(board, targets, slots: random.Next(1, 5));

            Play(level, random);

            Assert.True(level.Result == AdjudicationResultType.Success, $"Game {seed} on {board} with targets {targets} came to {level.Game.State} {level.Result}");
        }
    }

    /// A hole for each colour, people on half of what is left, and targets for them in any order.
    private static (string Board, string Targets) Invent(Random random)
    {
        int width = random.Next(3, 7), height = random.Next(3, 7), colors = random.Next(1, 5);
        char[] people = random.GetItems(Colors.AsSpan(0, colors), (width * height - colors) / 2);
        char[] cells = [.. Colors[..colors].ToUpperInvariant(), .. people, .. new string('.', width * height - colors - people.Length)];
        random.Shuffle(cells);
        random.Shuffle(people);
        return (
            string.Join('/', cells.Chunk(width).Select(static row => new string(row))),
            string.Join(' ', people.Chunk(random.Next(2, 8)).Select(static column => new string(column))));
    }

    /// Hasty taps, rainbows and UFOs; a lost game goes on.
    private static void Play(PlayedLevel level, Random random)
    {
        var game = level.Game;
        var ufo = new UfoPickupService(game);
        for (int i = 0; i < MostTaps && level.Result != AdjudicationResultType.Success; i++)
        {
            if (game.State == GameState.GameOver)
                game.KeepPlaying();

            var hole = random.GetItems(game.LevelStateQuery.AllPortals.ToArray(), 1)[0];
            var stickman = random.GetItems(game.LevelStateQuery.AllStickmen.ToArray(), 1)[0];
            int choice = random.Next(8);
            if (choice == 0)
                hole.SetRainbowMode(true, fromBooster: false);
            else if (choice == 1 && !ufo.IsBusy && game.State != GameState.AwaitingCompletion)
                ufo.PickupStickmen(stickman, static () => { });
            else
                game.HandleHoleClicked(hole);

            level.Wait(random.Next(4) == 0 ? 3 : 0.3f * random.NextSingle());
        }
    }
}
