using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Screens;

public sealed record InGameOverlayData(bool Enabled) : IBaseUIData;

/// The coin counter that comes down over a popup when there is something to buy, just where the level's own one is.
public sealed class InGameOverlay() : OverlayBase<InGameOverlayData>(new(Enabled: false))
{
    private const float MoveSeconds = 0.4f;
    private const float Above = -200;

    private readonly UiElement _bar = new() { Anchor = Anchor.StretchTop, Height = 180, Children = { new CurrencyView() } };

    protected override UiElement Build() => _bar;

    protected override void OnShown()
    {
        Tween.StopAll(_bar);
        _bar.Offset = new(0, PlaceOf(Data.Enabled));
        base.OnShown();
    }

    protected override void OnNews()
    {
        Tween.StopAll(_bar);
        Tween.SlideY(_bar, PlaceOf(Data.Enabled), MoveSeconds, Ease.Linear);
    }

    private static float PlaceOf(bool isEnabled) => isEnabled ? 0 : Above;
}
