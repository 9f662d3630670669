using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.RainbowOrb;

/// The orb in one level: boxes that are filled charge it, and a full one sends those who wait in the fullest slots home.
public sealed class RainbowOrbService(RainbowOrbRemoteConfig config, SlotSystem slots, ITargetingService targeting, TargetSystem targets)
{
    private const float MaxCharge = 100;

    /// Boxes that the orb itself has helped to fill don't charge it again.
    private const float AddChargeMuteSeconds = 2;

    private double _addChargeMutedUntil;
    private IDisposable? _listening;
    private CancellationTokenSource? _decay;

    public Signal<float> OnChargeChanged { get; } = new();

    /// How many people waited in the slots it has struck.
    public Signal<int> OnUsed { get; } = new();

    public float Charge { get; private set; }

    public float Max => MaxCharge;

    public float NormalizedCharge => Charge / MaxCharge;

    /// There is also somebody to help.
    public bool IsReady => Charge >= MaxCharge && HasUsableSlot();

    public int TotalTargets { get; private set; }

    /// Boxes it takes to charge the orb, to the fraction.
    public float ExactTargetsToFillBar => ComputeExactTargetsToFillBar(TotalTargets, config.barFillTargetPercent);

    public int TargetsToFillBar => Math.Max(1, (int)MathF.Ceiling(ExactTargetsToFillBar));

    public float ChargePerTarget => ExactTargetsToFillBar > 0 ? MaxCharge / ExactTargetsToFillBar : MaxCharge;

    private IEnumerable<Slot> UsableSlots => Enumerable.Range(0, slots.SlotCount)
        .Select(slots.GetSlot)
        .OfType<Slot>()
        .Where(static slot => !slot.IsRainbowSlot && slot.ReadyStickmanCount > 0);

    public void StartLevel()
    {
        TotalTargets = targets.TotalTargetCount;
        _listening = GameEvents.OnTargetClosed.Listen(OnTargetClosed);
        OnChargeChanged.Raise(0);
        if (config.chargeBarDecreaseAmount > 0)
            Decay((_decay = new CancellationTokenSource()).Token).Forget();
    }

    public void EndLevel()
    {
        _listening?.Dispose();
        _decay?.Cancel();
    }

    public bool HasUsableSlot() => UsableSlots.Any();

    public int CountOccupiedSlots() => UsableSlots.Count();

    /// Those that one use empties, the fullest first.
    public IReadOnlyList<Slot> SelectSlotsForUse() =>
        [.. UsableSlots.OrderByDescending(static slot => slot.ReadyStickmanCount).Take(Math.Max(1, config.clearSlotCount))];

    /// Everybody there who has a box goes home; these are all who waited.
    public int DispatchSlot(Slot slot)
    {
        int count = slot.ReadyStickmanCount;
        targeting.DispatchSlotWithUfoDrop(slot);
        return count;
    }

    public void CompleteUse(int collectedStickman)
    {
        _addChargeMutedUntil = Time.Now + AddChargeMuteSeconds;
        SetCharge(Charge - MaxCharge);
        OnUsed.Raise(collectedStickman);
    }

    /// All at once, where nobody watches.
    public bool TryUse()
    {
        if (!IsReady)
            return false;

        CompleteUse(SelectSlotsForUse().Sum(DispatchSlot));
        return true;
    }

    private static float ComputeExactTargetsToFillBar(int totalTargets, float percent) =>
        totalTargets <= 0 || percent <= 0 ? 0 : Math.Min(totalTargets, totalTargets * percent / 100);

    private void OnTargetClosed()
    {
        if (Time.Now >= _addChargeMutedUntil)
            SetCharge(Charge + ChargePerTarget);
    }

    private void SetCharge(float charge)
    {
        Charge = Math.Clamp(charge, 0, MaxCharge);
        OnChargeChanged.Raise(Charge);
    }

    /// A full orb keeps its charge.
    private async Task Decay(CancellationToken token)
    {
        while (true)
        {
            await Wait.Seconds(1, token);
            if (Charge is > 0 and < MaxCharge)
                SetCharge(Charge - config.chargeBarDecreaseAmount);
        }
    }
}
