using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.Screens;

/// One reward in a list: its picture, and beside it how much of it. Those of one size stand exactly below each other.
public sealed class RewardLine : UiElement
{
    public RewardLine(ItemData reward, float size, TextStyle amount)
    {
        Size = new(size * 2.4f, size);
        Add(new Toy(RewardSpriteProvider.GetForReward(reward) ?? "", size) { Anchor = Anchor.Left });
        Add(new Label(RewardSpriteProvider.FormatAmount(reward)) { Style = amount, Offset = new(size * 0.54f, 0), Wraps = false });
    }

    protected override Anchor DefaultAnchor => Anchor.Centre;
}
