using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

public sealed record BoosterUnlockPopupData(BoosterType Type) : IBaseUIData;

/// Presents a booster on the level from which on it can be used.
public sealed class BoosterUnlockPopup : PopupBase
{
    private readonly Picture _picture = new() { Size = new(320, 320), Anchor = Anchor.Top, Offset = new(0, 150) };
    private readonly Label _text = new() { Width = 640, Anchor = Anchor.Top, Offset = new(0, 500) };

    public override void Show(IBaseUIData? data)
    {
        if (data is BoosterUnlockPopupData { Type: var type })
            (_picture.Sprite, _text.Text) = (BoosterWords.Of(type).Picture, BoosterWords.Of(type).Help);

        base.Show(data);
    }

    protected override UiElement Build() => new UiElement
    {
        new Shade(),
        new PopupFrame("New booster!")
        {
            Height = 980,
            Children =
            {
                _picture,
                _text,
                new Button("Great!", static () => ServiceLocator.UIManager.Hide(UITypes.BoosterUnlockPopup)) { Anchor = Anchor.Bottom, Offset = new(0, -60) },
            },
        },
    };
}
