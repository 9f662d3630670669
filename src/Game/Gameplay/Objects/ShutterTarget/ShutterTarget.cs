/*
 * Keeps a box's shutter in step with the moves. IsOpen decides whether the box counts as blocked
 * and whether it shows its colour. Game events lead to OnMove or OpenForTheLast, and both change
 * it through Toggle, which moves the slats and the cover along with it.
 */
namespace Scurry.Game.Gameplay;

/// Opens and closes in turn with the moves while it stands in front. When nobody is left on the board it stays open.
public sealed class ShutterTarget(ColorType color, bool startOpen) : Target(color)
{
    private readonly ShutterTargetLook _shutter = new(startOpen);

    public bool IsOpen { get; private set; } = startOpen;

    public override bool IsCurrentlyBlocked => !IsOpen;

    /// <summary>
    /// People shut in a container count too, since they can become idle again; those already called
    /// away do not.
    /// </summary>
    private bool IsAnybodyLeft =>
        LevelState.GetStickmanCountByState(StickmanState.Idle) + LevelState.GetStickmanCountByState(StickmanState.InContainer) > 0;

    public override ColorType GetColor() => IsOpen ? base.GetColor() : ColorType.None;

    public override void OnBecameFrontRow()
    {
        base.OnBecameFrontRow();
        OpenForTheLast();
    }

    protected override void OnCreated()
    {
        Box.Attach(_shutter);
        Box.IsCovered = !IsOpen;
        Listen(GameEvents.OnPortalAcceptStickmen, OnMove);
        Listen(GameEvents.OnPeopleLeft, OpenForTheLast);
    }

    private void OnMove()
    {
        if (Row == 0 && IsAnybodyLeft)
            Toggle();
    }

    private void OpenForTheLast()
    {
        // Toggle works both ways, so without the !IsOpen check this would close an open shutter.
        if (Row == 0 && !IsOpen && !IsAnybodyLeft)
            Toggle();
    }

    private void Toggle()
    {
        IsOpen = !IsOpen;
        _shutter.MoveTo(IsOpen);
        Box.IsCovered = !IsOpen;
        if (IsOpen)
            GameEvents.OnTargetBecameAvailable.Raise();
    }
}
