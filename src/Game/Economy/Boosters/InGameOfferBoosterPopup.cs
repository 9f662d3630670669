using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

public sealed record InGameOfferBoosterPopupData(BoosterType Type) : IBaseUIData;

/// Opens when the player wants a booster and has none left.
public sealed class InGameOfferBoosterPopup : PopupBase
{
    private readonly Picture _picture = new() { Size = new(320, 320), Anchor = Anchor.Top, Offset = new(0, 150) };
    private readonly Label _text = new() { Width = 640, Anchor = Anchor.Top, Offset = new(0, 500) };

    public override void Show(IBaseUIData? data)
    {
        if (data is InGameOfferBoosterPopupData { Type: var type })
            (_picture.Sprite, _text.Text) = (BoosterWords.Of(type).Picture, BoosterWords.Of(type).Help);

        base.Show(data);
    }

    protected override UiElement Build() => new UiElement
    {
        new Shade(),
        new PopupFrame("None left", Close) { _picture, _text },
    };

    private static void Close() => ServiceLocator.UIManager.Hide(UITypes.InGameOfferBoosterPopup);
}
