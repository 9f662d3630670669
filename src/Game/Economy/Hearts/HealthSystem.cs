/*
 * Keeps the heart count, its modifiers and the wait for the next heart in one HealthModel, saved
 * through HeartStore. Initialize loads the model and must come first; LoadHealthSystem then
 * settles what happened while the game was closed and starts Tick, which ends expired modifiers
 * and refills once a second. LostFocus stops that loop, and AsyncHasFocus starts it again after
 * catching up. The count is changed through SetCurrentHealth, which clamps, saves and raises
 * OnHealthChanged. Refills are worked out from LastHealthUpdateTime rather than counted by the
 * loop, so time away counts too.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

/// The player's hearts. A lost or left level costs one; they come back with time. While infinite hearts run, nothing does.
public sealed class HealthSystem : IManager
{
    private const int FullHearts = 5;

    private DataManager _data = null!;
    private HeartStore _store = null!;
    /// <summary>
    /// A struct: the store gets a copy with each save, so a change made here is not kept until
    /// SaveHealthData runs.
    /// </summary>
    private HealthModel _model;
    private CancellationTokenSource _ticking = new();

    /// While the player's return is being dealt with.
    private CancellationTokenSource? _returning;

    /// The new count, after every change.
    public readonly Signal<int> OnHealthChanged = new();

    /// Once a second, with the time to the next heart.
    public readonly Signal<TimeSpan> OnCooldownUpdated = new();

    /// <summary>
    /// True when infinite hearts begin, false when they end; lengthening them raises nothing.
    /// </summary>
    public readonly Signal<bool> OnInfiniteHealthChanged = new();

    /// A level was lost, whether or not it cost a heart.
    public readonly Signal OnHealthLost = new();

    public bool IsReady { get; private set; }

    private static DateTime Now => ServerTimev2.NowUtc;

    private static TimeSpan CooldownDuration => TimeSpan.FromMinutes(JsonController.HealthConfig.cooldownDurationMinutes);

    /// <summary>
    /// A model made without init has no list; that counts as empty.
    /// </summary>
    private IReadOnlyList<ExtraHealthModifier> Modifiers => _model.ExtraHealthModifiers ?? [];

    public void Initialize(GameInstaller installer, Action onReady)
    {
        _data = ServiceLocator.DataManager;
        _store = new HeartStore(_data);
        _model = _store.Load();
        IsReady = true;
        onReady();
    }

    /// Once, when the whole game has started.
    public void LoadHealthSystem()
    {
        Rarodo.SaveTogether(() =>
        {
            // Charged first: granted infinite hearts would spare the player the heart, and the
            // refill must count from the wait that this charge may begin.
            ChargeForAbandonedLevel();
            ProcessPendingCompensation();
            RefillForTimeAway();
        });
        StartTicking();
    }

    /// Infinite hearts that the publisher has granted while the player was away.
    public void ProcessPendingCompensation()
    {
        var record = _data.PlayerSaveDataStorage;
        if (record.AddInfHeartLiveOps <= 0)
            return;

        Log.Info($"[HealthSystem] Processing LiveOps compensation: {record.AddInfHeartLiveOps} minutes of infinite health");
        int minutes = record.AddInfHeartLiveOps;
        // Cleared before the grant, because granting saves too: otherwise that save could hold
        // both the new hearts and the claim to them.
        record.AddInfHeartLiveOps = 0;
        AddInfiniteHealth(minutes);
        _data.SaveStorage();
        Log.Info("[HealthSystem] LiveOps compensation claimed successfully");
    }

    public int GetCurrentHealth() => _model.CurrentHealth;

    public void SetCurrentHealth(int value)
    {
        // The limit may have dropped, so some callers pass the present count just to have it cut.
        _model.CurrentHealth = Math.Clamp(value, 0, GetMaxHealth());
        SaveHealthData();
        OnHealthChanged.Raise(_model.CurrentHealth);
    }

    /// The largest that anything still valid allows; extra hearts do not add up.
    public int GetMaxHealth() =>
        Modifiers.Where(static modifier => Now < modifier.ExpirationDate).Select(static modifier => modifier.ExtraHealthAmount).Append(JsonController.HealthConfig.baseMaxHealth).Max();

    /// <summary>
    /// Goes by the flag, not the date: it stays true past the end until EndWhatHasExpired clears
    /// it.
    /// </summary>
    public bool IsUnlimitedHealthActive() => _model.InfiniteHealth.IsActive;

    public bool CanPlayLevel() => _model.CurrentHealth > 0 || IsUnlimitedHealthActive();

    /// One more, unless they are full. The wait for the next one begins anew if wanted.
    public void GainHealth(bool resetCooldown)
    {
        if (_model.CurrentHealth >= GetMaxHealth())
            return;

        if (resetCooldown)
            _model.LastHealthUpdateTime = Now;

        SetCurrentHealth(_model.CurrentHealth + 1);
    }

    /// The player has given a level up.
    public void LoseHealth(bool resetCooldown)
    {
        // Raised before the check below, so that a level lost with infinite hearts or none is
        // reported as well.
        OnHealthLost.Raise();
        GameplayEvents.PublishLevelFail();
        if (_model.CurrentHealth <= 0 || IsUnlimitedHealthActive())
            return;

        // With full hearts the old start time is stale and would bring the heart back at once.
        // With 3 of 5, a wait is running, and the minutes already waited are kept.
        if (resetCooldown && _model.CurrentHealth == GetMaxHealth())
            _model.LastHealthUpdateTime = Now;

        SetCurrentHealth(_model.CurrentHealth - 1);
    }

    /// <summary>
    /// Raises the limit only; the count stays, unlike in AddExtraHealthWithEndDate.
    /// </summary>
    public void AddExtraHealth(int amount, int durationInMinutes, ModifierSource source)
    {
        AddModifier(new ExtraHealthModifier(amount, DateTexts.After(Now, durationInMinutes), source));
        SaveHealthData();
    }

    public void AddExtraHealthWithEndDate(int amount, DateTime endDate, ModifierSource source)
    {
        // The modifier goes in first, or the old limit would cut the new hearts. With 5 hearts and
        // a base of 5, an amount of 8 makes the limit 8, and 5 + 8 is clamped to 8.
        AddModifier(new ExtraHealthModifier(amount, endDate, source));
        SetCurrentHealth(_model.CurrentHealth + amount);
    }

    public bool HasModifierFromSource(ModifierSource source) => Modifiers.Any(modifier => modifier.Source == source);

    public void AddInfiniteHealth(int durationInMinutes)
    {
        bool wasActive = IsUnlimitedHealthActive();
        // Time still running is added to: with 20 minutes left, 30 more end 50 minutes from now.
        // If the end has passed, the count starts from now.
        var from = wasActive && _model.InfiniteHealth.ExpirationDate > Now ? _model.InfiniteHealth.ExpirationDate : Now;
        _model.InfiniteHealth = new InfiniteHealthModifier(true, DateTexts.After(from, durationInMinutes));
        SaveHealthData();
        if (!wasActive)
            OnInfiniteHealthChanged.Raise(true);
    }

    public void ClearInfiniteHealth()
    {
        bool wasActive = IsUnlimitedHealthActive();
        _model.InfiniteHealth = default;
        SaveHealthData();
        if (wasActive)
            OnInfiniteHealthChanged.Raise(false);
    }

    public void ClearExtraHealth()
    {
        _model.ExtraHealthModifiers = [];
        SetCurrentHealth(_model.CurrentHealth);
    }

    public void ClearAllModifiers()
    {
        ClearInfiniteHealth();
        ClearExtraHealth();
    }

    /// Lets the next heart come earlier (fewer minutes) or later.
    public void AdjustCooldown(int minutes) => _model.LastHealthUpdateTime = _model.LastHealthUpdateTime.AddMinutes(minutes);

    public DateTime GetLastHealthUpdateTime() => _model.LastHealthUpdateTime;

    public InfiniteHealthModifier GetInfiniteHealthModifier() => _model.InfiniteHealth;

    public IReadOnlyList<ExtraHealthModifier> GetExtraHealthModifiers() => Modifiers;

    public DateTime GetKillCheckTime() => _model.KillCheckTime;

    /// <summary>
    /// Saved at once, or a game closed in mid-level would leave ChargeForAbandonedLevel with an
    /// older date.
    /// </summary>
    public void UpdateKillCheckTimeOnLevelStart()
    {
        _model.KillCheckTime = Now;
        SaveHealthData();
    }

    public void ResetAllHealthData()
    {
        _model.InfiniteHealth = default;
        _model.LastHealthUpdateTime = _model.KillCheckTime = Now;
        SetCurrentHealth(FullHearts);
        _model.ExtraHealthModifiers = [];
        // SetCurrentHealth has saved while the modifiers were still there; this writes the emptied
        // list.
        SaveHealthData();
    }

    /// Time to the next heart.
    public TimeSpan GetCooldownTime()
    {
        // Full hearts report a whole wait, so Tick, which refills at zero, leaves them alone.
        if (_model.CurrentHealth >= GetMaxHealth())
            return CooldownDuration;

        var elapsed = Now - _model.LastHealthUpdateTime;
        // Once the clock has been set back, the wait seems to begin in the future; it starts over
        // from now.
        if (elapsed < TimeSpan.Zero)
        {
            _model.LastHealthUpdateTime = Now;
            return CooldownDuration;
        }

        return elapsed < CooldownDuration ? CooldownDuration - elapsed : TimeSpan.Zero;
    }

    public string GetFormattedHeartCount() =>
        IsUnlimitedHealthActive() ? "∞" : _model.CurrentHealth.ToString(CultureInfo.InvariantCulture);

    public string GetFormattedCooldownTime()
    {
        if (IsUnlimitedHealthActive())
        {
            var left = _model.InfiniteHealth.ExpirationDate - Now;
            // Days are folded into the hours: 26 hours and 5 minutes read 26h 5m.
            return left.TotalHours >= 1 ? $"{(int)left.TotalHours}h {left.Minutes}m" : $"{left.Minutes}m {left.Seconds}s";
        }

        // HeartView compares with this very text, so both must change together.
        if (_model.CurrentHealth >= GetMaxHealth())
            return "MAX";

        var next = GetCooldownTime();
        return $"{next.Minutes:D2}:{next.Seconds:D2}";
    }

    public void SaveHealthData() => _store.Save(_model);

    public void LostFocus()
    {
        // A return still waiting for the server time must not start the ticking again after this.
        _returning?.Cancel();
        _returning = null;
        SaveHealthData();
        StopTicking();
    }

    /// The player is back: catches up with the time that has passed.
    public async Task AsyncHasFocus()
    {
        if (_returning != null)
        {
            Log.Info("[HealthSystem] Focus operation already running, skipping...");
            return;
        }

        // Kept in a local as well: when the wait is over the field may be null or belong to a
        // newer return, and only this source tells whether this call was cancelled.
        var returning = _returning = new CancellationTokenSource();
        if (Utils.IsConnected())
        {
            await ServerTimev2.RefreshAsync();
            if (returning.IsCancellationRequested)
            {
                Log.Info("[HealthSystem] Focus operation was cancelled");
                return;
            }

            // Loaded after the time is refreshed, because HeartStore judges the stamp on its copy
            // by that clock.
            _model = _store.Load();
        }
        else
        {
            Log.Info("[HealthSystem] No connection");
        }

        _returning = null;
        RefillForTimeAway();
        StartTicking();
    }

    /// Closing the game does not save the heart of the level that was being played.
    private void ChargeForAbandonedLevel()
    {
        var record = _data.PlayerSaveDataStorage;
        if (!record.IsLevelBeingPlayed || _model.KillCheckTime == default)
            return;

        Log.Info($"[HealthSystem] Game kill detected at {_model.KillCheckTime}. Deducting health.");
        // From full hearts the wait begins when the level did, so RefillForTimeAway can give
        // hearts back for the time since. That is why LoseHealth is told not to reset it to now.
        if (_model.CurrentHealth == GetMaxHealth())
            _model.LastHealthUpdateTime = _model.KillCheckTime;

        LoseHealth(resetCooldown: false);
        LevelEnd.GivenUp();
        TavrinEventManager.LevelFailed(record.levelMoveCountSave, "Quit_Level", record.LastLevelID);
    }

    /// <summary>
    /// Builds a new list, since copies of the struct handed to the store share the old one.
    /// </summary>
    private void AddModifier(ExtraHealthModifier modifier) => _model.ExtraHealthModifiers = [.. Modifiers, modifier];

    /// Hours may have passed between two ticks, while the machine slept. A clock that was set back costs hearts, as one
    /// set forward gave them.
    private void RefillForTimeAway()
    {
        // With a wait of 30 minutes, 70 minutes away give 2 hearts; the 10 left over put the new
        // start 10 minutes back, so the next heart comes in 20. The clamp keeps the cast and the
        // sum in range after a very long absence. The configured wait must not be zero, as the
        // remainder would throw.
        var elapsed = Now - _model.LastHealthUpdateTime;
        int hearts = (int)Math.Clamp(elapsed / CooldownDuration, -1000, 1000);
        _model.LastHealthUpdateTime = Now - TimeSpan.FromTicks(elapsed.Ticks % CooldownDuration.Ticks);
        SetCurrentHealth(_model.CurrentHealth + hearts);
    }

    private void StartTicking()
    {
        // Ends the loop before it, so that two do not run side by side.
        StopTicking();
        // Not left to the first tick, which is a second away.
        EndWhatHasExpired();
        Tick(_ticking.Token).Forget();
    }

    private void StopTicking()
    {
        _ticking.Cancel();
        // A cancelled source cannot be used again, so the next loop gets its own.
        _ticking = new CancellationTokenSource();
    }

    private async Task Tick(CancellationToken token)
    {
        while (true)
        {
            // The loop has no exit of its own and relies on this wait to leave it once the token
            // is cancelled.
            await Wait.Seconds(1, token);
            EndWhatHasExpired();

            // Measured before the refill: on the tick that brings a heart, listeners are told
            // zero.
            var remaining = GetCooldownTime();
            if (remaining == TimeSpan.Zero)
                RefillForTimeAway();

            OnCooldownUpdated.Raise(remaining);
        }
    }

    private void EndWhatHasExpired()
    {
        if (IsUnlimitedHealthActive() && Now >= _model.InfiniteHealth.ExpirationDate)
        {
            _model.InfiniteHealth = _model.InfiniteHealth with { IsActive = false };
            SaveHealthData();
            OnInfiniteHealthChanged.Raise(false);
        }

        // Checked first so that nothing is saved on ticks where no modifier has run out. Setting
        // the count again cuts it: 8 hearts fall to 5 when only a base of 5 is left.
        if (Modifiers.Any(static modifier => Now >= modifier.ExpirationDate))
        {
            _model.ExtraHealthModifiers = [.. Modifiers.Where(static modifier => Now < modifier.ExpirationDate)];
            SetCurrentHealth(_model.CurrentHealth);
        }
    }
}
