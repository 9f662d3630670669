using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.ManyGames;

/// One level of the whole game, from its start to the next level, by taps on the screen: holes, people, boosters
/// and places where nothing is.
internal static class RandomTaps
{
    private const int Levels = 70;
    private const int MostTaps = 1000;

    /// What a player in a hurry presses as soon as it comes.
    private static readonly string[] _inTheWay = ["Great!", "Play on", "Continue", "Got it!", "Tap to continue", "Play", "Close"];

    public static void Play(int seed)
    {
        using var game = new TestGame(ScurryGame.FirstScene, seed, liveEvents: true);
        Play(game, seed);
    }

    public static void Play(TestGame game, int seed)
    {
        var (random, driver) = (new Random(seed), game.Driver);
        LevelCommands.Start(driver, 1);
        var data = ServiceLocator.DataManager;
        int level = random.Next(1, Levels + 1);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(level);
        data.SetMoneyGM(1_000_000);
        (data.PlayerSaveDataStorage.alienWinStreak, data.PlayerSaveDataStorage.RainbowOrbProgress) = (random.Next(6), 10 * random.Next(2));
        LevelCommands.Start(driver, level);

        // The next one is on the screen only after the win has been paid out.
        for (int taps = 0; data.level == level || ServiceLocator.GameLauncher.CurrentLoadedLevelId == level; taps++)
        {
            if (taps == MostTaps)
                throw new GameFault($"Level {level} is not over after {taps} taps. {(game.Loop.Scenes.First<GameplayController>() == null ? "" : LevelCommands.DescribeState())} {string.Join(" | ", driver.Texts)}");

            if (ServiceLocator.TutorialSystemManager.IsRunningTutorial && MenuManager.instance != null)
                TapAnyButton(driver, random);
            else if (_inTheWay.FirstOrDefault(text => driver.Find(text) != null) is { } button)
                driver.Tap(button);
            else if (MenuManager.instance != null)
                TapAnyButton(driver, random);
            else
                TapBoard(game, random);

            driver.Wait(random.Next(4) == 0 ? 2 : 0.4f * random.NextSingle());
        }
    }

    /// A tour of the menu goes on only where it points, and each event has words of its own.
    private static void TapAnyButton(Driver driver, Random random)
    {
        ScreenText[] buttons = [.. driver.Texts.Where(static text => text.IsButton)];
        if (buttons.Length > 0 && buttons[random.Next(buttons.Length)].Centre is var place)
            driver.Tap(place.X, place.Y);
    }

    private static void TapBoard(TestGame game, Random random)
    {
        if (game.Loop.Scenes.First<GameplayController>() is not { LevelStateQuery: { } level })
            return;

        if (game.Driver.Find("Rainbow Orb") != null && random.Next(6) == 0)
            game.Driver.Tap("Rainbow Orb");

        switch (random.Next(12))
        {
            case 0 when BoosterButton.Of((BoosterType)random.Next(3)) is { } booster:
                game.Driver.Tap(booster.Object);
                break;
            case 1:
                game.Driver.Tap(random.Next(1080), random.Next(200, 1900));
                break;
            case 2:
                game.Driver.Tap(level.AllStickmen[random.Next(level.AllStickmen.Count)].Object);
                break;
            default:
                game.Driver.Tap(level.AllPortals[random.Next(level.AllPortals.Count)].Look.Object);
                break;
        }
    }
}
