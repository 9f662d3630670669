using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A hole.
public abstract class Portal : GridItem
{
    private Func<Portal, Stickman, bool>? _suitabilityOverride;
    private int _pendingRainbowDeliveries;

    public bool IsRainbow { get; private set; }

    public bool IsRainbowFromBooster { get; private set; }

    public PortalLockModifier? LockModifier { get; set; }

    public PortalKeyModifier? KeyModifier { get; set; }

    /// Its people get their places in the targets before they arrive.
    public virtual bool ReservesTargets => false;

    public override bool IsBlocking() => true;

    public override ICellBehaviour? GetCellBehaviour() => new StaticCellBehaviour(persists: false);

    public virtual bool IsAccepting() => LockModifier is not { IsLocked: true };

    public virtual int GetMaxSelectionCount() => 32;

    public virtual bool CanAcceptMore(Stickman stickman) => true;

    public virtual void NotifyStickmanSelected(Stickman stickman)
    {
    }

    public virtual void ResetSelectionState()
    {
    }

    public bool CheckSuitability(Stickman stickman) =>
        _suitabilityOverride?.Invoke(this, stickman) ?? IsSuitable(stickman);

    public void SetSuitabilityOverride(Func<Portal, Stickman, bool> rule) => _suitabilityOverride = rule;

    public void ClearSuitabilityOverride() => _suitabilityOverride = null;

    public virtual bool CanBeSelectedByRainbow() => LockModifier is not { IsLocked: true };

    public virtual void SetRainbowMode(bool enable, bool fromBooster)
    {
        IsRainbow = enable;
        IsRainbowFromBooster = enable && fromBooster;
        _suitabilityOverride = enable ? static (_, stickman) => stickman.CanBePickedByRainbow() : null;
    }

    public void StartRainbowDelivery(int count) => _pendingRainbowDeliveries += count;

    public void NotifyRainbowStickmanArrived()
    {
        if (--_pendingRainbowDeliveries > 0)
            return;

        _pendingRainbowDeliveries = 0;
        OnRainbowDeliveryComplete();
    }

    public virtual void OnStickmanJumped(Stickman stickman)
    {
    }

    protected abstract bool IsSuitable(Stickman stickman);

    protected virtual void OnRainbowDeliveryComplete()
    {
    }
}
