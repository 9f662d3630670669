using System.Numerics;

namespace Scurry.Engine;

public enum Pose
{
    Idle,
    Run,
    Jump,
    Fall,
    Dead,
}

public enum FigureLook
{
    Plain,

    /// Drained of its colour.
    Grey,

    /// Pale blue and shiny.
    Frozen,

    /// Dark, so that nobody can tell its colour.
    Hidden,
}

/// A little person. It looks where its object is turned (0 degrees is up the screen, 180 towards the player)
/// and keeps moving its limbs by itself.
public sealed class Figure : Visual, IHasColour, IHasAlpha
{
    private const float GlanceSpeed = 240;

    private static readonly float[] _cyclesPerSecond = [0.55f, 2.6f, 1.4f, 1.4f, 0];

    /// In degrees. Mostly they look straight ahead.
    private static readonly float[] _glances = [0, 0, 0, 30, 0, -30, 0, 0, 45, 0, 0, -45, 0];

    private int _nextGlance;

    public Colour Colour { get; set; } = Colour.White;

    /// What the colour turns to in the shade; found from the colour when not given.
    public Colour? Shade { get; set; }

    public Pose Pose { get; set; }

    public FigureLook Look { get; set; }

    /// From 0 to 1: how white it flashes.
    public float Flash { get; set; }

    public float Alpha { get; set; } = 1;

    /// Width in world units; 0 for none.
    public float Outline { get; set; }

    public Colour OutlineColour { get; set; } = Colour.White;

    public bool CastsShadow { get; set; } = true;

    /// Where it is in the pose's cycle, from 0 to 1.
    public float Phase { get; set; }

    /// How fast it moves its limbs: 1 is usual, 0 stands still.
    public float Liveliness { get; set; } = 1;

    /// How far it has turned aside, in degrees, to look around while it waits.
    public float Glance { get; private set; }

    protected override void OnEnabled() => Shown<Figure>.All.Add(this);

    protected override void OnDisabled() => Shown<Figure>.All.Remove(this);

    /// Neighbours don't breathe in step.
    protected override void OnStart()
    {
        if (Phase == 0)
            Phase = Fraction(Vector3.Dot(Position, new Vector3(0.37f, 0, 0.61f)));

        _nextGlance = (int)(Phase * 997) % _glances.Length;
    }

    protected override void OnFrame()
    {
        float phase = Phase + Time.Delta * Liveliness * _cyclesPerSecond[(int)Pose];
        if (phase >= 1)
            _nextGlance = (_nextGlance + 1) % _glances.Length;

        Phase = Fraction(phase);
        float glance = Pose == Pose.Idle ? _glances[_nextGlance] : 0;
        if (glance != Glance)
            Glance += Math.Clamp(glance - Glance, -GlanceSpeed * Time.Delta, GlanceSpeed * Time.Delta);
    }

    private static float Fraction(float value) => value - MathF.Floor(value);
}
