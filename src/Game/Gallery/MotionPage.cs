/*
 * Shows a chest whose lid, gem and body move by three motions of one Animator. Build lays out the
 * chest, describes the motions as keys over time and starts "idle". The button's Touch flips a
 * local flag, plays "open" or "close" by name and queues "idle" after closing only, so an opened
 * chest stays open.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

/// A chest that breathes, opens and closes: motions authored as poses.
internal sealed class MotionPage : GalleryPage
{
    private readonly Label _said = new("Idle") { Style = TextStyle.Title };

    public override string Title => "Motions";

    protected override void Build()
    {
        var body = new Panel(PanelStyle.Violet with { Depth = 26, Radius = 50 }) { Size = new Vector2(460, 280), Anchor = Anchor.Bottom };
        var lid = new Panel(PanelStyle.Gold with { Depth = 20, Radius = 60 })
        {
            // The pivot lies 0.04 × 500 = 20 from the lid's left edge. Seen from the middle of the
            // chest, the offset of -230 also leads to 250 - 230 = 20, so the lid lines up with the
            // chest and turns about its left end.
            Size = new Vector2(500, 150),
            Anchor = Anchor.Top,
            Pivot = new Vector2(0.04f, 0.9f),
            Offset = new Vector2(-230, 135),
        };
        var gem = new Picture("gem") { Size = new Vector2(220), Offset = new Vector2(0, 30) };
        var chest = new UiElement { Size = new Vector2(500, 420), Children = { gem, body, lid } };
        // Keys are pairs of time and value. "close" begins at -300 for the gem and -64 for the
        // lid, just where "open" ends; change one without the other and the chest jumps.
        var animator = new Animator(
            new Motion("idle", 1.6f, loops: true)
                .Squash(chest, (0, 1), (0.8f, 1.03f), (1.6f, 1))
                .Turn(lid, (0, 0))
                .MoveY(gem, (0, 0)),
            new Motion("open", 1.1f)
                .Squash(chest, (0, 1), (0.2f, 1.12f), (0.4f, 0.94f), (0.6f, 1))
                .Turn(lid, (0.2f, 0), (0.45f, -74), (0.6f, -64))
                .MoveY(gem, (0.3f, 0), (0.8f, -330), (1.1f, -300))
                .Raise(0.4f, "sparkle"),
            new Motion("close", 0.6f)
                .MoveY(gem, (0, -300), (0.35f, 0))
                .Turn(lid, (0.2f, -64), (0.5f, 0))
                .Squash(chest, (0.45f, 1), (0.52f, 1.06f), (0.6f, 1)));
        animator.On("touch", to: "close", from: "open").On("touch", to: "open");
        // Answers whatever event the motions raise, here only "sparkle" at 0.4 seconds of "open".
        animator.Happened += _ => Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true, Offset = new Vector2(0, -160) }.Burst(24));
        chest.Add(animator);

        bool isOpen = false;
        void Touch()
        {
            isOpen = !isOpen;
            animator.Play(isOpen ? "open" : "close").Forget();
            if (!isOpen)
                animator.Queue("idle");

            _said.Text = isOpen ? "Open" : "Idle";
        }

        Add(new Column
        {
            Anchor = Anchor.Stretch,
            Gap = 90,
            Children =
            {
                _said,
                new UiElement { Size = new Vector2(600, 760), Children = { chest } },
                new Button("Open or close", Touch) { Size = new Vector2(620, 150) },
            },
        });
        animator.Play("idle").Forget();
    }
}
