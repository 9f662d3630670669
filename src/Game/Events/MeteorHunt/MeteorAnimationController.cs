/*
 * Plays the effects that lie over the hunt's board: matched pictures that merge into one, and the
 * laser's beam. PlayMatchSequence moves copies, while the board hides its own pictures through
 * TakeOut. It goes in three stages: the copies fly together, the merged picture shows with glow
 * and amount, and then it leaves. What is put up becomes a child of this element, so Clear can
 * remove it between the stages and when the element is disabled.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// Three of a kind fly together and become one, which goes to the bar. A gift rises to the player instead.
public sealed class MeteorAnimationController : UiElement
{
    private const float PulseSeconds = 0.15f;
    private const float FlySeconds = 0.5f;
    private const float Stagger = 0.05f;
    private const float ShowSeconds = 0.45f;
    private const float LeaveSeconds = 0.4f;

    private static readonly Colour _light = new(0.75f, 0.97f, 1);

    /// <summary>
    /// There must be at least one match, as the first one's picture stands for the merged one. A
    /// null goal means a gift.
    /// </summary>
    public async Task PlayMatchSequence(MeteorBoardView board, IReadOnlyList<MeteorBoardItem> matched, string amount, UiElement? goal)
    {
        var middle = new Vector3(ScreenRect.Centre.X, 1020, 0);
        var pulse = new Sequence(this);
        var flight = new Sequence(this);
        for (int i = 0; i < matched.Count; i++)
        {
            var copy = Put(new Toy(matched[i].Picture, 150), matched[i].Position);
            pulse = pulse.Insert(0, Tween.Scale(copy, 1.25f, PulseSeconds, Ease.InOutSine).Loop(4, yoyo: true));
            // The bend lies 110 above the halfway point, so the copies fly in a curve.
            var bend = (copy.Position + middle) / 2 - new Vector3(0, 110, 0);
            // Each copy sets off 0.05 seconds after the one before: the third starts at 0.1 and
            // arrives at 0.6.
            flight = flight
                .Insert(Stagger * i, Tween.MoveAlong(copy, [bend, middle], FlySeconds, Ease.InOutQuad))
                .Join(Tween.Scale(copy, 1.5f, FlySeconds, Ease.Linear))
                .Join(LeaveTrail(copy));
        }

        Feedback.Sound(SoundType.Token2);
        // The copies already lie in the same places, so the pictures don't vanish from sight.
        board.TakeOut(matched);
        await pulse.WhileActive();
        await flight.WhileActive();
        // The element may have stopped during the flight. Going on would put up the merged picture
        // and play its sounds for nobody.
        if (!IsRunning)
            return;

        Clear();
        Feedback.Moment("gem-merge");
        Feedback.Medium();
        var glow = Put(Glow(), middle);
        var merged = Put(new Toy(matched[0].Picture, 400), middle - new Vector3(0, 30, 0));
        var label = Put(new Label(amount) { Style = TextStyle.Prize with { Size = 140, OutlineWidth = 0.08f }, Wraps = false }, middle + new Vector3(0, 150, 0));
        foreach (var part in new UiElement[] { glow, merged, label })
        {
            part.LocalScale = new Vector3(0.5f);
            _ = Tween.Scale(part, 1, 0.3f, Ease.OutBack);
        }

        merged.Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(16));
        await new Sequence(this).Wait(ShowSeconds).WhileActive();

        var leaving = new Sequence(this).Append(Tween.Fade(glow, 0, LeaveSeconds)).Join(Tween.Fade(label, 0, LeaveSeconds));
        // With a goal the picture shrinks into it within 0.4 seconds. Without one it rises by 230,
        // grows and fades over 0.8, so it outlasts the glow and the label.
        leaving = goal != null
            ? leaving
                .Join(Tween.Move(merged, new Vector3(goal.ScreenRect.Centre, 0), LeaveSeconds, Ease.InQuad))
                .Join(Tween.Scale(merged, 0.35f, LeaveSeconds, Ease.InQuad))
            : leaving
                .Join(Tween.Move(merged, middle - new Vector3(0, 230, 0), 2 * LeaveSeconds))
                .Join(Tween.Scale(merged, 1.5f, 2 * LeaveSeconds))
                .Join(Tween.Fade(merged, 0, 2 * LeaveSeconds, Ease.InQuad));
        await leaving.WhileActive();
        Clear();
    }

    /// From the gun to the meteor.
    public void Shoot(Vector2 from, Vector2 to)
    {
        Feedback.Moment("laser", volume: 0.5f);
        // The beam is as long as the way, lies at its middle and is turned into its direction.
        // From (0, 0) to (300, 400) it is 500 long, at (150, 200), turned by about 53 degrees.
        var way = to - from;
        var beam = Put(new Block(0x7df3ff) { Size = new(way.Length(), 16), Radius = 8 }, new Vector3((from + to) / 2, 0));
        beam.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
        Tween.Fade(beam, 0, 0.22f, Ease.InQuad).Then(beam.Object.Destroy);
    }

    protected override void OnDisabled() => Clear();

    private static UiElement Glow()
    {
        var glow = new UiElement { Size = new(640) };
        // Fifteen faint discs, from 640 down to 304 wide, lie on one another. Their light adds up
        // to about half opaque in the middle and thins out towards the edge.
        for (float size = 640; size > 300; size -= 24)
            glow.Add(new Block(_light.WithAlpha(0.044f)) { Size = new(size), Radius = size / 2 });

        return glow;
    }

    private T Put<T>(T thing, Vector3 at)
        where T : UiElement
    {
        Add(thing);
        thing.Position = at;
        return thing;
    }

    /// Bubbles of light that stay behind and go out.
    private Tween LeaveTrail(Toy copy)
    {
        // Counts the bubbles left behind so far, not those still to come.
        int left = 0;
        return Tween.Run(copy, FlySeconds, part =>
        {
            // A bubble is due at each fourteenth of the flight, and one call leaves at most one.
            // Later bubbles are larger and brighter.
            if (part * 14 < left)
                return;

            left++;
            float size = 16 + 34 * part;
            var bubble = Put(new Block(_light.WithAlpha(0.3f + 0.5f * part)) { Size = new(size), Radius = size / 2 }, copy.Position);
            bubble.SendToBack();
            Tween.Fade(bubble, 0, 0.35f, Ease.InQuad).Then(bubble.Object.Destroy);
        }, Ease.Linear);
    }
}
