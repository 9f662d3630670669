using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// Which season runs, and what happens when it ends. All by the server's clock: nobody gains by turning the device's.
public sealed partial class BattlePassManager
{
    private const float PauseBetweenSeasons = 2;

    /// Nobody gets so far.
    private const int NoLevel = 999999;

    /// The new season, or none. Also when it is the same again.
    public readonly Signal<BattlePassRemoteData?> OnBattlePassDataChanged = new();

    public readonly Signal<BattlePassRemoteData> OnBattlePassExpired = new();

    /// Counts down to the end of the season.
    public TimerMonitor TimerMonitor { get; } = new();

    public string TimeLeft => TimerMonitor.TimeRemaining > TimeSpan.Zero ? TimePill.Format(TimerMonitor.TimeRemaining) : "Finished";

    /// Of the season that runs, else of the first the player remembers.
    public int SeasonVersion => _current?.ID ?? Player.BattlePasses.Keys.FirstOrDefault();

    public DateTime SeasonStartDate => _current?.StartDate ?? RememberedDate(static player => player.StartDate, static id => SeasonCalendar.DatesOf(id).Start);

    public DateTime SeasonEndDate => _current?.EndDate ?? RememberedDate(static player => player.EndDate, static id => SeasonCalendar.DatesOf(id).End);

    /// The pass is shown from this level on.
    public int StartLevel => _current?.ActivatedLevel
        ?? _seasons.GetValueOrDefault(SeasonCalendar.Template)?.ActivatedLevel
        ?? Player.BattlePasses.Values.Select(static player => (int?)player.ActivatedLevel).FirstOrDefault(static level => level > 0)
        ?? NoLevel;

    /// A season is over, and the player has not been told yet.
    public bool IsThereAnExpiredBattlePass => Player.BattlePasses.Values.Any(static player => player is { IsFinished: true, IsFinishPopupShown: false });

    /// The game's own server needs no network.
    private static bool IsServerThere => !BackendSettings.Current.HasHost("backend") || Utils.IsConnected();

    private static DateTime Now => ServerTimev2.NowUtc;

    public BattlePassRemoteData? GetCurrentBattlePass() => _current;

    public int GetCurrentBattlePassId() => _current?.ID ?? -1;

    /// Between two of them there is always a next one.
    public bool HasSeasons => _seasons.Count > 0;

    /// The player has been told of every season that is over.
    public void ClearExpired()
    {
        foreach (var player in Player.BattlePasses.Values.Where(static player => player.IsFinished))
            player.IsFinishPopupShown = true;

        Rarodo.SaveStorage();
    }

    public void RefreshBattlePass() => Rarodo.SaveTogether(() =>
    {
        SetCurrentBattlePass(ChooseSeason());
        EndForgottenSeasons();
        JoinSeason();
    });

    private async Task CheckForExpiration()
    {
        if (!IsServerThere)
            return;

        await ServerTimev2.RefreshAsync();
        if (Now >= _current?.EndDate)
            await EndSeason();
    }

    private void SetCurrentBattlePass(BattlePassRemoteData? season)
    {
        _current = season;
        if (season == null)
            TimerMonitor.StopMonitoring();
        else
            TimerMonitor.StartMonitoring(season.EndDate);

        OnBattlePassDataChanged.Raise(season);
    }

    /// One that is open to the player, else that of the month.
    private BattlePassRemoteData? ChooseSeason()
    {
        var now = Now;
        int level = ServiceLocator.DataManager.level;
        if (_seasons.Values.FirstOrDefault(IsOpen) is { } open)
            return open;

        if (!_seasons.TryGetValue(SeasonCalendar.Template, out var template))
            return null;

        // Whoever sets the clock back finds nothing to play again.
        int id = SeasonCalendar.IdAt(now);
        return IsSeasonFinished(id) ? null : id == SeasonCalendar.Template ? template : _seasons[id] = template.Fill(id);

        bool IsOpen(BattlePassRemoteData season) => season is { IsActive: true, ID: not SeasonCalendar.Template }
            && season.StartDate <= now && now <= season.EndDate && level >= season.ActivatedLevel && !IsSeasonFinished(season.ID);
    }

    /// Makes the player's record of the season that runs, or brings its dates up to date.
    private void JoinSeason()
    {
        if (_current is not { } season)
            return;

        string start = DateTexts.Write(season.StartDate), end = DateTexts.Write(season.EndDate);
        if (Player.BattlePasses.TryGetValue(season.ID, out var known))
        {
            (known.StartDate, known.EndDate) = (start, end);
            return;
        }

        if (!ServerTimev2.IsInitialized || !IsServerThere)
        {
            Log.Warning($"[BattlePassManager] Cannot create player data for BP #{season.ID} - {(ServerTimev2.IsInitialized ? "device is offline. Will retry when online." : "server time not synced. Device time can be manipulated. Will retry when server time is available.")}");
            return;
        }

        Player.BattlePasses[season.ID] = new BattlePassPlayerData { StartDate = start, EndDate = end, ActivatedLevel = season.ActivatedLevel };
        TavrinEventManager.BattlePassActivated(0);
        if (!PaidPass.IsWaiting)
            return;

        PaidPass.IsWaiting = false;
        ActivatePremiumPass();
    }

    /// The time of the season that runs is over. The next one begins a moment later.
    private async Task EndSeason()
    {
        if (_current is not { } ended)
            return;

        if (!ServerTimev2.IsInitialized)
        {
            Log.Warning($"BattlePassManager: Battle Pass {ended.ID} appears expired but server time not synced - ignoring to prevent time manipulation");
            return;
        }

        if (GetPlayerData() is { } player)
            Rarodo.SaveTogether(() => Finish(ended.ID, player, ended));

        OnBattlePassExpired.Raise(ended);
        SetCurrentBattlePass(null);
        await Wait.Seconds(PauseBetweenSeasons, _lifetime);
        RefreshBattlePass();
        await TellOfEndSoon();
    }

    /// Seasons that ended while the game was closed.
    private void EndForgottenSeasons()
    {
        if (!ServerTimev2.IsInitialized)
            return;

        foreach (var (id, player) in Player.BattlePasses)
        {
            var season = _seasons.GetValueOrDefault(id);
            if (id != _current?.ID && !player.IsFinished && EndOf(id, player, season) < Now)
                Finish(id, player, season ?? _seasons.GetValueOrDefault(SeasonCalendar.Template)?.Fill(id));
        }
    }

    /// Null when nobody knows.
    private static DateTime? EndOf(int id, BattlePassPlayerData player, BattlePassRemoteData? season)
    {
        if (DateTexts.TryRead(player.EndDate, out var end))
            return end;

        if (!string.IsNullOrEmpty(player.EndDate))
            Log.Error($"BattlePassManager: Failed to parse EndDate for BP #{id}: {player.EndDate}");

        return season?.EndDate;
    }

    /// What the player has reached but not taken waits for the popup that tells of the end. The bank goes to those with the gold pass.
    private void Finish(int id, BattlePassPlayerData player, BattlePassRemoteData? season)
    {
        if (season != null)
        {
            TakePendingExp(season, player);
            Player.PendingRewards.AddRange(season.Unclaimed(player).SelectMany(prize => season.PrizesOf(prize.Tier, prize.IsPremium)));
        }

        if (player.HasPremiumPass)
        {
            Player.PendingBankCoin += player.BankCoin;
            player.BankCoin = 0;
        }

        player.IsFinished = true;
        TavrinEventManager.BattlePassDeactivated(player.CurrentLevel, id, ServiceLocator.DataManager.level);
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"BattlePassManager: BP #{id} is over at tier {player.CurrentLevel}"));
    }

    private static DateTime RememberedDate(Func<BattlePassPlayerData, string?> text, Func<int, DateTime> ofMonth)
    {
        var (id, player) = Player.BattlePasses.FirstOrDefault(season => !string.IsNullOrEmpty(text(season.Value)));
        return player == null ? default : DateTexts.TryRead(text(player), out var date) ? date : ofMonth(id);
    }
}
