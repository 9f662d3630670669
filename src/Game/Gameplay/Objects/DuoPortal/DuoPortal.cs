/*
 * Keeps the colour that is taken now in _color and swaps it in ChangeColor, which also refills the
 * move count and tells the look. A swap comes from the count running out, from the present colour
 * being used up, or from MakeWay. Simulation goes another way: it alters what IsSuitable answers
 * and leaves colour, count and look alone.
 */
namespace Scurry.Game.Gameplay;

/// Takes one of its two colours at a time. They change places after some moves, wherever on the board those are made,
/// or as soon as nobody of the present colour is left.
public sealed class DuoPortal(ColorType primary, ColorType secondary, int moveCount) : Portal, IBlocker
{
    private readonly SingleColor _color = new(primary);
    private ColorType? _simulated;
    private int _movesLeft;
    private DuoPortalLook _look = null!;

    public override IColorProperty ColorProperty => _color;

    public int Priority => 10;

    public bool IsInTheWay => !LevelState.HasReachableSuitableStickmen(this);

    private ColorType OtherColor => _color.Color == primary ? secondary : primary;

    /// <summary>
    /// Until RevertSimulation is called, IsSuitable answers for the other colour.
    /// </summary>
    public void Simulate() => _simulated = OtherColor;

    public void RevertSimulation() => _simulated = null;

    public void MakeWay() => ChangeColor();

    protected override bool IsSuitable(Stickman stickman) => stickman.ColorProperty.IsColor(_simulated ?? _color.Color);

    protected override void OnCreated()
    {
        base.OnCreated();
        _movesLeft = moveCount;
        _look = new DuoPortalLook(Look, GridSize.X, OtherColor) { Moves = _movesLeft };
        Listen(GameEvents.OnPortalAcceptStickmen, CountMove);
        Listen(GameEvents.OnStickmanJumpedIntoPortal, ChangeIfColorIsUsedUp);
        Listen(GameEvents.OnBoardPickupCompleted, ChangeIfColorIsUsedUp);
        Listen(GameEvents.OnUfoDropStarted, OnUfoDropStarted);
    }

    /// <summary>
    /// With nobody of either colour to come this is false, so a hole that is done does not keep
    /// swapping.
    /// </summary>
    private bool IsOnlyColorLeft(ColorType color, ColorType other) => CountToCome(other) == 0 && CountToCome(color) > 0;

    /// <summary>
    /// With a moveCount of 3 the dial goes to 2, then 1, and the third move swaps the colours. If
    /// that would leave people of the present colour without their hole for nobody's sake, the
    /// count starts again instead.
    /// </summary>
    private void CountMove()
    {
        if (--_movesLeft > 0)
            _look.Moves = _movesLeft;
        else if (IsOnlyColorLeft(_color.Color, OtherColor))
            _look.Moves = _movesLeft = moveCount;
        else
            ChangeColor();
    }

    private void OnUfoDropStarted(IReadOnlyCollection<Stickman> stickmen)
    {
        if (stickmen.Any(stickman => stickman.ColorProperty.IsColor(primary) || stickman.ColorProperty.IsColor(secondary)))
            ChangeIfColorIsUsedUp();
    }

    private void ChangeIfColorIsUsedUp()
    {
        if (IsOnlyColorLeft(OtherColor, _color.Color))
            ChangeColor();
    }

    private void ChangeColor()
    {
        // This must come first: OtherColor is worked out from it, so the look then gets the old
        // colour as the next one.
        _color.Color = OtherColor;
        _movesLeft = moveCount;
        _look.ChangeTo(_color.Color, OtherColor, _movesLeft);
    }
}
