using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Notes now and then that the player is here, and whether the clock was set back. Gifts then rest until it has caught up:
/// nobody gets the same days twice, and nobody whose clock was only wrong loses anything for good.
public sealed class LastOnlineDateTracker : Component
{
    private const float TickSeconds = 15;
    private const double RollbackToleranceSeconds = 60;
    private const double MostMinutesBack = 30;

    private static readonly PerGame<string> _sessionStart = new(static () => "");

    private bool _localTimeActive;
    private double _anchorRealtime;
    private DateTime _anchorClock;

    /// When the player was here before this run of the game; empty the first time.
    public static string SessionStartLastOnlineDate => _sessionStart.Value;

    private static WelcomeBackSaveData Save => ServiceLocator.DataManager.PlayerSaveDataStorage.WelcomeBack;

    protected override void OnCreated()
    {
        MigrateLastOnlineDateIfNeeded();
        _sessionStart.Value = Save.LastOnlineDate;
        Log.Info($"[WelcomeBack] LastOnlineDateTracker started. SessionStartLastOnlineDate={(Save.LastOnlineDate.Length > 0 ? Save.LastOnlineDate : "null")}");
        _localTimeActive = RemoteConfig.GetBool("local_time_active", false);
        DropAnchor();
        TickNowAndThen().Forget();
    }

    private static void MigrateLastOnlineDateIfNeeded()
    {
        string earlier = ServiceLocator.DataManager.PlayerSaveDataStorage.LastActiveTime;
        if (Save.LastOnlineDate.Length > 0 || string.IsNullOrEmpty(earlier))
            return;

        if (!DateTexts.TryRead(earlier, out var date))
        {
            Log.Info($"[WelcomeBack] Migration: could not parse LastActiveTime '{earlier}'");
            return;
        }

        Save.LastOnlineDate = DateTexts.Write(date);
        ServiceLocator.DataManager.SaveStorage();
        Log.Info($"[WelcomeBack] Migrated LastOnlineDate from LastActiveTime: {Save.LastOnlineDate}");
    }

    private async Task TickNowAndThen()
    {
        while (true)
        {
            await Wait.Seconds(TickSeconds, Lifetime);
            Tick();
        }
    }

    private void Tick()
    {
        if (!_localTimeActive)
            WatchClock();

        if (Utils.IsConnected() && !ServerTimev2.IsInitialized)
            ServerTimev2.RefreshAsync().Forget();

        if (Save.PendingSegmentIndex >= 0)
        {
            Log.Info($"[WelcomeBack] Tick skipped: pending claim (segmentIndex={Save.PendingSegmentIndex})");
            return;
        }

        var now = ServerTimev2.NowUtc;
        if (!DateTexts.TryRead(Save.LastOnlineDate, out var last) || now > last)
            Save.LastOnlineDate = DateTexts.Write(now);

        ServiceLocator.DataManager.SaveStorage();
    }

    /// The server may correct the time at any moment. Only the machine's own clock can be set back.
    private void WatchClock()
    {
        double realDelta = Time.UnscaledNow - _anchorRealtime, clockDelta = (ServerClock.DeviceUtc - _anchorClock).TotalSeconds;
        DropAnchor();
        var now = ServerTimev2.NowUtc;

        // A wrong clock that stays as wrong as it is has not been set back, whether the server was heard since or not.
        var latest = now > ServerClock.DeviceUtc ? now : ServerClock.DeviceUtc;
        double minutesBack = DateTexts.TryRead(Save.LastOnlineDate, out var last) ? (last - latest).TotalMinutes : 0;
        if (clockDelta < realDelta - RollbackToleranceSeconds)
            Flag(string.Create(CultureInfo.InvariantCulture, $"In-app clock rollback detected. realDelta={realDelta:F1}s, clockDelta={clockDelta:F1}s"));
        else if (minutesBack > MostMinutesBack)
            Flag(string.Create(CultureInfo.InvariantCulture, $"Backward time travel detected! NowUtc={now:O}, LastOnline={last:O}, diff={-minutesBack:F2}min"));
        else if (minutesBack <= 0)
            Save.IsTimeCheater = false;
    }

    private static void Flag(string warning)
    {
        if (Save.IsTimeCheater)
            return;

        Save.IsTimeCheater = true;
        ServiceLocator.DataManager.SaveStorage();
        Log.Warning($"[WelcomeBack] {warning}");
    }

    private void DropAnchor() => (_anchorRealtime, _anchorClock) = (Time.UnscaledNow, ServerClock.DeviceUtc);
}
