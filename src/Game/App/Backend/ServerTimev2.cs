using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.App;

/// The clock of the game: hearts, events and countdowns go by it. Small drifts don't count.
public static class ServerTimev2
{
    private static ServerClock _clock = Create();
    private static TimeSpan _cheatDrift;

    static ServerTimev2() => GameLoop.Ended += static () => (_clock, _cheatDrift) = (Create(), TimeSpan.Zero);

    public static DateTime NowUtc => ServerClock.Add(_clock.NowUtc, _cheatDrift);

    public static TimeSpan Drift => _clock.Drift;

    /// The server has answered at least once.
    public static bool IsInitialized => _clock.IsInitialized;

    /// Asks the server. Comes back soon in any case, unless the answer matters more than the wait.
    public static async Task RefreshAsync(bool isPatient = false)
    {
        if (await _clock.Refresh(isPatient))
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"[ServerTime] Synced. Drift = {Drift.TotalSeconds:F1}s | Time = {NowUtc}"));
    }

    /// For developers: all events and timers move ahead.
    public static void AddHours(double hours) => _cheatDrift += TimeSpan.FromHours(hours);

    private static ServerClock Create() => new(ignoredDrift: TimeSpan.FromSeconds(60));
}

/// The older clock, which keeps every drift.
public static class ServerTime
{
    private static ServerClock _clock = new(ignoredDrift: TimeSpan.Zero);

    static ServerTime() => GameLoop.Ended += static () => _clock = new(ignoredDrift: TimeSpan.Zero);

    public static DateTime NowUtc => _clock.NowUtc;

    public static DateTime SafeNowUtc => _clock.IsInitialized ? _clock.NowUtc : ServerClock.DeviceUtc;

    /// True when the server answered in time.
    public static async Task<bool> RefreshAsync()
    {
        bool synced = await _clock.Refresh();
        if (synced)
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"[ServerTime] Synced. Drift = {_clock.Drift.TotalSeconds:F1}s"));

        return synced;
    }
}
