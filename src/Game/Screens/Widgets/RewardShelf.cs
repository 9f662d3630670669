using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.Screens;

/// What a gift holds. The fewer things, the larger they are.
public sealed class RewardShelf : Panel
{
    private readonly Grid _rewards = new(3) { Anchor = Anchor.Stretch, Gap = new(36, 20) };

    public RewardShelf()
    {
        Size = new Vector2(740, 440);
        Add(_rewards);
    }

    /// One for each reward, in their order.
    public IEnumerable<UiElement> Items => _rewards;

    public void Show(IReadOnlyCollection<ItemData> rewards)
    {
        float size = rewards.Count switch { <= 2 => 300, 3 => 212, _ => 180 };
        (_rewards.Columns, _rewards.CellSize) = (rewards.Count == 4 ? 2 : 3, new(size));
        _rewards.Clear();
        _rewards.Add(rewards.Select(reward => new RewardItem(reward, size)));
    }
}
