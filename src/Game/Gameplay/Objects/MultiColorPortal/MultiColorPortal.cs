using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Takes people of both its colours at once, and so twice as many as other holes.
public sealed class MultiColorPortal(ColorType first, ColorType second) : Portal
{
    private const int MaxPerColor = 32;
    private const float TurnsPerSecond = 0.4f;

    /// By the tap that is just being answered.
    private readonly Dictionary<ColorType, int> _called = [];

    public override IColorProperty ColorProperty { get; } = new SeveralColors(first, second);

    public override bool ReservesTargets => true;

    public override int GetMaxSelectionCount() => IsRainbow ? base.GetMaxSelectionCount() : 2 * MaxPerColor;

    /// A group that begins below the limit may go beyond it.
    public override bool CanAcceptMore(Stickman stickman) =>
        _called.GetValueOrDefault(stickman.ColorProperty.GetColor()) < MaxPerColor;

    public override void NotifyStickmanSelected(Stickman stickman)
    {
        var color = stickman.ColorProperty.GetColor();
        _called[color] = _called.GetValueOrDefault(color) + 1;
    }

    public override void ResetSelectionState() => _called.Clear();

    protected override bool IsSuitable(Stickman stickman) => ColorProperty.IsColor(stickman.ColorProperty.GetColor());

    /// Both colours run round the rim.
    protected override void OnCreated()
    {
        base.OnCreated();
        Look.Rim.Pattern = Pattern.TwoColours;
        Look.Rim.SecondColour = Palette.Of(second);
        Look.Rim.Bands = 2;
        Look.TurnsPerSecond = TurnsPerSecond;
    }
}
