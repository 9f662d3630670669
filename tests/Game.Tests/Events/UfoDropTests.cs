/*
 * Checks the gift that UFOs bring for a streak of wins: how large it is, which holes it goes to,
 * and when it comes between card, tour and level. StartGame writes the steps of the streak as a
 * config, makes the game and enters level 1. The tests then raise the streak and start another
 * level, where the gift is delivered. Only the choice of holes is tested on a drawn level without
 * a config.
 */
using Scurry.Game.App;
using Scurry.Game.Events;
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Events;

public sealed class UfoDropTests : IDisposable
{
    private readonly OwnAssets _assets = new();
    /// <summary>
    /// Null until StartGame is called, as one test does without it.
    /// </summary>
    private TestGame? _game;

    private static DataManager Player => ServiceLocator.DataManager;

    public void Dispose()
    {
        _game?.Dispose();
        _assets.Dispose();
    }

    [Theory]
    [InlineData("0:0 1:1 2:1 5:2", 0, 0, 5)]
    [InlineData("0:0 1:1 2:1 5:2", 2, 1, 5)]
    [InlineData("1:1 2:1 5:3", 3, 3, 5)]
    [InlineData("1:0 2:1 5:3", 1, 3, 5)]
    [InlineData("", 4, 1, 5)]
    [InlineData("", 5, 2, 5)]
    [InlineData("1:1 2:2", 2, 2, 2)]
    public void EachStreakHasItsGift(string steps, int streak, int rainbows, int longest)
    {
        // A streak without a step of its own gets the count of the last step: in "1:1 2:1 5:3" a
        // streak of 3 gets 3. So does a streak of 1 whose step says 0, whereas a streak of 0 gets
        // nothing from "0:0". With no steps given there is still a table, with 1 at a streak of 4
        // and 2 at 5.
        StartGame(steps);
        for (int i = 0; i < streak; i++)
            Player.IncrementAlienWinStreak();

        Assert.Equal(rainbows, AlienDeliveryService.GetRainbowCount());
        // Ten more wins go past the last step in each row, so what is left is the limit: the
        // highest streak that has a step.
        for (int i = 0; i < 10; i++)
            Player.IncrementAlienWinStreak();

        Assert.Equal(longest, Player.CalculateWinStreak());
    }

    /// Simple holes before others, the one with the larger crowd around it first; never a frozen one.
    [Fact]
    public void RainbowsGoWhereTheyHelpMost()
    {
        using var level = PlayedLevel.With(
            "R.....Bb/......b./......../...Y..../..yyy...", "b",
            new FrozenPortalData { Size = 2, GridPosition = new(0, 6) },
            new BombPortalData { Size = 2, GridPosition = new(0, 4), Color = ColorType.Pink });
        // Nine are asked for and four come back. Yellow has three waiting around it, blue two and
        // red none; the pink one is a bomb and so comes after the simple holes. The frozen hole is
        // missing, although there was room for it.
        Assert.Equal(
            [ColorType.Yellow, ColorType.Blue, ColorType.Red, ColorType.Pink],
            AlienDeliveryService.SelectBestPortals(level.Game, 9).Select(static hole => hole.ColorProperty.GetColor()));
    }

    [Theory]
    [InlineData(false, 2, 0)]
    [InlineData(true, 0, 32)]
    public void UfosComeOnceTheLevelIsAnnounced(bool fillsSlot, int rainbowHoles, int room)
    {
        StartGame("0:0 1:2", fillsSlot);
        // Raised after level 1 has begun, so the gift of two rainbows falls to level 12.
        Player.IncrementAlienWinStreak();
        LevelCommands.Start(_game!.Driver, 12);
        _game.Driver.Wait(1);
        // Taps are blocked while the UFOs are on their way, and free again once they have gone.
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.UiBlocker));
        _game.Driver.Wait(4);
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.UiBlocker));

        var level = _game.Loop.Scenes.First<GameplayController>()!;
        // The gift takes one of two forms: two holes turn into rainbows, or the holes stay as they
        // are and the first slot gets room for 32.
        Assert.Equal((rainbowHoles, room), (level.LevelStateQuery.AllPortals.Count(static hole => hole.IsRainbow), level.SlotSystem.GetFirstSlot()!.RainbowRemaining));
        Assert.Empty(_game.Loop.Scenes.All<Ufo>());
    }

    /// They come before or after a word of advice, and not at all where the player's taps are led.
    [Theory]
    [InlineData("ClickAnywhere", 1)]
    [InlineData("ClickTarget", 0)]
    public void UfosDisturbNoTour(string tour, int rainbowHoles)
    {
        var config = PlayedLevel.Draw("R./.r", "r");
        config.Tutorial = new() { TutorialId = "Advice", Stages = [new() { Highlight = { TargetPositions = [default] }, Completion = { Type = tour } }] };
        // The level has to be in the folder before StartGame, which makes the game from it.
        _assets.Write("Levels/level_901.json", LevelJson.Write(config));
        StartGame("0:0 1:1");
        Player.IncrementAlienWinStreak();
        LevelCommands.Start(_game!.Driver, 901);
        bool isToured = false;
        // Looks ten times a second for eight seconds, so that a tour and a UFO can't share the
        // screen unnoticed between two looks far apart.
        for (int i = 0; i < 80; i++)
        {
            _game.Driver.Wait(0.1f);
            // Remembers that the tour has been seen at all; without it the check below would also
            // pass if no tour ever came.
            isToured |= ServiceLocator.TutorialSystemManager.IsRunningTutorial;
            Assert.False(ServiceLocator.TutorialSystemManager.IsRunningTutorial && _game.Loop.Scenes.All<Ufo>().Any());
        }

        Assert.True(isToured);
        Assert.Equal(rainbowHoles, _game.Loop.Scenes.First<GameplayController>()!.LevelStateQuery.AllPortals.Count(static hole => hole.IsRainbow));
    }

    /// Whoever doesn't know the UFO yet begins its streak anew, and hears what it is about.
    [Theory]
    [InlineData(false, "Win streak  0/5")]
    [InlineData(true, "Win streak  3/5")]
    public void TheCardComesBeforeTheLevel(bool isKnown, string streak)
    {
        // The steps go up to 5, which is the 5 in "3/5" on the card.
        StartGame("0:0 1:1 2:1 3:1 4:1 5:2");
        (Player.PlayerSaveDataStorage.alienTutorial, Player.PlayerSaveDataStorage.alienWinStreak) = (isKnown, 3);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(16);
        Home.Open().Forget();
        var driver = _game!.Driver;
        driver.Wait(2);
        driver.Tap("Play");
        driver.Wait(7);
        // Only a newcomer gets the explanation, which has to be tapped away before the card can be
        // used.
        if (!isKnown)
            driver.Tap("Tap to continue");

        driver.Wait(0.5f);
        Assert.NotNull(driver.Find(streak));
        driver.Tap("Play");
        Assert.True(driver.WaitUntil(static () => ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel), seconds: 3));
        // After the card the UFO counts as known in both cases. The newcomer's streak of 3 has
        // gone back to 0, the other's has been kept.
        Assert.Equal((true, isKnown ? 3 : 0), (Player.PlayerSaveDataStorage.alienTutorial, Player.CalculateWinStreak()));
    }

    /// <summary>
    /// Each step is "streak:rainbows", so "0:0 1:2" becomes two entries. An empty text becomes
    /// none, because empty pieces are dropped before they are split at the colon.
    /// </summary>
    private void StartGame(string steps, bool fillsSlot = false)
    {
        var entries = steps.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static step => step.Split(':'))
            .Select(static step => $$"""{ "levelID": {{step[0]}}, "rainbowCount": {{step[1]}} }""");
        _assets.Write("RemoteConfig/ufo_drop_data.json", $$"""
            { "isActiveTest": true, "activeLevel": 1, "newAlienDelivery": {{(fillsSlot ? "true" : "false")}}, "DropLevelsData": [{{string.Join(',', entries)}}] }
            """);
        // Kept in the field before the level is started, so that Dispose closes the game even if
        // the start fails.
        _game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        LevelCommands.Start(_game.Driver, 1);
    }
}
