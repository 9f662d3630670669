using System.Numerics;
using System.Runtime.InteropServices;

namespace Scurry.Engine;

/// One piece of an effect as it is drawn, counted from the emitter's pivot.
public struct Particle
{
    public Vector2 Position;
    public Vector2 Velocity;
    public float Size;
    public float Angle;
    public float Spin;
    public float Age;
    public float Seconds;
    public Colour Colour;
    public string Sprite;

    /// From 1 to -1 and back while it turns over.
    public float Turn;
    internal Vector2 CaughtAt;
    internal bool IsCaught;

    public readonly float Part => Math.Clamp(Age / Seconds, 0, 1);
}

/// Throws particles from its place in the interface:
///   screen.Add(new Emitter(ParticleStyle.Confetti) { Anchor = Anchor.Bottom, EndsWhenEmpty = true }.Burst(80));
/// With an Attractor they fly to that element in the second half of their life.
public sealed class Emitter : UiElement
{
    private readonly List<Particle> _particles = [];
    private float _due;

    public Emitter(ParticleStyle style)
    {
        Style = style;
        Size = Vector2.Zero;
    }

    /// A particle has reached the attractor.
    public event Action? Arrived;

    public event Action? Emptied;

    public ParticleStyle Style { get; set; }

    /// Pieces a second, until it is set to 0 again.
    public float Rate { get; set; }

    public UiElement? Attractor { get; set; }

    /// Destroys itself after the last piece.
    public bool EndsWhenEmpty { get; set; }

    public bool IsUnscaled { get; set; }

    public ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(_particles);

    protected override Anchor DefaultAnchor => Anchor.Centre;

    public Emitter Burst(int count)
    {
        for (int i = 0; i < count; i++)
            _particles.Add(Make(GameLoop.Current.Random));

        return this;
    }

    public void Clean() => _particles.Clear();

    /// What was in the air is gone when the place is seen again.
    protected override void OnDisabled()
    {
        Clean();
        if (EndsWhenEmpty)
            Object.Destroy();
    }

    protected override void OnFrame()
    {
        float seconds = IsUnscaled ? Time.UnscaledDelta : Time.Delta;
        for (_due += Rate * seconds; _due >= 1; _due--)
            Burst(1);

        if (_particles.Count == 0)
            return;

        Vector2? goal = Attractor is { Exists: true } target ? FromScreen(target.ScreenRect.Centre) : null;
        var particles = CollectionsMarshal.AsSpan(_particles);
        int arrived = 0;
        foreach (ref var particle in particles)
        {
            particle.Age += seconds;
            Fly(ref particle, seconds, goal);
            if (goal != null && particle.Age >= particle.Seconds)
                arrived++;
        }

        _particles.RemoveAll(static particle => particle.Age >= particle.Seconds);
        for (; arrived > 0; arrived--)
            Arrived?.Invoke();

        if (_particles.Count > 0 || Rate > 0)
            return;

        Emptied?.Invoke();
        if (EndsWhenEmpty)
            Object.Destroy();
    }

    private void Fly(ref Particle particle, float seconds, Vector2? goal)
    {
        const float CaughtFrom = 0.4f;
        particle.Angle += particle.Spin * seconds;
        if (Style.Flutters)
            particle.Turn = MathF.Cos(particle.Age * 9 + particle.Spin);

        if (goal is { } end && particle.Part >= CaughtFrom)
        {
            if (!particle.IsCaught)
            {
                particle.IsCaught = true;
                particle.CaughtAt = particle.Position;
            }

            float way = Ease.InQuad.At((particle.Part - CaughtFrom) / (1 - CaughtFrom));
            particle.Position = Vector2.Lerp(particle.CaughtAt, end, way);
            return;
        }

        particle.Velocity *= MathF.Pow(Style.Drag, seconds);
        particle.Velocity.Y += Style.Gravity * seconds;
        particle.Position += particle.Velocity * seconds;
    }

    private Particle Make(Random random)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Style.Direction.Pick(random)));
        var (sideways, up) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Particle
        {
            Position = new Vector2(sideways, up) * Style.Spread * MathF.Sqrt(random.NextSingle()),
            Velocity = new Vector2(sin, -cos) * Style.Speed.Pick(random),
            Size = Style.Size.Pick(random),
            Angle = Style.Spin == default ? 0 : random.NextSingle() * 360,
            Spin = Style.Spin.Pick(random),

            // With an attractor they don't all arrive at once.
            Seconds = Style.Seconds.Pick(random) * (Attractor == null ? 1 : 0.8f + 0.4f * random.NextSingle()),
            Colour = Style.Colours[random.Next(Style.Colours.Length)],
            Sprite = Style.Sprites.Length == 0 ? "" : Style.Sprites[random.Next(Style.Sprites.Length)],
            Turn = 1,
        };
    }
}
