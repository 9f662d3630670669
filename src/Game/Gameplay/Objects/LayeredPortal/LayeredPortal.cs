namespace Scurry.Game.Gameplay;

/// A small hole stands in a larger one, which takes its own people only when the small one's number is used up.
public sealed class LayeredPortal(ColorType inner, ColorType outer, int innerCount) : CountedPortal(inner, innerCount)
{
    private readonly LayeredPortalLook _inner = new(inner);

    protected override bool IsSuitable(Stickman stickman) =>
        IsCountedPortalActive ? base.IsSuitable(stickman) : stickman.ColorProperty.IsColor(outer);

    protected override void OnCreated()
    {
        base.OnCreated();
        Look.Attach(_inner);
        Look.Paint(outer);
        _inner.LocalScale = new(GridSize.X / 2f);
    }

    protected override void ShowCount(int count) => _inner.Count = count;

    protected override void OnUsedUp() => _inner.Close();
}
