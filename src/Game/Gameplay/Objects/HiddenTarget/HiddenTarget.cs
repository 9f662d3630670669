/*
 * Reports no colour and counts as blocked while _doors is set, which happens only for boxes that
 * start behind row 0.
 */
namespace Scurry.Game.Gameplay;

/// Keeps its colour to itself until it comes to the front.
public sealed class HiddenTarget(ColorType color) : Target(color)
{
    private HiddenTargetLook? _doors;

    public bool IsHidden => _doors != null;

    public override bool IsCurrentlyBlocked => IsHidden;

    public override ColorType GetColor() => IsHidden ? ColorType.None : base.GetColor();

    public override void Initialize(int column, int row, int capacity)
    {
        if (row > 0)
            Box.Attach(_doors = new HiddenTargetLook(Box));

        base.Initialize(column, row, capacity);
    }

    public override void OnBecameFrontRow()
    {
        if (_doors is not { } doors)
            return;

        // Cleared before GetColor is asked, which would otherwise still answer None and colour the
        // box wrongly.
        _doors = null;
        doors.Reveal(GetColor());
        UpdateCountText();
        GameEvents.OnHiddenTargetRevealed.Raise(this);
    }
}
