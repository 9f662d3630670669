using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Notes now and then that the player is here, and whether somebody plays with the clock: that ends gifts for those who come back.
public sealed class LastOnlineDateTracker : Component
{
    private const float TickSeconds = 15;
    private const double RollbackToleranceSeconds = 60;
    private const double MostDriftMinutes = 30;

    private static readonly PerGame<string> _sessionStart = new(static () => "");

    private bool _localTimeActive;
    private double _anchorRealtime;
    private DateTime _anchorServerTime;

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
        bool isOnline = Utils.IsConnected();
        if (!_localTimeActive && FindCheating(isOnline) is { } warning)
        {
            Save.IsTimeCheater = true;
            ServiceLocator.DataManager.SaveStorage();
            Log.Warning(warning);
            return;
        }

        if (isOnline && !ServerTimev2.IsInitialized)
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

    private string? FindCheating(bool isOnline)
    {
        var now = ServerTimev2.NowUtc;
        double realDelta = Time.UnscaledNow - _anchorRealtime, clockDelta = (now - _anchorServerTime).TotalSeconds;
        DropAnchor();
        if (clockDelta < realDelta - RollbackToleranceSeconds)
            return string.Create(CultureInfo.InvariantCulture, $"[WelcomeBack] In-app clock rollback detected. realDelta={realDelta:F1}s, clockDelta={clockDelta:F1}s");

        double drift = ServerTimev2.Drift.TotalMinutes;
        if (isOnline && ServerTimev2.IsInitialized && Math.Abs(drift) > MostDriftMinutes)
            return string.Create(CultureInfo.InvariantCulture, $"[WelcomeBack] Time cheater detected! Drift: {drift} minutes");

        return DateTexts.TryRead(Save.LastOnlineDate, out var last) && (now - last).TotalMinutes is var diff and < -MostDriftMinutes
            ? string.Create(CultureInfo.InvariantCulture, $"[WelcomeBack] Backward time travel detected! NowUtc={now:O}, LastOnline={last:O}, diff={diff:F2}min")
            : null;
    }

    private void DropAnchor() => (_anchorRealtime, _anchorServerTime) = (Time.UnscaledNow, ServerTimev2.NowUtc);
}
