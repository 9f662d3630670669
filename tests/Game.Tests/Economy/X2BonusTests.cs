/*
 * Checks the bonus that doubles for a limited time: how minutes add up, how its end is told, and
 * how it rests while the clock is behind. The tests call the static X2BonusService, move the
 * game's clock by hand and then let the game notice, by a wait or by losing and regaining focus.
 * The constructor waits for the installer, so the service is not called before the game has
 * started.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Tests.Economy;

public sealed class X2BonusTests : IDisposable
{
    private readonly TestGame _game = new(ScurryGame.FirstScene);

    public X2BonusTests() => Assert.True(_game.Driver.WaitUntil(static () => GameInstaller.HasStarted));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void MoreMinutesFollowTheRunningOnesAndTheEndIsToldOnce()
    {
        int ends = 0;
        X2BonusService.OnExpired.Listen(() => ends++);
        X2BonusService.Activate(30, "weekly");
        // After 10 of 30 minutes 20 are left, and 30 more make the 50 in the log. So 49 minutes
        // later the bonus still runs, and 2 more end it. The empty source of the second call
        // doesn't replace "weekly" in the closing report.
        _game.Clock.Advance(TimeSpan.FromMinutes(10));
        X2BonusService.Activate(30, "");
        Assert.Contains(_game.LogLines, static line => line.Text.Contains("amount: 30, final_amount: 50", StringComparison.Ordinal));

        _game.Clock.Advance(TimeSpan.FromMinutes(49));
        Assert.Equal(2, X2BonusService.GetMultiplier());
        _game.Clock.Advance(TimeSpan.FromMinutes(2));
        _game.Driver.Wait(11);
        Assert.Equal((1f, 1), (X2BonusService.GetMultiplier(), ends));
        Assert.Contains(_game.LogLines, static line => line.Text.Contains("x2_bonus_deactivated, Level: 1, Parameters: source: weekly", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(-31, false)]
    [InlineData(-29, true)]
    public void AClockSetBackEndsTheBonusUntilTheNext(int minutes, bool isActive)
    {
        X2BonusService.Activate(60, "weekly");
        _game.Clock.Advance(TimeSpan.FromMinutes(minutes));
        // Regaining focus makes the service look at the clock. The step back that it tolerates
        // lies between 29 and 31 minutes.
        _game.Platform.HasFocus = false;
        _game.Platform.HasFocus = true;
        Assert.Equal(isActive, X2BonusService.IsActive());
        X2BonusService.Activate(10, "weekly");
        Assert.True(X2BonusService.IsActive());
    }

    /// A wrong clock was put right. Of the hour that it was good for, nothing is lost.
    [Fact]
    public void TheBonusGoesOnWhenTheClockHasCaughtUp()
    {
        X2BonusService.Activate(60, "weekly");
        _game.Clock.Advance(TimeSpan.FromMinutes(-40));
        _game.Platform.HasFocus = false;
        _game.Platform.HasFocus = true;
        Assert.False(X2BonusService.IsActive());
        // 41 minutes forward after 40 back is one minute past the activation, so the bonus resumes
        // with most of its hour.
        _game.Clock.Advance(TimeSpan.FromMinutes(41));
        _game.Driver.Wait(6);
        Assert.True(X2BonusService.IsActive());
    }

    [Fact]
    public void APrizeWonWhileTheBonusRestsComesOnTop()
    {
        X2BonusService.Activate(60, "weekly");
        _game.Driver.Wait(16);
        _game.Clock.Advance(TimeSpan.FromHours(-5));
        _game.Driver.Wait(16);
        Assert.False(X2BonusService.IsActive());
        X2BonusService.Activate(30, "weekly");
        _game.Clock.Advance(TimeSpan.FromHours(5));
        _game.Driver.Wait(21);
        // The five hours cancel out and only the waits count: 16 + 16 + 21 seconds, nearly a
        // minute, off 60 + 30.
        Assert.Equal(89, X2BonusService.GetRemainingTime().TotalMinutes, 0.5);
    }

    /// <summary>
    /// Hours appear only from one hour on, and they don't roll over into days: 97200 seconds are 27
    /// hours, not 3.
    /// </summary>
    [Theory]
    [InlineData(3909, "01:05:09")]
    [InlineData(3599, "59:59")]
    [InlineData(97200, "27:00:00")]
    public void TimeLeftReadsAsOnAClock(int seconds, string text) => Assert.Equal(text, X2BonusTimerController.Format(TimeSpan.FromSeconds(seconds)));
}
