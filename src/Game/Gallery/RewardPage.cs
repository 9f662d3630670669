/*
 * Sends coins, tokens, a booster and words flying from four buttons, with two counters in the
 * upper corners as goals. Each flight gets a Landed action where something is to be counted, and
 * that action calls Earn on the Purse. The counters thus change on landing and not on the tap.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Gallery;

/// Rewards that fly to their counters.
internal sealed class RewardPage : GalleryPage
{
    /// <summary>
    /// A common base: the buttons copy it using "with" and change the copy, so this shared one
    /// stays as it is.
    /// </summary>
    private static readonly FlightStyle _token = new()
    {
        Duration = 0.75f,
        Ease = Ease.InQuad,
        SpreadRadius = 0,
        PunchSpawn = true,
        LandRotationZ = 4,
        FadeTextNearEnd = true,
        PlayFinishParticle = true,
    };

    public override string Title => "Rewards";

    protected override void Build()
    {
        var coins = new Purse("coin", ItemSpriteType.Currency) { Anchor = Anchor.TopLeft };
        var tokens = new Purse("star", ItemSpriteType.RainbowOrbProgress) { Anchor = Anchor.TopRight };
        Add(coins);
        Add(tokens);
        // The coins name only an item type as their goal, whereas the event tokens are handed the
        // icon itself. The token texts go from +3 by doubling to +6 and then +12, and Earn(12)
        // must agree with the last of them.
        Add(new Column
        {
            Anchor = Anchor.Bottom,
            Gap = 40,
            Children =
            {
                Line("Coins", ButtonStyle.Gold, () => ParticleService.PlayFloating(ItemSpriteType.Currency, ScreenRect.Centre, FlightStyle.Coins with
                {
                    PlayFinishParticle = true,
                    Landed = () => coins.Earn(5),
                })),
                Line("Event tokens", ButtonStyle.Violet, () => ParticleService.PlayFloating("star", ScreenRect.Centre, tokens.Icon, _token with
                {
                    ScaleMultiplier = 6, LandScale = 3.5f, CurveHeight = 150, AmountText = "+3",
                    DQHit = ("x2", "+6"), X2FinalAmountText = "+12", Landed = () => tokens.Earn(12),
                })),
                Line("No counter", ButtonStyle.Sky, () => ParticleService.PlayFloating(ItemSpriteType.UfoBooster, ScreenRect.Centre, _token with { ScaleMultiplier = 3 })),
                Line("Words", ButtonStyle.Pink, () => FloatingTextService.Show("Unlock at Lvl. 20", tokens)),
            },
        });
    }

    private static Button Line(string text, ButtonStyle style, Func<Task> play) =>
        new(text, () => play().Forget()) { Size = new Vector2(620, 130), Style = style };

    /// Counts what arrives.
    private sealed class Purse : Counter
    {
        private int _count;

        public Purse(string sprite, ItemSpriteType type)
            : base(sprite)
        {
            (Text, Offset) = ("0", new Vector2(0, 40));
            // Marks the icon as the goal for flights that name this item type.
            Icon.Object.Add(new FloatingTarget(type));
        }

        public void Earn(int more)
        {
            _count += more;
            Text = $"{_count:N0}";
            // Finishes a punch still under way before the next one, so that quick arrivals don't
            // start from a swollen icon and leave it at the wrong size.
            Tween.StopAll(Icon.Object, complete: true);
            Tween.PunchScale(Icon, 0.2f, 0.2f, swings: 1);
        }
    }
}
