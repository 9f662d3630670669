/*
 * Plays level 1 through its captions and checks what a loss, a win, a pause or an exit does to
 * coins, hearts and the level's state. The constructor starts the level for each case, Lose brings
 * up the offer to play on, and Tap presses a caption and lets some game time pass. Many tests
 * depend on these waits, because payments, popups and restarts take effect some time after the
 * tap. Data, Hearts and Level are looked up on each use, so they show the state after a restart
 * too.
 */
using Scurry.Game.Adverts;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;
using Scurry.Game.Tests.Adverts;
using Scurry.Game.Tests.Tutorials;

namespace Scurry.Game.Tests.Screens;

/// What surrounds a level: played by taps, as the player sees it.
public sealed class LevelScreenTests : IDisposable
{
    private readonly TestGame _game = new(ScurryGame.FirstScene);

    /// <summary>
    /// The tours are marked as seen before the level starts, so they are out of the way when the
    /// tests begin to tap.
    /// </summary>
    public LevelScreenTests()
    {
        Tours.MarkSeen(_game, 1, 2);
        LevelCommands.Start(_game.Driver, 1);
        _game.Driver.Wait(1);
    }

    private static DataManager Data => ServiceLocator.DataManager;

    private static int Hearts => ServiceLocator.HealthSystem.GetCurrentHealth();

    private static GameplayController Level => GameLoop.Current.Scenes.First<GameplayController>()!;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Returns the save as it is stored at this moment. Two equal results mean that the stored
    /// state is the same at both moments.
    /// </summary>
    private string Disk() => _game.Platform.Data.ReadText("settings-store.json")!;

    /// <summary>
    /// The payment doesn't happen at the moment of the tap: coins and state are still unchanged
    /// right after it. The second tap and the close fall into this gap. One price must be taken,
    /// 2000 - 900 = 1100, and the close must not count as giving up.
    /// </summary>
    [Fact]
    public void PayingAndClosingAtOnceCostsNoHeart()
    {
        Data.SetMoneyGM(2000);
        int hearts = Hearts;
        Lose();
        Tap("Play on", wait: 0);
        Assert.Equal((2000, GameState.GameOver), (Data.Money, Level.State));

        Tap("Play on", wait: 0);
        Tap("Close", wait: 1);

        Assert.Equal((1100, hearts, GameState.Playing), (Data.Money, Hearts, Level.State));
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel));
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.KeepPlayingPopup));
    }

    /// <summary>
    /// Unlike Lose, this doesn't wait for the popup to settle. It taps as soon as the button can be
    /// found and again 0.2 seconds later, as a player does who is still busy with the board.
    /// Neither tap may buy anything.
    /// </summary>
    [Fact]
    public void WhoStillTapsTheBoardPaysNothing()
    {
        Data.SetMoneyGM(2000);
        Level.DebugFail(AdjudicationResultType.OutOfSpaceFail);
        Assert.True(_game.Driver.WaitUntil(() => _game.Driver.Find("Play on") != null));
        Tap("Play on", wait: 0.2f);
        Tap("Play on", wait: 1);
        Assert.Equal((2000, GameState.GameOver), (Data.Money, Level.State));
    }

    /// Whoever comes back from the shop with coins, and taps where it said so before, must not give up the level.
    [Theory]
    [InlineData(0)]
    [InlineData(2000)]
    public void PlayOnStandsAboveTryAgainWithAndWithoutCoins(int coins)
    {
        Data.SetMoneyGM(coins);
        Lose();
        // Y grows downwards, so the smaller value is the higher button.
        Assert.True(_game.Driver.Find("Play on")!.Value.Corner.Y < _game.Driver.Find("Try again")!.Value.Corner.Y);
    }

    /// <summary>
    /// The price rises within a level: the first time costs 900 and leaves 100 coins, the second
    /// asks for 1,900. That is too much, so the shop opens, and closing it has to bring back the
    /// offer at the same price with the level still lost.
    /// </summary>
    [Fact]
    public void WhoIsShortOfCoinsComesBackToTheSameOffer()
    {
        Data.SetMoneyGM(1000);
        Lose();
        Tap("Play on", wait: 1);
        Lose();
        Tap("Play on");
        Assert.NotNull(_game.Driver.Find("Shop"));

        Tap("Close");
        Assert.NotNull(_game.Driver.Find("1,900"));
        Assert.Equal((100, GameState.GameOver), (Data.Money, Level.State));
    }

    /// <summary>
    /// From top to bottom the order must be the board's lower edge, the boosters, then the banner's
    /// upper edge. Once the banner is closed, everything has to return to exactly where it was
    /// before.
    /// </summary>
    [Fact]
    public void BoardAndBoostersEndAboveABannerUntilItIsClosed()
    {
        var before = Feet();
        _game.AwaitAdverts();
        TVAdvertisementManager.Instance.LoadBanner(autoShow: true);
        Assert.True(_game.Driver.WaitUntil(() => _game.Driver.Find("×") != null));
        _game.Driver.Wait(1);
        float top = _game.Loop.Scenes.First<AdvertBanner>()!.ScreenRect.Y;
        var (board, boosters, boostersEnd) = Feet();
        Assert.True(board <= boosters && boostersEnd <= top, $"{board} {boosters} {boostersEnd} {top}");

        Tap("×");
        Assert.Equal(before, Feet());

        (float Board, float Boosters, float BoostersEnd) Feet()
        {
            var board = ServiceLocator.CameraManager.GetCamera(CameraRole.Board)!.ToScreen(WorldBox.Around(_game.Loop.Scenes.First<GridSystem>()!.Object)!.Value);
            var booster = BoosterButton.Of(BoosterType.Ufo)!.ScreenRect;
            return (MathF.Round(board.Bottom), MathF.Round(booster.Y), MathF.Round(booster.Bottom));
        }
    }

    /// <summary>
    /// Seven coins are still owed when the next win adds its own to the same store. Continue pays
    /// out what this win added and leaves the seven owed, rather than clearing the whole sum.
    /// </summary>
    [Fact]
    public void CoinsOfAnEarlierWinAreStillOwedAfterTheNext()
    {
        Winnings.Of(Data).Coins = 7;
        int before = Data.Money;
        new GameHost(ServiceLocator.GameLauncher.LevelLoader).OnWon(Level, new(AdjudicationResultType.Success));
        int won = Winnings.Of(Data).Coins - 7;
        Assert.True(won > 0);
        _game.Driver.Wait(3);
        Tap("Continue");
        Assert.Equal((before + won, 7), (Data.Money, Winnings.Of(Data).Coins));
    }

    /// <summary>
    /// Giving up takes one heart whichever way the player leaves. With one heart, trying again ends
    /// at the offer for hearts instead of a new level.
    /// </summary>
    [Theory]
    [InlineData(5, "Try again", 4, "Level 1")]
    [InlineData(5, "Home", 4, "Level 1")]
    [InlineData(1, "Try again", 0, "Out of hearts")]
    public void GivingUpCostsAHeart(int before, string way, int after, string shown)
    {
        ServiceLocator.HealthSystem.SetCurrentHealth(before);
        Lose();
        Tap("Close");
        string lost = Disk();
        string? paid = null;
        // Keeps the save as it is at the first change of hearts; ??= ignores later ones. It must
        // equal the save from before the tap, so the lost heart isn't stored ahead of the end of
        // the level. If no change is reported, paid stays null and the check fails.
        ServiceLocator.HealthSystem.OnHealthChanged.Listen(_ => paid ??= Disk());
        Tap(way, wait: 2);

        Assert.Equal(after, Hearts);
        Assert.True(lost == paid, "Closing the game between the heart and the end of the level would cost a second one.");
        Assert.NotNull(_game.Driver.Find(shown));
        if (after == 0)
            Assert.False(Data.PlayerSaveDataStorage.IsLevelBeingPlayed, "Closing the game now would cost a second heart.");

        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.KeepPlayingPopup));
        // The retry is logged when a new attempt really begins, so neither for Home nor when the
        // hearts have run out.
        Assert.Equal(way == "Try again" && after > 0, _game.LogLines.Any(static line => line.Text.Contains("retry_fail_game", StringComparison.Ordinal)));
    }

    /// A second one if wins in a row are at stake.
    [Theory]
    [InlineData(0, 4, GameState.NotStarted)]
    [InlineData(2, 5, GameState.GameOver)]
    public void OneTapTriesAgain(int streak, int hearts, GameState state)
    {
        // A running event with wins in a row puts a question between the tap and the loss. Without
        // a streak one tap takes the heart, 5 to 4, and restarts. With a streak of 2 the first tap
        // leaves 5 hearts and the lost level, and the second one does the same as the single tap.
        var quest = Data.PlayerSaveDataStorage.DynamicQuest;
        (quest.activeEventId, quest.winStreak) = ("autumn", streak);
        Lose();
        Tap("Try again", wait: 2);

        Assert.Equal((hearts, state), (Hearts, Level.State));
        Assert.Equal(streak > 0, _game.Driver.Find("Are you sure?") != null);
        if (streak > 0)
            Tap("Try again", wait: 2);

        Assert.Equal((4, GameState.NotStarted), (Hearts, Level.State));
    }

    /// <summary>
    /// With CanGoOn set to false the popup still lets the player try again, but must not offer to
    /// sell a continuation.
    /// </summary>
    [Fact]
    public void NobodyIsAskedToPayForWhatCannotHelp()
    {
        ServiceLocator.UIManager.Switch(UITypes.KeepPlayingPopup, new KeepPlayingPopupData(new(AdjudicationResultType.NoPossibleMoveFail) { CanGoOn = false }, 1));
        _game.Driver.Wait(0.5f);
        Assert.Equal((true, false), (_game.Driver.Find("Try again") != null, _game.Driver.Find("Play on") != null));
    }

    /// <summary>
    /// The last heart goes when the player gives up, so trying again has to wait. After 31 minutes
    /// one heart has grown back, the offer closes by itself and the level starts anew. That start
    /// must not take the new heart, so 1 is expected and not 0.
    /// </summary>
    [Fact]
    public void TheHeartThatWasWaitedForLetsThePlayerPlayOn()
    {
        ServiceLocator.HealthSystem.SetCurrentHealth(1);
        Lose();
        Tap("Close");
        Tap("Try again");
        Assert.NotNull(_game.Driver.Find("Out of hearts"));

        _game.Clock.Advance(TimeSpan.FromMinutes(31));
        _game.Driver.Wait(3);
        Assert.Equal((1, GameState.NotStarted), (Hearts, Level.State));
        Assert.Null(_game.Driver.Find("Out of hearts"));
    }

    /// <summary>
    /// The heart for the lost attempt is already spent when the refill is bought. The refill leaves
    /// 1000 - 900 = 100 coins and all 5 hearts, and begins the level without another tap.
    /// </summary>
    [Fact]
    public void HeartsBoughtInNeedStartTheLevelAnew()
    {
        Data.SetMoneyGM(1000);
        ServiceLocator.HealthSystem.SetCurrentHealth(1);
        Lose();
        Tap("Close");
        Tap("Try again");
        Tap("Refill", wait: 2);

        Assert.Equal((100, 5, GameState.NotStarted), (Data.Money, Hearts, Level.State));
        Assert.Null(_game.Driver.Find("Out of hearts"));
    }

    [Fact]
    public void ABoosterSaysWhyItCannotBeUsed()
    {
        // The same button object is kept throughout, so it has to notice the new player level by
        // itself. At level 5 the first tap uses the booster, and the next one is refused because
        // it was used in this level.
        var extraBench = BoosterButton.Of(BoosterType.ExtraSlot)!;
        _game.Driver.Tap(extraBench);
        Assert.NotNull(_game.Driver.Find("Unlock at Lvl. 4"));

        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(5);
        _game.Driver.Tap(extraBench);
        _game.Driver.Wait(0.5f);
        _game.Driver.Tap(extraBench);
        Assert.NotNull(_game.Driver.Find("Only one in each level"));
    }

    /// <summary>
    /// The second tap comes before the first has played out. The win pays 40 once, and the menu
    /// must show the next level and the same total that is stored.
    /// </summary>
    [Fact]
    public void AWinIsPaidOnceHoweverOftenItIsClaimed()
    {
        int coins = Data.Money;
        Level.DebugWin();
        _game.Driver.Wait(2);
        Tap("Continue", wait: 0);
        Tap("Continue", wait: 4);

        Assert.Equal(coins + 40, Data.Money);
        Assert.NotNull(_game.Driver.Find("Level 2"));
        Assert.NotNull(_game.Driver.Find($"{coins + 40}"));
    }

    [Fact]
    public void WhoLeavesTheGameAfterAWinHasTheCoins()
    {
        int coins = Data.Money;
        Level.DebugWin();
        _game.Driver.Wait(2);
        // Losing focus may be the last the game hears before it is closed, so the 40 coins must be
        // booked here without a tap on Continue. Claiming them afterwards must not add them again.
        _game.Platform.HasFocus = false;
        Assert.Equal(coins + 40, Data.Money);

        _game.Platform.HasFocus = true;
        Tap("Continue", wait: 4);
        Assert.Equal(coins + 40, Data.Money);
        Assert.NotNull(_game.Driver.Find($"{coins + 40}"));
    }

    /// <summary>
    /// A win pays 40, or 80 when its advert was watched to the end before it was claimed. If the
    /// player claims first, the first win pays its 40 and a second win is on screen, unclaimed,
    /// when the advert closes. Neither win may then be doubled, so the total stays at 40. An advert
    /// that fails to show doubles nothing either.
    /// </summary>
    [Theory]
    [InlineData(true, false, 80)]
    [InlineData(true, true, 40)]
    [InlineData(false, true, 40)]
    public void AnAdvertDoublesOnlyTheWinItWasWatchedFor(bool isWatched, bool claimsFirst, int paid)
    {
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(15);
        _game.AwaitAdverts();
        AdvertSettings.Current.ShowFailures = isWatched ? 0 : 1;
        int coins = Data.Money;
        Level.DebugWin();
        _game.Driver.Wait(2);
        Tap("80", wait: 0);

        // The next win is behind the advert when it is closed.
        if (claimsFirst)
        {
            _game.PressBehindAdvert("Continue");
            _game.Driver.Wait(4);
            _game.PressBehindAdvert("Play");
            _game.Driver.Wait(2);
            Level.DebugWin();
        }

        if (isWatched)
            _game.CloseAdvert();

        _game.Driver.Wait(1);

        Assert.Equal(coins + paid, Data.Money);
    }

    /// <summary>
    /// The shop lies over the question to start over. The first Escape uncovers the question, the
    /// second leaves no popup, and the third opens the pause.
    /// </summary>
    [Fact]
    public void EscapeClosesWhatLiesOnTopElsePauses()
    {
        ServiceLocator.UIManager.Show(UITypes.RetryPopup);
        ServiceLocator.UIManager.Show(UITypes.InGameShopPopup);
        Assert.Equal(["Start over?", "nothing", "Pause"], Enumerable.Range(0, 3).Select(_ => AfterEscape()));

        string AfterEscape()
        {
            _game.Driver.Wait(0.5f);
            _game.Driver.Press("Escape");
            _game.Driver.Wait(0.5f);
            // The titles are tried from the topmost popup down, so a shop that is still open is
            // reported before what lies under it. Buttons are left out because the level has a
            // Pause button of its own, which would otherwise pass for the pause popup.
            return new[] { "Best offer", "Start over?", "Pause" }.FirstOrDefault(title => _game.Driver.Find(title) is { IsButton: false }, "nothing");
        }
    }

    /// As scripts open them. A screen that logs an error fails the game.
    [Fact]
    public void EveryScreenOpensWithoutDataAndCloses()
    {
        // The names come from the list itself, so a screen added there is tested here at once and
        // has to cope with being opened without data.
        foreach (string name in ScreenList.All.Keys)
        {
            Script.Run(_game.Driver, "screens", [$"screen \"{name}\""]);
            _game.Driver.Wait(0.5f);

            // Who has hearts, for one, isn't asked for long to buy some.
            GameLoop.Current.Scenes.All<UIBase>().FirstOrDefault(shown => shown.Name == name)?.Close();
            Assert.False(ServiceLocator.UIManager.IsActive(name), name);
        }
    }

    /// <summary>
    /// The clock starts with the first tap on a hole, so a pause before that must not set it going
    /// on the way back. Later the time has to be exactly equal before and after the question to
    /// start over, and closing that question lets the clock run on.
    /// </summary>
    [Fact]
    public void TheClockStandsStillInAPause()
    {
        var clock = ServiceLocator.TimerManager;
        Tap("Pause");
        Tap("Continue");
        Assert.False(clock.IsTimerRunning);

        LevelCommands.TapHole(_game.Driver, Level.LevelStateQuery.AllPortals[0].GridPosition);
        Tap("Pause");
        double elapsed = clock.ElapsedTime;
        Tap("Start over");
        Assert.Equal(elapsed, clock.ElapsedTime);

        Tap("Close");
        Assert.True(clock.IsTimerRunning);
    }

    [Fact]
    public void TheClockComesBackWithTheTimeThatIsLeft()
    {
        // The level has 90 seconds, of which 25 are left. The panel is hidden and opened again
        // with data that names no time, so it has to take the rest from the timer and not begin at
        // the full time.
        ServiceLocator.GameLauncher.LevelLoader.SetLevelTimer(90);
        ServiceLocator.TimerManager.Service.SetLevelTimer(25);
        ServiceLocator.UIManager.Hide(UITypes.GamePlayPanel);
        ServiceLocator.UIManager.Switch(UITypes.GamePlayPanel, new GamePlayPanelData());
        _game.Driver.Wait(0.1f);

        Assert.NotNull(_game.Driver.Find("00:25"));
    }

    /// <summary>
    /// Feature 0 has something to announce and waits for the button. Feature 99 has nothing to
    /// show, yet it still reports that it closed, so whoever waits for that event can go on.
    /// </summary>
    [Theory]
    [InlineData(0, "Locked holes", "opened closed")]
    [InlineData(99, null, "closed")]
    public void SomethingNewIsAnnouncedAndClosedOnce(int feature, string? title, string expected)
    {
        var happened = new List<string>();
        GameplayEvents.OnFeatureUnlockPanelOpened.Listen(() => happened.Add("opened"));
        GameplayEvents.OnFeatureUnlockPanelClosed.Listen(() => happened.Add("closed"));
        ServiceLocator.UIManager.Show(UITypes.FeatureUnlock, new FeatureUnlockData(feature));
        _game.Driver.Wait(1);
        if (title != null)
        {
            Assert.NotNull(_game.Driver.Find(title));
            Tap("Got it!");
        }

        Assert.Equal(expected, string.Join(' ', happened));
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.FeatureUnlock));
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel));
    }

    [Fact]
    public void EverythingNewHasItsPortrait() =>
        Assert.All(FeatureUnlocks.All, feature => Assert.True(_game.Platform.Assets.Has($"Pictures/{feature.Picture}"), feature.Name));

    /// <summary>
    /// With nothing to announce, as for a timer while its announcement is switched off, the end is
    /// reported inside SetData itself. Otherwise it comes after the title was shown. In both cases
    /// it must come exactly once.
    /// </summary>
    [Theory]
    [InlineData(false, true, false, null)]
    [InlineData(false, true, true, "Hard level")]
    [InlineData(true, true, false, "Beat the clock")]
    public void ASplashSaysWhatIsSpecialAndReportsItsEndOnce(bool announcesTimer, bool isTimer, bool isHard, string? title)
    {
        JsonController.RemoteLevelConfig.normalLevelTimerEnabled = announcesTimer;
        int over = 0;
        GameplayEvents.OnNormalSplashCompleted.Listen(() => over++);
        ServiceLocator.UIManager.SetData(UITypes.GamePlayPanel, new GamePlayPanelData(PlaySplash: true, isTimer, 75, isHard));
        Assert.Equal(title == null ? 1 : 0, over);

        _game.Driver.Wait(1);
        Assert.Equal(title != null, title != null && _game.Driver.Find(title) != null);
        _game.Driver.Wait(3);
        Assert.Equal(1, over);
    }

    /// <summary>
    /// Start over is the caption of three buttons in turn: in the pause, in the question that
    /// follows, and in the warning about the streak. The heart is taken by the third tap.
    /// </summary>
    [Fact]
    public void AStreakIsAskedAboutBeforeItIsLost()
    {
        var quest = Data.PlayerSaveDataStorage.DynamicQuest;
        (quest.activeEventId, quest.winStreak) = ("autumn", 2);
        int hearts = Hearts;
        Tap("Pause");
        Tap("Start over");
        Tap("Start over");
        Assert.NotNull(_game.Driver.Find("You will lose your Event multiplier!"));
        Assert.Equal(hearts, Hearts);

        Tap("Start over", wait: 2);
        Assert.Equal((hearts - 1, GameState.NotStarted), (Hearts, Level.State));
    }

    /// <summary>
    /// Each tap on Home answers one question, and a streak adds a third. Hearts are checked before
    /// each tap, so none but the last may cost one.
    /// </summary>
    [Theory]
    [InlineData(0, "Home Home")]
    [InlineData(2, "Home Home Home")]
    public void LeavingCostsOneHeartAndAsksAboutAStreak(int streak, string taps)
    {
        var quest = Data.PlayerSaveDataStorage.DynamicQuest;
        (quest.activeEventId, quest.winStreak) = ("autumn", streak);
        int hearts = Hearts;
        Tap("Pause");
        foreach (string text in taps.Split(' '))
        {
            Assert.Equal(hearts, Hearts);
            Tap(text);
        }

        _game.Driver.Wait(2);
        Assert.Equal((hearts - 1, true), (Hearts, ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel)));
        // The menu must still work after this exit, including the way into the settings and back
        // home.
        Tap("Settings");
        Tap("Privacy");
        Tap("OK");
        Tap("Home");
        Assert.NotNull(_game.Driver.Find("Play"));
    }

    /// <summary>
    /// The wait lets the offer open and begin to accept taps. Taps made right after it appears are
    /// ignored, as WhoStillTapsTheBoardPaysNothing shows.
    /// </summary>
    private void Lose()
    {
        Level.DebugFail(AdjudicationResultType.OutOfSpaceFail);
        _game.Driver.Wait(1.5f);
    }

    /// <summary>
    /// A wait of 0 adds no game time after the tap, for tests whose next tap or check must come
    /// before its effect.
    /// </summary>
    private void Tap(string text, float wait = 0.6f)
    {
        _game.Driver.Tap(text);
        if (wait > 0)
            _game.Driver.Wait(wait);
    }
}
