/*
 * Presents one booster and fills the player's stock of it up to Gift. Build lays the pieces out,
 * and OnShown puts in the words, picture and amount for Data.Type. Claim notes the booster as
 * presented, adds what is missing and closes the popup.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

public sealed record BoosterUnlockPopupData(BoosterType Type) : IBaseUIData;

/// Presents a booster on the level from which on it can be used, with some to try it out.
public sealed class BoosterUnlockPopup() : PopupBase<BoosterUnlockPopupData>(new(BoosterType.ExtraSlot))
{
    private const int Gift = 2;

    private readonly Picture _picture = new() { Size = new(280), Anchor = Anchor.Top, Offset = new(0, 140) };
    private readonly Label _gift = new() { Style = TextStyle.Prize, Anchor = Anchor.Top, Offset = new(180, 320) };
    private readonly Label _name = new() { Style = TextStyle.Title, Anchor = Anchor.Top, Offset = new(0, 440) };
    private readonly Label _text = new() { Width = 660, Anchor = Anchor.Top, Offset = new(0, 530) };

    private int Count => BoosterStock.Of(Data.Type).Count;

    /// Who has some already gets fewer.
    private int Missing => Gift - Count;

    protected override UiElement Build() => new PopupFrame("New booster!")
    {
        Height = 960,
        PopsInAfter = HoleCurtain.ReleaseSeconds,
        Children =
        {
            new LevelPause(),
            _picture,
            _gift,
            _name,
            _text,
            new Button("Claim", Claim) { Size = new(520, 150), Key = "Escape", Anchor = Anchor.Bottom, Offset = new(0, -60) },
        },
    };

    protected override void OnShown()
    {
        (_name.Text, _picture.Sprite, _text.Text, _) = BoosterWords.Of(Data.Type);
        // With none in stock this says x2, with one x1. From two on nothing is missing, and it
        // shows the stock itself, such as x5.
        _gift.Text = $"x{(Missing > 0 ? Missing : Count)}";
        base.OnShown();
        Feedback.Moment("reward-open");
    }

    private void Claim()
    {
        // Saved as one, so the booster can't be stored as presented without its gift.
        Rarodo.SaveTogether(() =>
        {
            BoosterRecord.Current.Presented.Add(Data.Type);
            // Missing is worked out anew from the stock; zero or less adds nothing.
            if (Missing > 0)
                BoosterStock.Of(Data.Type).Add(Missing, "booster_tutorial_claim");
        });
        Close();
    }
}
