/*
 * Builds the tweens that change one property of an object or component over time. Plain changes go
 * through Between to a Change, which reads the starting value in Begin and mixes it with the goal
 * in Show. The others hand the constructor a function that reads the starting value when called
 * and returns the action for each step. Steps write a value worked out from that start instead of
 * adding to the current one, so two tweens on the same property overwrite each other.
 */
using System.Numerics;

namespace Scurry.Engine;

public partial class Tween
{
    /// <summary>
    /// The mix is not clamped, so an ease that swings beyond 0 to 1 also takes set beyond from and
    /// to.
    /// </summary>
    public static Tween Value(float from, float to, float seconds, Action<float> set, Ease ease = default, object? target = null) =>
        new(target, seconds, ease, () => t => set(float.Lerp(from, to, t)));

    /// Calls with the eased part of the time, 0 to 1, for anything that no other tween names.
    public static Tween Run(object? target, float seconds, Action<float> step, Ease ease = default) =>
        new(target, seconds, ease, () => step);

    /// <summary>
    /// The steps do nothing; the tween only measures time, and the callback is hung on it by Then.
    /// </summary>
    public static Tween Delay(float seconds, Action then, object? target = null) =>
        new Tween(target, seconds, Ease.Linear, () => static _ => { }).Then(then);

    public static Tween Move(SceneObject target, Vector3 to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.Position, to, Vector3.Lerp, static (it, value) => it.Position = value);

    public static Tween MoveLocal(SceneObject target, Vector3 to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.LocalPosition, to, Vector3.Lerp, static (it, value) => it.LocalPosition = value);

    /// Only the local height changes; other tweens may move it sideways at the same time.
    public static Tween Height(SceneObject target, float to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.LocalPosition.Y, to, float.Lerp, static (it, value) => it.LocalPosition = it.LocalPosition with { Y = value });

    /// Up and back to where it stood.
    public static Tween Hop(SceneObject target, float height, float seconds) =>
        new(target, seconds, Ease.Linear, () =>
        {
            float ground = target.LocalPosition.Y;
            // The factor 4 * t * (1 - t) is 0 at both ends and 1 halfway: with height 2, the
            // target is 1.5 above the ground at t = 0.25. Only Y is replaced, so a sideways motion
            // can run alongside.
            return t => target.LocalPosition = target.LocalPosition with { Y = ground + height * 4 * t * (1 - t) };
        });

    /// Through all points, rounded (Catmull-Rom), from where the target stands.
    public static Tween MoveAlong(SceneObject target, IReadOnlyList<Vector3> points, float seconds, Ease ease = default) =>
        new(target, seconds, ease, () =>
        {
            // The target's own position becomes the first corner, so there is no jump, and an
            // empty list leaves it standing. RoundedPath clamps its input, so an ease with a swing
            // stops at the ends of the path.
            var path = new RoundedPath([target.Position, .. points]);
            return t => target.Position = path.At(t);
        });

    public static Tween Scale(SceneObject target, float to, float seconds, Ease ease = default) =>
        Scale(target, new Vector3(to), seconds, ease);

    public static Tween Scale(SceneObject target, Vector3 to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.LocalScale, to, Vector3.Lerp, static (it, value) => it.LocalScale = value);

    /// <summary>
    /// Slerp takes the shorter way round, so a turn of more than half a circle needs Spin.
    /// </summary>
    public static Tween Rotate(SceneObject target, Quaternion to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.LocalRotation, to, Quaternion.Slerp, static (it, value) => it.LocalRotation = value);

    /// Turns by degrees about x, y and z; may be more than a full turn.
    public static Tween Spin(SceneObject target, Vector3 degrees, float seconds, Ease ease = default) =>
        new(target, seconds, ease, () =>
        {
            var from = target.LocalRotation;
            // The angle is scaled before the rotation is made, so full turns are not lost: 720
            // degrees stand at 180 when t is 0.25. With from on the left, the turn is about the
            // object's own axes.
            return t => target.LocalRotation = from * Turn.Degrees(degrees.X * t, degrees.Y * t, degrees.Z * t);
        });

    /// <summary>
    /// Inside this class the plain name Colour means this method, so the type has to be reached
    /// through Engine.
    /// </summary>
    public static Tween Colour(IHasColour target, Colour to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.Colour, to, Engine.Colour.Lerp, static (it, value) => it.Colour = value);

    public static Tween Fade(IHasAlpha target, float to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.Alpha, to, float.Lerp, static (it, value) => it.Alpha = value);

    public static Tween Fill(IHasFill target, float to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.Fill, to, float.Lerp, static (it, value) => it.Fill = value);

    /// Swells by some part of its size and settles back, swinging a few times.
    public static Tween PunchScale(SceneObject target, Vector3 by, float seconds, int swings = 10, float elasticity = 1) =>
        new(target, seconds, Ease.Linear, () =>
        {
            var from = target.LocalScale;
            // The swing is added to the scale, not multiplied with it: by 0.2, a scale of 2 stays
            // below 2.2.
            return t => target.LocalScale = from + by * Swing(t, swings, elasticity);
        });

    public static Tween PunchScale(SceneObject target, float by, float seconds, int swings = 10, float elasticity = 1) =>
        PunchScale(target, new Vector3(by), seconds, swings, elasticity);

    /// <summary>
    /// Like PunchScale, but the swing scales the angles, and the rotation is rebuilt from the
    /// starting one at each step.
    /// </summary>
    public static Tween PunchRotation(SceneObject target, Vector3 degrees, float seconds, int swings = 10, float elasticity = 1) =>
        new(target, seconds, Ease.Linear, () =>
        {
            var from = target.LocalRotation;
            return t =>
            {
                var turn = degrees * Swing(t, swings, elasticity);
                target.LocalRotation = from * Turn.Degrees(turn.X, turn.Y, turn.Z);
            };
        });

    /// Trembles about its place, ever less, and ends where it began.
    public static Tween Shake(SceneObject target, Vector3 strength, float seconds, int swings = 10) =>
        new(target, seconds, Ease.Linear, () =>
        {
            var from = target.LocalPosition;
            // No swing has the number -1, so the first step draws a goal. Since goal is still zero
            // then, the trembling sets out from the resting place.
            int last = -1;
            Vector3 goal = default, start = default;
            return t =>
            {
                // Time is cut into equal swings: with 10 of them, t = 0.37 is swing 3, seven
                // tenths of the way from start to goal.
                int swing = Math.Min(swings, (int)(t * swings));
                if (swing != last)
                {
                    // The old goal becomes the new start, which joins one swing to the next
                    // without a jump.
                    start = goal;
                    var random = GameLoop.Current.Random;
                    // Moves each number from the range 0 to 1 into -1 to 1, so that strength is
                    // the furthest reach to either side on its axis.
                    goal = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 2 - Vector3.One;
                    last = swing;
                }

                var offset = Vector3.Lerp(start, goal, t * swings - swing) * strength * (1 - t);
                // A goal is drawn even at t = 1, but the end writes the starting position itself,
                // free of rounding.
                target.LocalPosition = t >= 1 ? from : from + offset;
            };
        });

    /// Stops every motion of a target: the object itself, or the component that was named.
    public static void StopAll(object target, bool complete = false) => GameLoop.Current.Tweens.StopAll(target, complete);

    internal static Tween Between<TTarget, T>(
        TTarget target, float seconds, Ease ease, Func<TTarget, T> get, T to, Func<T, T, float, T> mix, Action<TTarget, T> set) =>
        new Change<TTarget, T>(target, seconds, ease, get, to, mix, set);

    /// <summary>
    /// Every swing is half a sine wave, out and back in turn, shrinking with the square of the time
    /// left. With 10 swings it is about 0.9 at t = 0.05 and -0.72 at 0.15. Elasticity scales only
    /// the negative ones, so 0 leaves just the outward swings.
    /// </summary>
    private static float Swing(float t, int swings, float elasticity)
    {
        float wave = MathF.Sin(t * swings * MathF.PI) * (1 - t) * (1 - t);
        return t >= 1 ? 0 : wave < 0 ? wave * elasticity : wave;
    }

    /// By far the most motions are of this kind, so it needs no closures.
    private sealed class Change<TTarget, T>(
        TTarget target, float seconds, Ease ease, Func<TTarget, T> get, T to, Func<T, T, float, T> mix, Action<TTarget, T> set)
        : Tween(target, seconds, ease)
    {
        /// <summary>
        /// Holds nothing useful until Begin has run, so Begin must come before the first Show that
        /// mixes.
        /// </summary>
        private T _from = default!;

        private protected override void Begin() => _from = get(target);

        /// <summary>
        /// At exactly 1 the goal itself is written, so no rounding in mix remains in the final
        /// value.
        /// </summary>
        private protected override void Show(float part) => set(target, part == 1 ? to : mix(_from, to, part));
    }
}
