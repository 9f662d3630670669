/*
 * Blocks a target box until its ice count is used up. People who leave the board melt it only in
 * the front row, those who arrive in the box melt it in any row, and Break opens it at once when
 * too few people remain. Melt and Break are the only ways the count falls.
 */
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Sealed by ice. In front it melts with everybody who leaves the board.
public sealed class IceTarget(ColorType color, int iceCount) : Target(color)
{
    private readonly IceTargetLook _ice = new(iceCount);

    /// <summary>
    /// A negative count becomes 0, and the box is then open from the start.
    /// </summary>
    public int RemainingIceCount { get; private set; } = Math.Max(0, iceCount);

    public bool IsFrozen => RemainingIceCount > 0;

    public override bool IsCurrentlyBlocked => IsFrozen;

    protected override bool ShowsCount => !IsFrozen && base.ShowsCount;

    /// Too few people are left to melt it.
    private bool IsPointless =>
        LevelState.GetStickmanCountByState(StickmanState.Idle)
        + LevelState.GetStickmanCountByState(StickmanState.GoingToHole)
        + LevelState.GetStickmanCountByState(StickmanState.InContainer) < RemainingIceCount;

    /// Those whom a UFO drops onto the ice help to break it.
    public override void OnStickmanArrived()
    {
        base.OnStickmanArrived();
        if (IsFrozen)
            Melt();
    }

    public override void OnBecameFrontRow()
    {
        base.OnBecameFrontRow();
        if (IsFrozen && IsPointless)
            Break();
    }

    protected override void OnCreated()
    {
        if (!IsFrozen)
            return;

        Box.Attach(_ice);
        Box.IsCovered = true;
        Listen(GameEvents.OnStickmanJumpedIntoPortal, OnSomebodyLeft);
        Listen(GameEvents.OnStickmanPickedByUfo, OnSomebodyLeft);
    }

    private void OnSomebodyLeft()
    {
        if (!IsFrozen)
            return;

        // Asked before the row, so a box further back breaks as well: with 12 to go and 11 people
        // left, waiting would be useless.
        if (IsPointless)
            Break();
        else if (Row == 0)
            Melt();
    }

    private void Melt()
    {
        if (RemainingIceCount == 1)
            Break();
        else
            _ice.Show(--RemainingIceCount);
    }

    private void Break()
    {
        // Zeroed first, so that the box is no longer blocked when its count is updated and the
        // event is raised.
        RemainingIceCount = 0;
        _ice.Break();
        Box.IsCovered = false;
        UpdateCountText();
        Feedback.Sound(SoundType.IceBreak);
        GameEvents.OnTargetBecameAvailable.Raise();
    }
}
