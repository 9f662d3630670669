using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A hole in the board that people run into when it is tapped. Each kind says who suits it; some close, count,
/// or take more than one colour.
public abstract class Portal : GridItem
{
    private const int MostAtOnce = 32;

    /// From the anchor cell to the hole's place, whatever its size. Only its look stands over its own middle.
    private static readonly Vector3 _offset = new(1.5f, 0, -1.5f);

    private Func<Portal, Stickman, bool>? _suitabilityOverride;
    private int _rainbowRunners;

    public abstract IColorProperty ColorProperty { get; }

    public bool IsRainbow { get; private set; }

    /// The booster is paid for when its rainbow is used, not when the hole is chosen.
    public bool IsRainbowFromBooster { get; private set; }

    public PortalLockModifier? LockModifier { get; set; }

    public PortalKeyModifier? KeyModifier { get; set; }

    /// Shut in by something else on the board.
    public bool IsForbidden { get; set; }

    /// What is seen of it, over the middle of its cells.
    public PortalLook Look { get; } = new();

    /// What the key to this hole is painted with.
    public virtual ColorType KeyColor => ColorProperty.GetColor();

    /// Its people get their places in the targets before they arrive.
    public virtual bool ReservesTargets => false;

    public override bool IsBlocking() => true;

    public override ICellBehaviour? GetCellBehaviour() => new StaticCellBehaviour(persists: false);

    public virtual bool IsAccepting() => !IsForbidden && LockModifier is not { IsLocked: true };

    public virtual int GetMaxSelectionCount() => MostAtOnce;

    public virtual bool CanAcceptMore(Stickman stickman) => true;

    public virtual void NotifyStickmanSelected(Stickman stickman)
    {
    }

    public virtual void ResetSelectionState()
    {
    }

    /// A rainbow hole takes everybody, once.
    public bool CheckSuitability(Stickman stickman) =>
        _suitabilityOverride?.Invoke(this, stickman) ?? (IsRainbow ? stickman.CanBePickedByRainbow() : IsSuitable(stickman));

    /// Stays until somebody clears it or a rainbow begins or ends.
    public void SetSuitabilityOverride(Func<Portal, Stickman, bool> rule) => _suitabilityOverride = rule;

    public void ClearSuitabilityOverride() => _suitabilityOverride = null;

    public virtual bool CanBeSelectedByRainbow() => LockModifier is not { IsLocked: true };

    public virtual void SetRainbowMode(bool enable, bool fromBooster)
    {
        IsRainbow = enable;
        IsRainbowFromBooster = enable && fromBooster;
        ClearSuitabilityOverride();
        Look.IsRainbow = enable;
    }

    /// The rainbow is used up, but the hole goes on shining until its people are in.
    public void StartRainbowDelivery(int count)
    {
        _rainbowRunners += count;
        Look.IsRainbow = true;
    }

    public void NotifyRainbowStickmanArrived()
    {
        _rainbowRunners--;
        if (HasPendingRainbowDelivery)
            return;

        _rainbowRunners = 0;
        Look.IsRainbow = IsRainbow;
        OnRainbowDeliveryComplete();
    }

    public virtual void OnStickmanJumped(Stickman stickman)
    {
        Look.Swallow(stickman.ColorProperty.GetColor());
        KeyModifier?.HandleStickmanJumped(stickman);
    }

    /// People whom its rainbow called are still on their way.
    protected bool HasPendingRainbowDelivery => _rainbowRunners > 0;

    /// Of this colour, waiting on the board or running to any hole.
    protected int CountToCome(ColorType color) => LevelState.AllStickmen.Count(stickman =>
        stickman.State is StickmanState.Idle or StickmanState.GoingToHole or StickmanState.InContainer && stickman.ColorProperty.IsColor(color));

    protected override Vector3 PlaceOn(GridSystem grid) => grid.GridToWorld(GridPosition) + _offset;

    protected abstract bool IsSuitable(Stickman stickman);

    protected virtual void OnRainbowDeliveryComplete()
    {
    }

    protected override void OnCreated()
    {
        var middle = new Vector3(GridSize.X - 1, 0, 1 - GridSize.Y) / 2 - _offset;
        Attach(Look);
        Look.LocalPosition = middle;
        Look.Build(GridSize.X, ColorProperty.GetColor());
        Object.Add(new BoxCollider { Centre = middle, Size = new Vector3(GridSize.X, 0.3f, GridSize.Y) });
        Listen(GameEvents.OnPortalAcceptStickmen, AnswerTap);
    }

    private void AnswerTap(Portal portal)
    {
        if (portal == this)
            Look.Dip();
    }
}
