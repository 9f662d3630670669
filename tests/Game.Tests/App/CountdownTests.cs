/*
 * Checks that TimerMonitor reports the time left once a second, ends once, survives failing
 * listeners and goes by the server's time. Count builds a monitor whose updates land in a list,
 * and the driver then lets game time pass. A TestGame has to exist first, since it supplies the
 * clock and the loop.
 */
using Scurry.Game.App;

namespace Scurry.Game.Tests.App;

public sealed class CountdownTests
{
    [Fact]
    public void TellsTheTimeLeftEachSecondAndThenThatItIsOver()
    {
        using var game = new TestGame();
        var left = new List<double>();
        int expired = 0;
        // Updates come at once and then by the second: 3.5, 2.5, 1.5, 0.5. The last one is 0 and
        // not -0.5. Waiting for 6 seconds leaves time for a second expiry, which must not come.
        using var countdown = Count(3.5, left, () => expired++);
        game.Driver.Wait(6);

        Assert.Equal([3.5, 2.5, 1.5, 0.5, 0], left);
        Assert.Equal(1, expired);
    }

    [Fact]
    public void AListenerAtFaultStopsNeitherTheCountNorTheOthers()
    {
        using var game = new TestGame();
        game.ExpectError(nameof(AListenerAtFaultStopsNeitherTheCountNorTheOthers));
        using var countdown = new TimerMonitor();
        var left = new List<double>();
        int expired = 0;
        // The failing listeners are added first, so the good ones after them are reached only if
        // an exception is caught for each listener.
        countdown.OnTimeRemainingUpdated.Listen(static _ => throw new InvalidOperationException("no picture"));
        countdown.OnTimeRemainingUpdated.Listen(time => left.Add(time.TotalSeconds));
        countdown.OnTimerExpired.Listen(static () => throw new InvalidOperationException("no popup"));
        countdown.OnTimerExpired.Listen(() => expired++);
        countdown.StartMonitoring(ServerTimev2.NowUtc.AddSeconds(2));
        game.Driver.Wait(4);

        Assert.Equal((0, 1), (left[^1], expired));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    public void AWrongClockEndsNothing(float secondsToAnswer)
    {
        using var game = new TestGame();
        File.WriteAllText(Path.Combine(game.Platform.Data.Path, BackendSettings.FileName), """{ "hosts": { "backend": "https://backend.test" } }""");
        // The server is two minutes behind the local clock. The countdown ends at the local
        // present, which leaves 120 seconds by the server.
        long serverTime = game.Clock.GetUtcNow().AddMinutes(-2).ToUnixTimeMilliseconds();
        var network = new Data.SlowNetwork();
        game.Platform.Network = network;
        var left = new List<double>();
        using var countdown = Count(0, left, static () => Assert.Fail("The server says there is time left."));
        // Until the answer comes, the monitor may neither expire nor report a time. That is why
        // the first entry is already 120, even after 8 seconds of silence.
        game.Driver.Wait(secondsToAnswer);
        network.Answer("/v3/time", $$"""{ "time": {{serverTime}} }""");
        game.Driver.Wait(3);

        Assert.Equal(120, left[0], tolerance: 0.2);
        Assert.True(left.Count >= 3);
    }

    /// <summary>
    /// Listens before it starts, or the first update would be missed. Rounding to a tenth hides the
    /// length of a frame. The caller disposes the monitor.
    /// </summary>
    private static TimerMonitor Count(double seconds, List<double> left, Action expired)
    {
        var countdown = new TimerMonitor();
        countdown.OnTimeRemainingUpdated.Listen(time => left.Add(Math.Round(time.TotalSeconds, 1)));
        countdown.OnTimerExpired.Listen(expired);
        countdown.StartMonitoring(ServerTimev2.NowUtc.AddSeconds(seconds));
        return countdown;
    }
}
