/*
 * Checks how hearts are lost, come back with time and are raised or made infinite for a while.
 * Start runs the installer alone on a clock set by the test, and Restart closes that game and
 * opens another on the same folder, so what was saved is read again. Time passes in two ways:
 * Clock.Advance jumps without running the game, and Driver.Wait lets it run and notice. A heart
 * takes 30 minutes and five are the usual limit.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Tests.App;

public sealed class HeartTests : IDisposable
{
    private static readonly DateTimeOffset _noon = new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// Shared by the games before and after a restart, which is how the saved hearts get from one
    /// to the other.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-hearts-").FullName;
    private TestGame _game;

    public HeartTests() => _game = Start(_noon);

    private static HealthSystem Hearts => ServiceLocator.HealthSystem;

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Three lost leaves two. 75 minutes bring two more and are 15 minutes into the next, so there
    /// are four with 15 to go. Ten hours do not go beyond five, where the cooldown stands at its
    /// full 30.
    /// </summary>
    [Theory]
    [InlineData(3, 75, 4, 15)]
    [InlineData(5, 600, 5, 30)]
    [InlineData(1, 29, 4, 1)]
    [InlineData(3, -45, 1, 30)]
    public void HeartsComeBackWhileThePlayerIsAway(int lost, int minutes, int hearts, int minutesToNext)
    {
        for (int i = 0; i < lost; i++)
            Hearts.LoseHealth(resetCooldown: true);

        // The clock jumps between losing and regaining focus, so the return is what makes the game
        // count the hearts.
        _game.Platform.HasFocus = false;
        _game.Clock.Advance(TimeSpan.FromMinutes(minutes));
        _game.Platform.HasFocus = true;
        _game.Driver.Wait(0.2f);

        Assert.Equal(hearts, Hearts.GetCurrentHealth());
        Assert.Equal(minutesToNext, Hearts.GetCooldownTime().TotalMinutes, tolerance: 0.01);
    }

    [Fact]
    public void HeartsComeBackWhileTheMachineSleeps()
    {
        Hearts.SetCurrentHealth(1);
        _game.Clock.Advance(TimeSpan.FromMinutes(75));
        // Here the focus never changes. The wait is a little over a second, so that the regular
        // check comes round once and finds the 75 minutes.
        _game.Driver.Wait(1.1f);

        Assert.Equal(3, Hearts.GetCurrentHealth());
        Assert.Equal(15, Hearts.GetCooldownTime().TotalMinutes, tolerance: 0.1);
    }

    [Fact]
    public void HeartsGoOnComingAfterTwoQuickLooksAtAnotherWindow()
    {
        Hearts.LoseHealth(resetCooldown: true);
        _game.Platform.Data.WriteText(BackendSettings.FileName, """{ "hosts": { "backend": "https://backend.test" } }""");
        // The backend's address is written into the shared folder, and a new game has to start to
        // read it.
        Restart(_noon);
        _game.ExpectError("[ServerTime] Refresh failed");
        // This network is given no answer, so the questions for the time stay open while the focus
        // changes twice. The count must go on regardless and bring the fifth heart after 30
        // minutes.
        _game.Platform.Network = new Data.SlowNetwork();
        for (int i = 0; i < 2; i++)
        {
            _game.Platform.HasFocus = false;
            _game.Platform.HasFocus = true;
            _game.Driver.Wait(0.1f);
        }

        _game.Driver.Wait(2);
        _game.Clock.Advance(TimeSpan.FromMinutes(30));
        _game.Driver.Wait(1.1f);
        Assert.Equal(5, Hearts.GetCurrentHealth());
    }

    [Fact]
    public void ClosingTheGameInsideALevelCostsAHeart()
    {
        // Leaves the save as an interrupted level would. The cooldown counts from the start of the
        // level, so 10 minutes later 20 are left.
        Hearts.UpdateKillCheckTimeOnLevelStart();
        ServiceLocator.DataManager.PlayerSaveDataStorage.IsLevelBeingPlayed = true;
        ServiceLocator.DataManager.SaveStorage();
        Restart(_noon.AddMinutes(10));

        Assert.Equal(4, Hearts.GetCurrentHealth());
        Assert.Equal(20, Hearts.GetCooldownTime().TotalMinutes, tolerance: 0.1);

        // The second start must not take another heart for the same level.
        Restart(_noon.AddMinutes(11));
        Assert.Equal(4, Hearts.GetCurrentHealth());
    }

    /// <summary>
    /// What is left adds up: 20 less 10, plus 30, makes 40. After 45 minutes the first grant is
    /// over and the 30 count alone.
    /// </summary>
    [Theory]
    [InlineData(10, 40)]
    [InlineData(45, 30)]
    public void InfiniteHeartsLastAsLongAsTheyWereGranted(int minutesLater, int minutesLeft)
    {
        Hearts.AddInfiniteHealth(20);
        _game.Clock.Advance(TimeSpan.FromMinutes(minutesLater));
        Hearts.AddInfiniteHealth(30);

        Assert.Equal(minutesLeft, (Hearts.GetInfiniteHealthModifier().ExpirationDate - ServerTimev2.NowUtc).TotalMinutes, tolerance: 0.01);
        // While hearts are infinite, losing one costs nothing.
        Hearts.LoseHealth(resetCooldown: true);
        Assert.Equal(5, Hearts.GetCurrentHealth());

        _game.Clock.Advance(TimeSpan.FromHours(1));
        _game.Driver.Wait(1.1f);
        Assert.False(Hearts.IsUnlimitedHealthActive());
    }

    [Fact]
    public void InfiniteHeartsThatEndedMeanwhileAreGoneAtOnce()
    {
        Hearts.AddInfiniteHealth(20);
        _game.Platform.HasFocus = false;
        _game.Clock.Advance(TimeSpan.FromMinutes(30));
        _game.Platform.HasFocus = true;
        // Much shorter than a second, so the return of the focus has to end them, not the regular
        // check.
        _game.Driver.Wait(0.2f);

        Assert.Equal(("5", "MAX"), (Hearts.GetFormattedHeartCount(), Hearts.GetFormattedCooldownTime()));
    }

    [Fact]
    public void ExtraHeartsDoNotAddUpAndGoAgain()
    {
        Hearts.AddExtraHealthWithEndDate(8, _noon.UtcDateTime.AddDays(1), ModifierSource.BattlePass);
        Assert.Equal(8, Hearts.GetCurrentHealth());
        // The greater one counts: with 8 and 10 the limit is 10, not a sum. Two days later both
        // have ended, and the hearts above five go with them.
        Hearts.AddExtraHealth(10, durationInMinutes: 60, ModifierSource.Other);
        Assert.Equal(10, Hearts.GetMaxHealth());

        _game.Clock.Advance(TimeSpan.FromDays(2));
        _game.Driver.Wait(1.1f);

        Assert.Equal((5, 5), (Hearts.GetCurrentHealth(), Hearts.GetMaxHealth()));
        Assert.False(Hearts.HasModifierFromSource(ModifierSource.BattlePass));
    }

    /// What was written offline under a clock set forward does not count.
    [Theory]
    [InlineData(4, 2)]
    [InlineData(6, 5)]
    public void HeartsFromTheFutureAreNotBelieved(int minutesAhead, int hearts)
    {
        // Without the network, no server time can correct the clock. A save from 4 minutes ahead
        // is still accepted with its 2 hearts; one from 6 minutes ahead is dropped for a full
        // five.
        _game.Network.IsOnline = false;
        _game.Clock.Advance(TimeSpan.FromMinutes(minutesAhead));
        Hearts.SetCurrentHealth(2);
        Restart(_noon);

        Assert.Equal(hearts, Hearts.GetCurrentHealth());
    }

    [Fact]
    public void TimesReadAsOnAClock()
    {
        Assert.Equal("MAX", Hearts.GetFormattedCooldownTime());
        Hearts.LoseHealth(resetCooldown: true);
        // 30 minutes less 25:55 leaves 4:05. The same rest of an infinite grant, 90 minutes less
        // 1:25:55, is written with units instead, as "4m 5s".
        _game.Clock.Advance(new TimeSpan(0, 25, 55));
        Assert.Equal("04:05", Hearts.GetFormattedCooldownTime());
        Hearts.AddInfiniteHealth(90);
        Assert.Equal(("∞", "1h 30m"), (Hearts.GetFormattedHeartCount(), Hearts.GetFormattedCooldownTime()));
        _game.Clock.Advance(new TimeSpan(1, 25, 55));
        Assert.Equal("4m 5s", Hearts.GetFormattedCooldownTime());
    }

    /// <summary>
    /// Initialize is not awaited, because it needs the loop that the driver runs. More than two
    /// seconds of waiting fails the test.
    /// </summary>
    private TestGame Start(DateTimeOffset now)
    {
        var game = new TestGame(data: _folder, start: now);
        var installer = new GameInstaller();
        installer.Object.Parent = game.Loop.Scenes.Active;
        installer.Initialize().Forget();
        Assert.True(game.Driver.WaitUntil(() => installer.IsInitialized, seconds: 2));
        return game;
    }

    private void Restart(DateTimeOffset now)
    {
        // Disposed first, so that two games do not use the folder at once. The new time may lie
        // before the old one.
        _game.Dispose();
        _game = Start(now);
    }
}
