using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Events;

/// A bubble over a chest that tells for a moment what is in it.
internal sealed class ChestRewardPreviewPopup : UiElement
{
    private const float Margin = 15;
    private const float Tall = 166;

    private static readonly Colour _ground = PanelStyle.Card.Bottom;

    private readonly float _seconds;
    private readonly Row _rewards = new() { Gap = 14 };
    private readonly Panel _bubble;
    private readonly Panel _tail;
    private Tween? _leaving;

    public ChestRewardPreviewPopup(float seconds)
    {
        _seconds = seconds;
        Active = false;
        Add(_tail = new Panel(PanelStyle.Card with { Top = _ground, Edge = _ground, Depth = 0, Radius = 12 }) { Size = new(66), Anchor = Anchor.TopLeft, LocalRotation = Turn.Degrees(0, 0, 45) });
        Add(_bubble = new Panel(PanelStyle.Card with { Depth = 12, Radius = 52 }) { Anchor = Anchor.TopLeft, Children = { _rewards } });
    }

    /// Its tail points at the chest. All of it stays on the screen, and to the left of the given border.
    public void Show(IReadOnlyList<ItemData> rewards, Vector2 chest, float border = 1080 - Margin)
    {
        _rewards.Clear();
        foreach (var reward in rewards)
            _rewards.Add(new RewardItem(reward, 118) { Height = 140, AmountStyle = TextStyle.Dark with { Size = 42, Weight = TextWeight.Bold } });

        float width = 48 + 132 * rewards.Count;
        _bubble.Size = new(width, Tall);
        _bubble.Offset = new(MathF.Max(Margin, MathF.Min(chest.X - width / 2, border - width)), chest.Y - Tall - 38);
        _tail.Offset = chest - new Vector2(33, 80);
        Active = rewards.Count > 0;
        _bubble.LocalScale = new Vector3(0.6f);
        _ = Tween.Scale(_bubble, 1, 0.25f, Ease.OutBack).WhileActive();
        _leaving?.Stop();
        _leaving = Tween.Delay(_seconds, () => Active = false, this);
    }

    /// Whoever comes back to the page doesn't find it there.
    protected override void OnDisabled() => Active = false;
}
