using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

public sealed record BoosterUnlockPopupData(BoosterType Type) : IBaseUIData;

/// Presents a booster on the level from which on it can be used.
public sealed class BoosterUnlockPopup() : PopupBase<BoosterUnlockPopupData>(new(BoosterType.ExtraSlot))
{
    private readonly Picture _picture = new() { Size = new(320, 320), Anchor = Anchor.Top, Offset = new(0, 150) };
    private readonly Label _text = new() { Width = 640, Anchor = Anchor.Top, Offset = new(0, 500) };

    protected override UiElement Build() => new PopupFrame("New booster!")
    {
        Height = 980,
        Children =
        {
            _picture,
            _text,
            new Button("Great!", Close) { Key = "Escape", Anchor = Anchor.Bottom, Offset = new(0, -60) },
        },
    };

    protected override void OnShown()
    {
        (_picture.Sprite, _text.Text) = (BoosterWords.Of(Data.Type).Picture, BoosterWords.Of(Data.Type).Help);
        base.OnShown();
    }
}
