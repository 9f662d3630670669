/*
 * Limits a portal to a number of people of one colour and tells its subclass when that number is
 * used up. During a selection, ResetSelectionState recounts the runners, CanAcceptMore asks for
 * room and NotifyStickmanSelected takes it. Arrivals and UFO picks lower the count through
 * CountDown, and ExpectNoMoreThanAreLeft lowers it when too few people remain. All these ways end
 * in FinishIfUsedUp, which closes the count once.
 */
namespace Scurry.Game.Gameplay;

/// A hole that takes only so many people of its colour, and never waits for more than are left of them.
public abstract class CountedPortal(ColorType color, int count) : Portal, ICountedPortal
{
    private readonly SingleColor _color = new(color);

    /// Called by the tap that is just being answered.
    private int _called;
    private int _onTheirWay;

    public override IColorProperty ColorProperty => _color;

    /// False for good once the number is used up.
    public bool IsCountedPortalActive { get; private set; } = true;

    public int CountedPortalRemaining { get; private set; } = count;

    /// <summary>
    /// With 5 remaining and 2 on their way, 3 more may be called.
    /// </summary>
    private int FreePlaces => CountedPortalRemaining - _onTheirWay;

    /// <summary>
    /// A rainbow lifts the limit, and so does a count that is used up.
    /// </summary>
    private bool HasFixedCount => IsCountedPortalActive && !IsRainbow;

    public bool IsCountedPortalColor(ColorType color) => _color.IsColor(color);

    public void DecrementForUfoPick() => CountDown();

    /// <summary>
    /// While a rainbow delivery holds back the finish, the count can be active at zero; no new tap
    /// is accepted then.
    /// </summary>
    public override bool IsAccepting() => base.IsAccepting() && (!IsCountedPortalActive || CountedPortalRemaining > 0);

    public override int GetMaxSelectionCount() =>
        HasFixedCount ? Math.Clamp(FreePlaces, 0, base.GetMaxSelectionCount()) : base.GetMaxSelectionCount();

    /// <summary>
    /// With 3 free places this allows a person while 0, 1 or 2 have been called.
    /// </summary>
    public override bool CanAcceptMore(Stickman stickman) => !HasFixedCount || FreePlaces > _called;

    public override void NotifyStickmanSelected(Stickman stickman) => _called++;

    public override void ResetSelectionState()
    {
        _called = 0;
        // Those called earlier are now found among the runners, so _called must restart at zero or
        // they would count twice.
        _onTheirWay = LevelState.AllStickmen.Count(stickman =>
            stickman.State == StickmanState.GoingToHole && stickman.TargetPortal == this && IsCounted(stickman));
    }

    public override void OnStickmanJumped(Stickman stickman)
    {
        base.OnStickmanJumped(stickman);
        // A rainbow also brings other colours, which leave the number alone.
        if (IsCounted(stickman))
            CountDown();
    }

    protected override bool IsSuitable(Stickman stickman) => IsCounted(stickman);

    protected abstract void ShowCount(int count);

    /// Everybody who was counted is in.
    protected abstract void OnUsedUp();

    protected override void OnCreated()
    {
        base.OnCreated();
        ShowCount(CountedPortalRemaining);
        Listen(GameEvents.OnStickmanJumpedIntoPortal, ExpectNoMoreThanAreLeft);
        Listen(GameEvents.OnBoardPickupCompleted, ExpectNoMoreThanAreLeft);
    }

    protected override void OnRainbowDeliveryComplete() => FinishIfUsedUp();

    private bool IsCounted(Stickman stickman) => stickman.ColorProperty.IsColor(_color.Color);

    private void CountDown()
    {
        if (!IsCountedPortalActive)
            return;

        SetCount(Math.Max(0, CountedPortalRemaining - 1));
        FinishIfUsedUp();
    }

    private void ExpectNoMoreThanAreLeft()
    {
        if (!IsCountedPortalActive)
            return;

        // Includes people in containers and those running to other holes. The number only goes
        // down here: 5 remaining with 3 to come becomes 3, while 3 remaining with 5 to come stays.
        int left = CountToCome(_color.Color);
        if (left < CountedPortalRemaining)
            SetCount(left);

        if (left == 0)
            FinishIfUsedUp();
    }

    private void SetCount(int count)
    {
        CountedPortalRemaining = count;
        ShowCount(count);
    }

    /// A rainbow's people still find it open.
    private void FinishIfUsedUp()
    {
        if (!IsCountedPortalActive || CountedPortalRemaining > 0 || HasPendingRainbowDelivery)
            return;

        // Cleared before the call, so OnUsedUp cannot run twice.
        IsCountedPortalActive = false;
        OnUsedUp();
    }
}
