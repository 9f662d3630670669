/*
 * Shows a small bubble above a tapped chest with its prizes, and hides it after two seconds. One
 * bubble serves all chests: Show replaces its content, resizes and moves it, and starts the timer
 * afresh.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// A bubble over a chest that tells for a moment what is in it.
internal sealed class ChestContent : Panel
{
    private const float Seconds = 2;
    private const float Margin = 20;
    private const float GiftWidth = 130;

    private readonly Row _gifts = new() { Gap = 10 };
    private Tween? _leaving;

    public ChestContent()
        : base(PanelStyle.Card with { Depth = 12, Radius = 52 })
    {
        (Anchor, TakesTaps, Active) = (Anchor.TopLeft, false, false);
        Add(_gifts);
    }

    public void Show(BattlePassPrizeView chest)
    {
        _gifts.Clear();
        foreach (var prize in chest.Prizes)
            _gifts.Add(new UiElement
            {
                Size = new(GiftWidth - 10, 146),
                Children =
                {
                    new Toy(RewardSpriteProvider.GetForReward(prize) ?? "gift", 100) { Anchor = Anchor.Top },
                    new Label(RewardSpriteProvider.FormatAmount(prize)) { Style = TextStyle.Dark with { Size = 42, Weight = TextWeight.Bold }, Anchor = Anchor.Bottom, Wraps = false },
                },
            });

        // Grows with the number of prizes: three make 130 * 3 + 50 = 440.
        Size = new Vector2(GiftWidth * chest.Prizes.Count + 50, 176);
        var place = chest.ScreenRect;
        // Centred on the chest but kept 20 from both screen edges. Math.Clamp throws if its upper
        // bound is below the lower, so the bubble must be at least 40 narrower than the screen.
        Offset = new Vector2(Math.Clamp(place.Centre.X - Width / 2, Margin, PlayerInput.DesignSize.X - Margin - Width), place.Y - 150);
        Active = true;
        LocalScale = new Vector3(0.6f);
        _ = Tween.Scale(this, 1, 0.25f, Ease.OutBack).WhileActive();
        // Without this, the timer of an earlier tap would hide the new content too soon.
        _leaving?.Stop();
        _leaving = Tween.Delay(Seconds, () => Active = false, this).WhileActive();
    }
}
