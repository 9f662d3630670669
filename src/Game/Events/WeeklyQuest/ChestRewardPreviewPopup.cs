/*
 * Builds one reusable bubble with a turned square as its tail and shows it over a chest for a
 * short time. Show refills the bubble with one Gift per reward, sizes and places it from their
 * count and the given x, and then starts Leave, which hides it after a wait. Both share _showing,
 * the token source of the latest wait, so that a new Show ends the countdown of the one before.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Screens;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events.WeeklyQuest;

/// A bubble over a chest that tells for a moment what is in it.
internal sealed class ChestRewardPreviewPopup : UiElement
{
    private const float Seconds = 1.5f;
    private const float Margin = 15;
    private const float Top = 222;

    /// Where the time stands, which stays free.
    private const float TimeLeft = 826;
    private const float BelowTime = 294;

    private static readonly Colour _ground = PanelStyle.Card.Bottom;

    private readonly Row _rewards = new() { Gap = 14 };
    private readonly Panel _bubble;
    private readonly Panel _tail;
    private CancellationTokenSource _showing = new();

    public ChestRewardPreviewPopup()
    {
        Active = false;
        Add(_tail = new Panel(PanelStyle.Card with { Top = _ground, Edge = _ground, Depth = 0, Radius = 12 }) { Size = new(66), Anchor = Anchor.TopLeft, LocalRotation = Turn.Degrees(0, 0, 45) });
        Add(_bubble = new Panel(PanelStyle.Card with { Depth = 12, Radius = 52 }) { Anchor = Anchor.TopLeft, Children = { _rewards } });
    }

    /// Over the given place, and whole on the screen.
    public void Show(IReadOnlyList<RewardStorageData> rewards, float x)
    {
        _rewards.Clear();
        foreach (var reward in rewards)
            _rewards.Add(Gift(reward));

        // A gift is 116 wide with a gap of 14, the last gap is taken off, and 62 stays as padding:
        // three rewards give 62 + 390 - 14 = 438.
        float width = 62 + 130 * rewards.Count - 14;
        _bubble.Size = new(width, 166);
        bool isBeside = x < TimeLeft - 80;
        float top = isBeside ? Top : BelowTime;
        float right = isBeside ? TimeLeft : PlayerInput.DesignSize.X - Margin;
        // Centred on x, then pushed left to end at the right limit; the left margin wins if both
        // can't be kept. With x 700 and width 438, 481 becomes 826 - 438 = 388.
        _bubble.Offset = new(MathF.Max(Margin, MathF.Min(x - width / 2, right - width)), top);
        // Half of the tail's 66 is taken off, so it points at x even where the bubble was pushed
        // aside.
        _tail.Offset = new(x - 33, top + 124);
        Active = rewards.Count > 0;
        // Without this, the countdown of an earlier chest would hide the new bubble too soon.
        _showing.Cancel();
        _showing = CancellationTokenSource.CreateLinkedTokenSource(Lifetime);
        _bubble.LocalScale = new Vector3(0.6f);
        Tween.Scale(_bubble, 1, 0.25f, Ease.OutBack).WhileActive();
        Leave(_showing.Token).Forget();
    }

    private async Task Leave(CancellationToken token)
    {
        await Wait.Seconds(Seconds, token);
        Active = false;
    }

    private static UiElement Gift(RewardStorageData reward)
    {
        var item = reward.ToItemData();
        return new UiElement
        {
            Size = new(116, 140),
            Children =
            {
                new Toy(RewardSpriteProvider.GetForReward(item) ?? "gift", 98) { Anchor = Anchor.Top },
                new Label(RewardSpriteProvider.FormatAmount(item)) { Style = TextStyle.Dark with { Size = 42, Weight = TextWeight.Bold }, Anchor = Anchor.Bottom, Wraps = false },
            },
        };
    }
}
