using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// How far it is to the next reward, which waits at the right end:
///   new GoalBar("star", PanelStyle.Gold) { Prize = "ufo" }
public sealed class GoalBar : Panel
{
    private readonly Label _text = new() { Style = TextStyle.Counter };
    private readonly FillBar _bar;
    private readonly Toy _prize = new("", 150) { Anchor = Anchor.Right, Offset = new(34, -8) };

    public GoalBar(string picture, PanelStyle colour)
        : base(PanelStyle.Night with { EdgeWidth = 6, Depth = 8 })
    {
        Size = new Vector2(760, 112);
        TakesTaps = false;
        Add(_bar = new FillBar { Size = new(540, 66), FillStyle = colour, Children = { _text } });
        Add(new Toy(picture, 156) { Anchor = Anchor.Left, Offset = new(-36, -8) });
        Add(_prize);
    }

    public string Prize
    {
        set => _prize.Sprite = value;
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

    private void Show(float done, int goal)
    {
        _bar.Fill = goal > 0 ? done / goal : 1;
        Text = $"{(int)MathF.Round(done)} / {goal}";
    }
}
