/*
 * Builds the page that introduces the Rainbow Orb: a title, a card with three pictured steps and a
 * button, in front of a stage where the orb grows. Build makes the elements and lists those to
 * animate in _sequentialItems, and OnShown then hides them and scales them in one after another.
 * So Build has to run before OnShown. The start of the tutorial is reported on showing, its end
 * only from Leave.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.RainbowOrb;

/// The orb is awake: it shines in the night, and three pictures tell what it does.
public sealed class RainbowOrbStarterPopup : OverlayBase
{
    private const float FirstItemAfter = 0.25f;
    private const float ItemScaleDuration = 0.25f;
    private const float ItemStepDelay = 0.08f;

    private readonly Row _steps = new()
    {
        Anchor = Anchor.Top,
        Offset = new(0, 56),
        Gap = 20,
        Children =
        {
            Step("Fill boxes", new Toy("kind-target", 190)),
            Arrow(),
            Step("It charges", new Picture("rainbow-orb") { Size = new(180), IsStencil = true, Colour = 0x2a1580 }, new Picture("rainbow-orb") { Size = new(180), Fill = 0.62f, FillWay = FillWay.BottomToTop }),
            Arrow(),
            Step("Tap to\nclear a slot", new Toy("rainbow-orb", 170) { Offset = new(-10, -14) }, new Toy("hand-point-up", 110) { Offset = new(46, 58), LocalRotation = Turn.Degrees(0, 0, -18) }),
        },
    };

    private readonly Row _end = new()
    {
        Anchor = Anchor.Bottom,
        Offset = new(0, -30),
        Gap = 10,
        Children = { new Toy("heart-broken", 76), new Label("It stays until you lose a level.") { Style = TextStyle.Body with { Size = 42 } } },
    };

    /// <summary>
    /// Filled by Build in the order of appearance. While it is empty, the intro has nothing to
    /// scale.
    /// </summary>
    private UiElement[] _sequentialItems = [];
    private Sequence? _introSequence;

    protected override UiElement Build()
    {
        var title = new Ribbon("Rainbow Orb!") { Anchor = Anchor.Top, Offset = new(0, 110), Size = new(900, 170) };
        var card = new Panel(PanelStyle.Frame) { Size = new(960, 560), Anchor = Anchor.Bottom, Offset = new(0, -330), Children = { _steps, _end } };
        var button = new Button("Great!", Leave) { Key = "Escape", Size = new(520, 170), Anchor = Anchor.Bottom, Offset = new(0, -90) };
        // The spread lists each step and arrow by itself, so they pop up singly after the card
        // that holds them: nine items in all.
        _sequentialItems = [title, card, .. _steps, _end, button];
        return new()
        {
            new UiElement { TakesTaps = true },
            Sparkles(170, Anchor.TopLeft, 90, 380),
            Sparkles(120, Anchor.TopRight, -110, 760),
            Sparkles(96, Anchor.TopRight, -170, 360),
            title,
            card,
            button,
        };
    }

    protected override void OnShown()
    {
        new PageWorld(this, BuildStage()).Open();
        base.OnShown();
        // A sequence left from an earlier showing would scale the same items as the new one.
        _introSequence?.Stop();
        _introSequence = new Sequence(this).Wait(FirstItemAfter);
        foreach (var item in _sequentialItems)
        {
            // Set for each item at once, not at its turn, or the later ones would stand there at
            // full size until the sequence reached them.
            item.LocalScale = Vector3.Zero;
            // An item takes 0.25 + 0.08 = 0.33 seconds, so the ninth, the button, starts at 0.25 +
            // 8 × 0.33 = 2.89 seconds.
            _introSequence.Append(Tween.Scale(item, 1, ItemScaleDuration, Ease.OutBack)).Wait(ItemStepDelay);
        }

        _introSequence.Unscaled();
        Feedback.Moment("big-win-jingle");
        RainbowOrbTavrinEvents.TutorialStarted();
    }

    protected override void OnHidden()
    {
        _introSequence?.Stop();
        base.OnHidden();
    }

    private static Stage BuildStage()
    {
        var stage = new Stage(pixelsPerUnit: 190, far: 0x231566, near: 0x5b2fc0);
        stage.PutGlow(540, 640, new Colour(0.8f, 0.7f, 1, 0.26f));
        var orb = stage.Put(new OrbModel(), stage.At(540, 600, 1));
        orb.LocalRotation = OrbModel.Facing;
        orb.LocalScale = Vector3.Zero;
        // Runs apart from _introSequence, so stopping that one leaves the orb growing.
        Tween.Scale(orb, 1.42f, 0.6f, Ease.OutBack);
        return stage;
    }

    private static Toy Sparkles(float size, Anchor corner, float x, float y)
    {
        var sparkles = new Toy("sparkles", size) { Anchor = corner, Offset = new(x, y) };
        // The time depends on the size, about 1.47 seconds for 170 and 1.3 for 120, so that the
        // sparkles don't pulse in step.
        Tween.Scale(sparkles, 0.7f, 0.9f + size / 300, Ease.InOutSine).Forever(yoyo: true);
        return sparkles;
    }

    private static UiElement Step(string text, params UiElement[] picture) => new()
    {
        Size = new(262, 380),
        Children =
        {
            new Panel { Anchor = Anchor.Top, Size = new(256, 250), Children = { picture } },
            new Label(text) { Style = TextStyle.Body with { Size = 42, Weight = TextWeight.Bold }, Anchor = Anchor.Top, Offset = new(0, 266), Width = 290 },
        },
    };

    private static UiElement Arrow() => new()
    {
        Size = new(16, 380),
        Children = { new Label("→") { Style = TextStyle.Outlined(60, 0x3a2098) with { Colour = 0xffe14a }, Anchor = Anchor.Top, Offset = new(0, 90) } },
    };

    private void Leave()
    {
        RainbowOrbTavrinEvents.TutorialEnded();
        Close();
    }
}
