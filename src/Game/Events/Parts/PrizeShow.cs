using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Events;

/// Prizes that the player has got, large and with nothing else around them. They pop up one after the other.
public sealed class PrizeShow : UiElement
{
    private const float PopSeconds = 0.35f;
    private const float Pause = 0.12f;

    private readonly Ribbon _title = new("") { Anchor = Anchor.Top, Offset = new(0, 320), Size = new(900, 170) };
    private readonly UiElement _prizes = new();
    private readonly Label _goOn = new("Tap to continue") { Style = TextStyle.Title, Anchor = Anchor.Bottom, Offset = new(0, -280) };

    public PrizeShow()
    {
        Anchor = Anchor.Stretch;
        Add(_title);
        Add(_prizes);
        Add(_goOn);
    }

    /// Each with its place, from where it can fly.
    public IReadOnlyList<(ItemData Prize, Vector2 At)> Prizes => [.. _shown.Select(static entry => (entry.Prize, entry.Toy.ScreenRect.Centre))];

    private readonly List<(ItemData Prize, UiElement Toy)> _shown = [];

    /// Tells after how many seconds all of them are there.
    public float Show(string title, IReadOnlyList<ItemData> prizes)
    {
        _title.Title.Text = title;
        _prizes.Clear();
        _shown.Clear();
        float size = prizes.Count switch { <= 2 => 330, <= 4 => 260, <= 6 => 230, _ => 190 };
        int columns = prizes.Count <= 6 ? 2 : 3;
        var cell = new Vector2(size, size * 1.2f);
        var gap = new Vector2(columns == 2 ? 110 : 70, 50);
        for (int i = 0; i < prizes.Count; i++)
        {
            int row = i / columns, inRow = Math.Min(columns, prizes.Count - row * columns), rows = (prizes.Count + columns - 1) / columns;
            var toy = Build(prizes[i], size);
            toy.Offset = new((i % columns - (inRow - 1) / 2f) * (cell.X + gap.X), 50 + (row - (rows - 1) / 2f) * (cell.Y + gap.Y));
            toy.LocalScale = Vector3.Zero;
            Tween.Scale(toy, 1, PopSeconds, Ease.OutBack).After(Pause * (i + 1));
            _prizes.Add(toy);
            _shown.Add((prizes[i], toy));
        }

        float settled = Pause * (prizes.Count + 2);
        _goOn.Alpha = 0;
        Tween.Fade(_goOn, 1, PopSeconds).After(settled);
        Add(Confetti(Anchor.BottomLeft));
        Add(Confetti(Anchor.BottomRight));
        return settled + PopSeconds;
    }

    private static Emitter Confetti(Anchor corner) =>
        new Emitter(ParticleStyle.HighConfetti) { Anchor = corner, EndsWhenEmpty = true }.Burst(34);

    private static UiElement Build(ItemData prize, float size) => new()
    {
        Size = new(size, size * 1.2f),
        TakesTaps = false,
        Children =
        {
            new Toy(RewardSpriteProvider.GetForReward(prize) ?? "gift", size) { Anchor = Anchor.Top },
            new Label(RewardSpriteProvider.FormatAmount(prize)) { Style = TextStyle.Outlined(size * 0.36f, 0x3a2098), Anchor = Anchor.Bottom, Wraps = false },
        },
    };
}
