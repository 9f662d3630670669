using System.Numerics;

namespace Scurry.Engine;

/// A handful of little balls thrown up, which bounce once or twice and shrink away.
public sealed class Burst : Visual
{
    internal struct Particle
    {
        public Vector3 Position;
        public Vector3 Speed;
        public float Life;
        public float FullLife;
        public float Size;
        public Colour Colour;
    }

    private float _emitted;

    /// Each ball takes one of these in turn.
    public IReadOnlyList<Colour> Colours { get; set; } = [Colour.White];

    public int Count { get; set; } = 14;

    /// Balls a second for effects that go on, such as fuses; 0 throws all at once.
    public float PerSecond { get; set; }

    /// Sideways, in world units a second.
    public float Spread { get; set; } = 2.5f;

    /// Upwards, in world units a second.
    public float Lift { get; set; } = 5.5f;

    public float Gravity { get; set; } = 14;

    /// Half the width of a ball.
    public float BallSize { get; set; } = 0.11f;

    public float Seconds { get; set; } = 0.7f;

    /// Height at which balls bounce.
    public float Floor { get; set; } = 0.1f;

    /// The object goes when its last ball has.
    public bool DestroyWhenOver { get; set; }

    internal List<Particle> Particles { get; } = [];

    /// Throws balls at a place in the world and cleans up after itself.
    public static Burst At(SceneObject parent, Vector3 position, params Colour[] colours)
    {
        var burst = new Burst { Colours = colours, DestroyWhenOver = true };
        burst.Object.Parent = parent;
        burst.Position = position;
        burst.Play();
        return burst;
    }

    public void Play()
    {
        for (int i = 0; i < Count; i++)
            Throw();
    }

    protected override void OnEnabled() => Shown<Burst>.All.Add(this);

    protected override void OnDisabled()
    {
        Shown<Burst>.All.Remove(this);
        Particles.Clear();
    }

    protected override void OnFrame()
    {
        for (_emitted += PerSecond * Time.Delta; _emitted >= 1; _emitted--)
            Throw();

        for (int i = Particles.Count - 1; i >= 0; i--)
        {
            var particle = Particles[i];
            particle.Life -= Time.Delta;
            if (particle.Life <= 0)
            {
                Particles.RemoveAt(i);
                continue;
            }

            particle.Speed.Y -= Gravity * Time.Delta;
            particle.Position += particle.Speed * Time.Delta;
            if (particle.Position.Y < Floor && particle.Speed.Y < 0)
            {
                particle.Speed.Y *= -0.4f;
                particle.Position.Y = Floor;
            }

            Particles[i] = particle;
        }

        if (DestroyWhenOver && Particles.Count == 0)
            Object.Destroy();
    }

    private void Throw()
    {
        var random = GameLoop.Current.Random;
        float angle = random.NextSingle() * MathF.Tau;
        var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
        float life = Seconds * (0.65f + random.NextSingle() * 0.7f);
        Particles.Add(new Particle
        {
            Position = Position + (outwards * 0.5f + Vector3.UnitY * 0.1f) * Object.LocalScale,
            Speed = outwards * Spread * (0.5f + random.NextSingle()) + Vector3.UnitY * Lift * (0.65f + random.NextSingle() * 0.7f),
            Life = life,
            FullLife = life,
            Size = BallSize * (0.6f + random.NextSingle() * 0.8f),
            Colour = Colours[Particles.Count % Colours.Count],
        });
    }
}
