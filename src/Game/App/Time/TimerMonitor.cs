using Scurry.Engine;

namespace Scurry.Game.App;

/// Counts down to the end of an event, once a second. Before it says that the time is over it asks the server,
/// so that a wrong clock cannot end anything early.
public sealed class TimerMonitor : IDisposable
{
    private CancellationTokenSource? _running;

    public Signal<TimeSpan> OnTimeRemainingUpdated { get; } = new();

    public Signal OnTimerExpired { get; } = new();

    public TimeSpan TimeRemaining { get; private set; }

    /// Also after it has run out, until it is stopped.
    public bool IsMonitoring => _running != null;

    /// Towards a time in UTC, instead of whatever it counted to before.
    public void StartMonitoring(DateTime endTime)
    {
        StopMonitoring();
        _running = new CancellationTokenSource();
        Count(endTime, _running.Token).Forget();
    }

    public void StopMonitoring()
    {
        _running?.Cancel();
        _running = null;
        TimeRemaining = TimeSpan.Zero;
    }

    public void Dispose() => StopMonitoring();

    private async Task Count(DateTime endTime, CancellationToken token)
    {
        while (!token.IsCancellationRequested)
        {
            var left = endTime - ServerTimev2.NowUtc;
            if (left <= TimeSpan.Zero)
            {
                Log.Info("[TimerMonitor] Timer expired, verifying with server time...");
                await ServerTimev2.RefreshAsync(isPatient: true);
                token.ThrowIfCancellationRequested();
                left = endTime - ServerTimev2.NowUtc;
                if (left <= TimeSpan.Zero)
                {
                    Log.Info("[TimerMonitor] Expiration verified by server time");
                    break;
                }

                Log.Warning($"[TimerMonitor] False expiration detected! Actual remaining: {left}");
                Tell(left);
                continue;
            }

            Tell(left);
            await Wait.Seconds(1, token);
        }

        token.ThrowIfCancellationRequested();
        Tell(TimeSpan.Zero);
        OnTimerExpired.Raise();
    }

    private void Tell(TimeSpan left)
    {
        TimeRemaining = left;
        OnTimeRemainingUpdated.Raise(left);
    }
}
