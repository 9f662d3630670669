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
    private readonly Grid _prizes = new(2) { Gap = new(50), Offset = new(0, 50) };
    private readonly Label _goOn = new("Tap to continue") { Style = TextStyle.Title, Anchor = Anchor.Bottom, Offset = new(0, -280) };
    private IReadOnlyList<ItemData> _shown = [];

    public PrizeShow()
    {
        Anchor = Anchor.Stretch;
        Add(_title);
        Add(_prizes);
        Add(_goOn);
    }

    /// Each with its place, from where it can fly.
    public IReadOnlyList<(ItemData Prize, Vector2 At)> Prizes => [.. _shown.Zip(_prizes, static (prize, item) => (prize, item.ScreenRect.Centre))];

    /// Tells after how many seconds all of them are there.
    public float Show(string title, IReadOnlyList<ItemData> prizes)
    {
        _title.Title.Text = title;
        _shown = prizes;
        float size = prizes.Count switch { <= 2 => 396, <= 4 => 312, <= 6 => 276, _ => 228 };
        (_prizes.Columns, _prizes.CellSize) = (prizes.Count <= 6 ? 2 : 3, new(size));
        _prizes.Clear();
        _prizes.Add(prizes.Select(prize => new RewardItem(prize, size) { LocalScale = Vector3.Zero }));
        foreach (var (i, item) in _prizes.Index())
            Tween.Scale(item, 1, PopSeconds, Ease.OutBack).After(Pause * (i + 1));

        float settled = Pause * (prizes.Count + 2);
        _goOn.Alpha = 0;
        Tween.Fade(_goOn, 1, PopSeconds).After(settled);
        Add(Confetti(Anchor.BottomLeft));
        Add(Confetti(Anchor.BottomRight));
        return settled + PopSeconds;
    }

    private static Emitter Confetti(Anchor corner) =>
        new Emitter(ParticleStyle.HighConfetti) { Anchor = corner, EndsWhenEmpty = true }.Burst(34);
}
