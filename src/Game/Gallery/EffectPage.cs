/*
 * Sets off particle effects at the tap of a button. Each tap adds new emitters to the page, so
 * that several can run at once. The coins fly to the counter's picture, and each arrival goes
 * through Earn, which raises _coins, rewrites the label and makes the picture jump.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

internal sealed class EffectPage : GalleryPage
{
    /// <summary>
    /// Kept as a field because it is both the picture in the counter and the goal of every stream.
    /// </summary>
    private readonly Picture _coin = new("coin") { Size = new Vector2(120), Anchor = Anchor.Left, Offset = new Vector2(-40, 0) };
    private readonly Label _amount = new("0") { Style = TextStyle.Counter, Anchor = Anchor.Stretch, Insets = new Insets(70, 0, 12, 0) };
    private int _coins;

    public override string Title => "Effects";

    protected override void Build()
    {
        Add(new Panel(PanelStyle.Night) { Size = new Vector2(300, 88), Anchor = Anchor.TopLeft, Offset = new Vector2(60, 40), Children = { _amount, _coin } });
        Add(new Column
        {
            Anchor = Anchor.Stretch,
            Gap = 60,
            Children =
            {
                new Button("Stream of coins", Pour) { Size = new Vector2(620, 150), Style = ButtonStyle.Violet },
                new Button("Confetti", Confetti) { Size = new Vector2(620, 150), Style = ButtonStyle.Pink },
                new Button("Sparkles", Sparkle) { Size = new Vector2(620, 150), Style = ButtonStyle.Sky },
            },
        });
    }

    private void Pour()
    {
        var stream = new Emitter(ParticleStyle.Pour("coin")) { Attractor = _coin, EndsWhenEmpty = true };
        // Listens before the burst, so no arrival goes uncounted. The 24 coins bring one each, 24
        // in all.
        stream.Arrived += () => Earn(1);
        Add(stream);
        stream.Burst(24);
    }

    private void Confetti()
    {
        // EndsWhenEmpty matters because each tap adds two more emitters, which would otherwise
        // pile up on the page.
        Add(new Emitter(ParticleStyle.Confetti) { Anchor = Anchor.BottomLeft, EndsWhenEmpty = true }.Burst(70));
        Add(new Emitter(ParticleStyle.Confetti) { Anchor = Anchor.BottomRight, EndsWhenEmpty = true }.Burst(70));
    }

    private void Sparkle() => Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(30));

    private void Earn(int coins)
    {
        _coins += coins;
        _amount.Text = $"{_coins:N0}";
        // Coins arrive in quick succession. Finishing the last punch first brings the picture back
        // to its proper size, so that the punches don't build on each other.
        Tween.StopAll(_coin, complete: true);
        Tween.PunchScale(_coin, 0.2f, 0.2f, swings: 1);
    }
}
