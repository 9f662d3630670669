using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.Screens;

/// How far it is to the next reward, which waits at the right end, if there is one:
///   var bar = new GoalBar("star", PanelStyle.Gold);
///   bar.Show(done: 12, goal: 20);
///   bar.ShowPrize(new ItemData { ItemType = ItemType.Coin, Quantity = 50 });
public sealed class GoalBar : Panel
{
    private readonly Label _text = new() { Style = TextStyle.Counter };
    private readonly FillBar _bar;
    private readonly Label _amount = new() { Style = TextStyle.Outlined(50, 0x1f1560), Offset = new(26, 54), Wraps = false };
    private readonly Toy _prize;

    public GoalBar(string picture, PanelStyle colour, bool hasPrize = true)
        : base(PanelStyle.Night with { EdgeWidth = 6, Depth = 8 })
    {
        Size = new Vector2(hasPrize ? 760 : 720, 112);
        TakesTaps = false;
        Add(_bar = new FillBar { Size = new(hasPrize ? 540 : 560, 66), Offset = new(hasPrize ? 0 : 40, 0), FillStyle = colour, Children = { _text } });
        Add(new Toy(picture, 156) { Anchor = Anchor.Left, Offset = new(-36, -8) });
        Add(_prize = new Toy("", 150) { Anchor = Anchor.Right, Offset = new(34, -8), Children = { _amount } });
        ShowPrize(null);
    }

    /// Without a reward, another picture can wait there.
    public void ShowPrize(ItemData? reward, string otherwise = "")
    {
        _prize.Sprite = RewardSpriteProvider.GetForReward(reward) ?? otherwise;
        _amount.Text = reward == null ? "" : RewardSpriteProvider.FormatAmount(reward);
        bool hasPrize = _prize.Sprite != "";
        _bar.Width = hasPrize ? 540 : 600;
        _bar.Offset = new(hasPrize ? 0 : 40, 0);
    }

    public float Fill
    {
        set => _bar.Fill = value;
    }

    /// Instead of the numbers.
    public string Text
    {
        set => _text.Text = value;
    }

    public void Show(int done, int goal) => Show((float)done, goal);

    /// Until it has risen so far; also when the player leaves meanwhile.
    public async Task Rise(int from, int to, int goal, float seconds)
    {
        await Tween.Value(from, to, seconds, done => Show(done, goal), Ease.OutQuad, this).WhileActive();
        Show(to, goal);
    }

    /// The player gets it: it rises and is gone. Then comes the next one.
    public async Task TakePrize()
    {
        var prize = new Toy(_prize.Sprite, 150) { Anchor = Anchor.Right, Offset = _prize.Offset };
        Add(prize);
        _prize.Alpha = 0;
        prize.Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(14));
        await new Sequence(prize)
            .Append(Tween.SlideY(prize, prize.Offset.Y - 120, 0.6f))
            .Join(Tween.Scale(prize, 1.4f, 0.6f))
            .Join(Tween.Fade(prize, 0, 0.6f, Ease.InQuad))
            .WhileActive();
        prize.Object.Destroy();
        _prize.Alpha = 1;
    }

    private void Show(float done, int goal)
    {
        _bar.Fill = goal > 0 ? done / goal : 1;
        Text = $"{(int)MathF.Round(done)} / {goal}";
    }
}
