using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.App;

/// The clock of the game: hearts, events and countdowns go by it. Small drifts don't count.
public static class ServerTimev2
{
    private static readonly PerGame<ServerClock> _clock = new(Create);
    private static readonly PerGame<TimeSpan> _cheatDrift = new(static () => TimeSpan.Zero);

    public static DateTime NowUtc => ServerClock.Add(_clock.Value.NowUtc, _cheatDrift.Value);

    public static TimeSpan Drift => _clock.Value.Drift;

    /// The server has answered at least once.
    public static bool IsInitialized => _clock.Value.IsInitialized;

    /// Asks the server. Comes back soon in any case, unless the answer matters more than the wait.
    public static async Task RefreshAsync(bool isPatient = false)
    {
        if (await _clock.Value.Refresh(isPatient))
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"[ServerTime] Synced. Drift = {Drift.TotalSeconds:F1}s | Time = {NowUtc}"));
    }

    /// For developers: all events and timers go by this much more.
    public static TimeSpan Ahead
    {
        get => _cheatDrift.Value;
        set => _cheatDrift.Value = value;
    }

    private static ServerClock Create() => new(ignoredDrift: TimeSpan.FromSeconds(60));
}

/// The older clock, which keeps every drift.
public static class ServerTime
{
    private static readonly PerGame<ServerClock> _clock = new(static () => new ServerClock(ignoredDrift: TimeSpan.Zero));

    public static DateTime NowUtc => _clock.Value.NowUtc;

    public static DateTime SafeNowUtc => _clock.Value.IsInitialized ? _clock.Value.NowUtc : ServerClock.DeviceUtc;

    /// True when the server answered in time.
    public static async Task<bool> RefreshAsync()
    {
        bool synced = await _clock.Value.Refresh();
        if (synced)
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"[ServerTime] Synced. Drift = {_clock.Value.Drift.TotalSeconds:F1}s"));

        return synced;
    }
}
