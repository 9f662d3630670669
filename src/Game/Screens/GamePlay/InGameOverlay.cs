using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Screens;

public sealed record InGameOverlayData(bool Enabled) : IBaseUIData;

/// The coin counter that comes down over a popup when there is something to buy, just where the level's own one is.
public sealed class InGameOverlay : OverlayBase
{
    private const float MoveSeconds = 0.4f;
    private const float Above = -200;

    private readonly UiElement _bar = new() { Anchor = Anchor.StretchTop, Height = 180, Children = { new CurrencyView() } };
    private InGameOverlayData _data = new(Enabled: false);

    public override void Show(IBaseUIData? data)
    {
        _data = data as InGameOverlayData ?? new InGameOverlayData(Enabled: false);
        base.Show(data);
    }

    public override void SetData(IBaseUIData? data)
    {
        if (data is not InGameOverlayData overlay)
            return;

        _data = overlay;
        Tween.StopAll(_bar);
        Tween.SlideY(_bar, PlaceOf(overlay.Enabled), MoveSeconds, Ease.Linear);
    }

    protected override UiElement Build() => _bar;

    protected override void OnShown()
    {
        Tween.StopAll(_bar);
        _bar.Offset = new(0, PlaceOf(_data.Enabled));
        base.OnShown();
    }

    private static float PlaceOf(bool isEnabled) => isEnabled ? 0 : Above;
}
