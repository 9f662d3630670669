/*
 * Plays a small looping scene for each way of losing a level. All acts are built once, inactive,
 * and Show activates the one that fits the reason, which makes its animator start. The builder
 * methods pair each act's figures with a Motion of timed keys, whose first and last poses match so
 * that the loop has no jump.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Little people act out how the level was lost, over and over.
internal sealed class LossScene : Panel
{
    /// <summary>
    /// Yellow is left out, as it is the colour of the one who finds no place.
    /// </summary>
    private static readonly ColorType[] _waiting = [ColorType.Pink, ColorType.LightBlue, ColorType.Green, ColorType.Red];

    private readonly Dictionary<AdjudicationResultType, Act> _acts = new()
    {
        [AdjudicationResultType.OutOfSpaceFail] = FullSlots(),
        [AdjudicationResultType.NoPossibleMoveFail] = ShutIn(),
        [AdjudicationResultType.BombExpiredFail] = BlownAway("bomb"),
        [AdjudicationResultType.DynamiteExpiredFail] = BlownAway("dynamite"),
        [AdjudicationResultType.TimerExpiredFail] = TooLate(),
    };

    public LossScene()
    {
        Size = new Vector2(700, 350);
        Clips = true;
        Add(_acts.Values);
    }

    public void Show(AdjudicationResultType reason)
    {
        // A reason without an entry in _acts leaves the scene empty. A new result type therefore
        // needs an act of its own.
        foreach (var (shown, act) in _acts)
            act.Active = shown == reason;
    }

    private static Toy Person(ColorType colour, float size, string pose = "person-idle") => new(pose, size) { Colour = Palette.Of(colour) };

    /// Everybody has a place but one, who runs along them and finds none.
    private static Act FullSlots()
    {
        var late = Person(ColorType.Yellow, 160, "person-jump");
        late.Offset = new(0, 84);
        // One round takes 4 seconds: a run of 1.6 with four hops of 0.4, a puzzled wobble of 0.4,
        // and the same back. Changing the run's length means changing the hops and turns too.
        return new Act(new Motion("act", 4, loops: true)
            .MoveX(late, (0, -250), (1.6f, 250), (2, 250), (3.6f, -250), (4, -250))
            .MoveY(late, (0, 0), (0.2f, -26), (0.4f, 0), (0.6f, -26), (0.8f, 0), (1, -26), (1.2f, 0), (1.4f, -26), (1.6f, 0), (2, 0), (2.2f, -26), (2.4f, 0), (2.6f, -26), (2.8f, 0), (3, -26), (3.2f, 0), (3.4f, -26), (3.6f, 0))
            .Turn(late, (1.6f, 0), (1.7f, -9), (1.8f, 9), (1.9f, -9), (2, 0), (3.6f, 0), (3.7f, 9), (3.8f, -9), (3.9f, 9), (4, 0)))
        {
            // Four slots of 138 and three gaps of 16 make 600, which fits the scene's width of
            // 700.
            new Row
            {
                Gap = 16,
                Anchor = Anchor.Top,
                Offset = new(0, 14),
                Children = { _waiting.Select(static colour => new Panel(PanelStyle.Violet with { Depth = 6, Gloss = false, Radius = 30 }) { Size = new(138, 122), Children = { Person(colour, 104) } }) },
            },
            late,
        };
    }

    private static Act ShutIn()
    {
        var person = Person(ColorType.Yellow, 210, "person-jump");
        Toy left = new("kind-box", 170) { Offset = new(-210, 40) }, right = new("kind-box", 170) { Offset = new(210, 40) };
        // Each box gives way by 10 just as the person bumps into it, around 0.4 on the right and
        // 1.6 on the left. The left bump is the right one 1.2 seconds later, half a round, so the
        // two must be moved together.
        return new Act(new Motion("act", 2.4f, loops: true)
            .MoveX(person, (0, 0), (0.4f, 66), (0.6f, 40), (1.2f, 0), (1.6f, -66), (1.8f, -40), (2.4f, 0))
            .Turn(person, (0, 0), (0.4f, 12), (0.6f, 0), (1.2f, 0), (1.6f, -12), (1.8f, 0))
            .MoveX(right, (0.36f, 0), (0.46f, 10), (0.6f, 0))
            .MoveX(left, (1.56f, 0), (1.66f, -10), (1.8f, 0)))
        {
            left, right, person,
        };
    }

    private static Act BlownAway(string picture)
    {
        var person = Person(ColorType.Yellow, 180, "person-jump");
        person.Offset = new(130, 40);
        var charge = new Toy(picture, 190) { Offset = new(-90, 40) };
        var blast = new Toy("collision", 330) { Offset = new(-90, 20) };
        // The charge swells more each time, 1.12, 1.18, 1.3, and is gone at 1.2, hidden by the
        // blast that began at 1.1. The person is thrown from 130 by 360 to 490, beyond the scene's
        // edge at 350, where clipping hides them until they come back. The turn ends at 360
        // degrees, which looks like 0 when the loop restarts.
        return new Act(new Motion("act", 3.4f, loops: true)
            .Scale(charge, (0, 1), (0.3f, 1.12f), (0.6f, 1), (0.8f, 1.18f), (1, 1), (1.15f, 1.3f), (1.2f, 0), (3, 0), (3.3f, 1))
            .Scale(blast, (1.1f, 0), (1.3f, 1.1f), (1.6f, 1), (2, 0))
            .MoveX(person, (1.15f, 0), (1.8f, 360), (2.7f, 360), (3.3f, 0))
            .MoveY(person, (1.15f, 0), (1.5f, -130), (1.8f, -90), (2.7f, 0))
            .Turn(person, (1.15f, 0), (1.8f, 320), (2.7f, 360)))
        {
            charge, blast, person,
        };
    }

    private static Act TooLate()
    {
        var person = Person(ColorType.Yellow, 180);
        person.Offset = new(-278, 20);
        // The lean ends at -6, where it began, so the swaying goes on smoothly.
        return new Act(new Motion("act", 1.6f, loops: true).Turn(person, (0, -6), (0.8f, 6), (1.6f, -6)))
        {
            person,
            new RunOutClock { Offset = new(96, 0) },
        };
    }

    /// Begins anew whenever it is shown.
    private sealed class Act : UiElement
    {
        public Act(Motion motion)
        {
            // Must start inactive: the animation is started by OnEnabled, when Show switches the
            // act on.
            Active = false;
            // Unscaled, so the scene keeps moving while game time is stopped.
            Add(new Animator(motion) { IsUnscaled = true });
        }

        /// <summary>
        /// The name has to match the one each Motion above is given. The loop has no end to wait
        /// for, so the task is let go.
        /// </summary>
        protected override void OnEnabled() => Get<Animator>()!.Play("act").Forget();
    }
}
