/*
 * Turns the share of time passed into the share of a motion done, through a function wrapped in a
 * small struct. At clamps the time to 0 to 1 but leaves the result alone, so the Back curves can
 * go outside that range. Out curves such as OutCubic are an In shape run from the far end, and
 * InOut joins an In shape to its own mirror image.
 */
namespace Scurry.Engine;

/// How a motion spreads over its time: from 0 to 1, some with a swing beyond. Left out, it is OutQuad.
public readonly struct Ease
{
    private const float DefaultOvershoot = 1.70158f;

    private readonly Func<float, float>? _curve;

    public Ease(Func<float, float> curve) => _curve = curve;

    public static Ease Linear { get; } = new(static t => t);
    public static Ease InQuad { get; } = new(static t => t * t);
    public static Ease OutQuad { get; } = new(static t => t * (2 - t));
    public static Ease InOutQuad { get; } = InOut(static t => t * t);
    public static Ease InCubic { get; } = new(static t => t * t * t);
    public static Ease OutCubic { get; } = new(static t => 1 - MathF.Pow(1 - t, 3));
    public static Ease InOutCubic { get; } = InOut(static t => t * t * t);
    public static Ease OutQuart { get; } = new(static t => 1 - MathF.Pow(1 - t, 4));
    public static Ease InSine { get; } = new(static t => 1 - MathF.Cos(t * MathF.PI / 2));
    public static Ease OutSine { get; } = new(static t => MathF.Sin(t * MathF.PI / 2));
    public static Ease InOutSine { get; } = new(static t => (1 - MathF.Cos(t * MathF.PI)) / 2);
    public static Ease InBack { get; } = InBackBy(DefaultOvershoot);
    public static Ease OutBack { get; } = OutBackBy(DefaultOvershoot);
    public static Ease InOutBack { get; } = InOutBackBy(DefaultOvershoot);
    public static Ease OutBounce { get; } = new(Bounce);

    public static Ease InBackBy(float overshoot) => new(t => Back(t, overshoot));

    public static Ease OutBackBy(float overshoot) => new(t => 1 - Back(1 - t, overshoot));

    public static Ease InOutBackBy(float overshoot) => InOut(t => Back(t, overshoot * 1.525f));

    /// <summary>
    /// A default Ease has run no constructor, so its _curve is null and OutQuad's stands in.
    /// </summary>
    public float At(float t) => (_curve ?? OutQuad._curve!)(Math.Clamp(t, 0, 1));

    /// <summary>
    /// Each half runs at double speed and half height: InOutQuad gives 0.125 at 0.25 and 0.875 at
    /// 0.75.
    /// </summary>
    private static Ease InOut(Func<float, float> half) =>
        new(t => t < 0.5f ? half(2 * t) / 2 : 1 - half(2 - 2 * t) / 2);

    /// <summary>
    /// Gives 0 at 0 and 1 at 1, but is negative below overshoot / (overshoot + 1): with 1.70158 it
    /// is about -0.088 at 0.5.
    /// </summary>
    private static float Back(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    private static float Bounce(float t)
    {
        const float Strength = 7.5625f;
        // The subtraction changes t before the second factor reads it, so each arm squares the
        // shifted time.
        return t switch
        {
            < 1 / 2.75f => Strength * t * t,
            < 2 / 2.75f => Strength * (t -= 1.5f / 2.75f) * t + 0.75f,
            < 2.5f / 2.75f => Strength * (t -= 2.25f / 2.75f) * t + 0.9375f,
            _ => Strength * (t -= 2.625f / 2.75f) * t + 0.984375f,
        };
    }
}
