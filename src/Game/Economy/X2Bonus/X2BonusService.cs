using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// For some time, wins bring live events twice as much. It runs on while the game is closed.
public static class X2BonusService
{
    private const string DefaultSource = "dynamic_quest";
    private const float PollSeconds = 5;

    /// A clock that was set back further makes the bonus rest until it has caught up.
    private static readonly TimeSpan _toleratedStep = TimeSpan.FromMinutes(30);

    /// Only what ends before the player's eyes is told.
    private static readonly PerGame<bool> _lastKnownActive = new(static () => false);

    /// So many minutes were added.
    public static readonly Signal<int> OnActivated = new();
    public static readonly Signal OnExpired = new();
    public static readonly Signal OnCheaterFlagged = new();

    private static DateTime Now => ServerTimev2.NowUtc;

    private static string LastSource => GetSaveData()?.X2BonusSource is { Length: > 0 } source ? source : DefaultSource;

    public static bool IsActive()
    {
        if (GetSaveData() is not { X2BonusCheater: false } save || !DateTexts.TryRead(save.X2BonusEndTime, out var end) || Now >= end)
            return false;

        if (!save.WelcomeBack.IsTimeCheater)
            return true;

        Flag(save, "[X2Bonus] Disabled by global IsTimeCheater flag.");
        return false;
    }

    public static float GetMultiplier() => IsActive() ? 2 : 1;

    public static TimeSpan GetRemainingTime() =>
        IsActive() && DateTexts.TryRead(GetSaveData()!.X2BonusEndTime, out var end) ? end - Now : TimeSpan.Zero;

    /// Adds to a bonus that still runs, or rests until a wrong clock has caught up.
    public static void Activate(int minutes, string? source)
    {
        if (minutes <= 0 || GetSaveData() is not { } save)
            return;

        var now = Now;
        var end = DateTexts.After(DateTexts.TryRead(save.X2BonusEndTime, out var running) && running > now ? running : now, minutes);
        save.X2BonusEndTime = DateTexts.Write(end);
        save.X2BonusCheater = false;
        save.X2BonusLastCheckedTime = DateTexts.Write(ServerClock.DeviceUtc);
        if (!string.IsNullOrEmpty(source))
            save.X2BonusSource = source;

        ServiceLocator.DataManager.SaveStorage();
        _lastKnownActive.Value = true;
        OnActivated.Raise(minutes);
        X2BonusTavrinEvents.Activated(source ?? DefaultSource, minutes, Math.Max(0, (int)MathF.Round((float)(end - now).TotalMinutes)));
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"[X2Bonus] Activated for {minutes}m (source={source}). Ends at {end:O}"));
    }

    /// For developers.
    public static void Deactivate()
    {
        if (GetSaveData() is not { } save)
            return;

        save.X2BonusEndTime = save.X2BonusLastCheckedTime = "";
        save.X2BonusCheater = false;
        ServiceLocator.DataManager.SaveStorage();
        _lastKnownActive.Value = false;
        TellEnd();
    }

    public static void Poll()
    {
        Resume();
        bool isActive = IsActive();
        bool hasEnded = _lastKnownActive.Value && !isActive;
        _lastKnownActive.Value = isActive;
        if (hasEnded)
            TellEnd();
    }

    public static void OnAppFocus()
    {
        CheckForCheating();
        Poll();
    }

    public static void CheckForCheating()
    {
        if (GetSaveData() is not { } save || !IsActiveRaw(save))
            return;

        if (DateTexts.TryRead(save.X2BonusLastCheckedTime, out var last) && ServerClock.DeviceUtc < last - _toleratedStep)
        {
            Flag(save, "[X2Bonus] Time manipulation detected. x2 Bonus deactivated for current activation.");
            return;
        }

        save.X2BonusLastCheckedTime = DateTexts.Write(ServerClock.DeviceUtc);
        ServiceLocator.DataManager.SaveStorage();
    }

    /// From the start of the game on.
    internal static async Task Watch(CancellationToken token)
    {
        CheckForCheating();
        while (true)
        {
            Poll();
            await Wait.RealSeconds(PollSeconds, token);
        }
    }

    private static RarodoSaveData? GetSaveData() => GameInstaller.HasStarted ? ServiceLocator.DataManager.PlayerSaveDataStorage : null;

    /// Whether its time still runs, even if it is flagged.
    private static bool IsActiveRaw(RarodoSaveData save) =>
        !save.WelcomeBack.IsTimeCheater && DateTexts.TryRead(save.X2BonusEndTime, out var end) && Now < end;

    /// The clock has caught up: what is left of the bonus is the player's.
    private static void Resume()
    {
        if (GetSaveData() is not { X2BonusCheater: true, WelcomeBack.IsTimeCheater: false } save
            || DateTexts.TryRead(save.X2BonusLastCheckedTime, out var last) && ServerClock.DeviceUtc < last)
        {
            return;
        }

        save.X2BonusCheater = false;
        ServiceLocator.DataManager.SaveStorage();
    }

    private static void Flag(RarodoSaveData save, string warning)
    {
        save.X2BonusCheater = true;
        ServiceLocator.DataManager.SaveStorage();
        OnCheaterFlagged.Raise();
        Log.Warning(warning);
    }

    private static void TellEnd()
    {
        OnExpired.Raise();
        X2BonusTavrinEvents.Deactivated(LastSource);
    }
}
