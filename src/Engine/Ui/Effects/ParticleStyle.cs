namespace Scurry.Engine;

public readonly record struct Between(float Least, float Most)
{
    public static implicit operator Between(float value) => new(value, value);

    public static implicit operator Between((float Least, float Most) range) => new(range.Least, range.Most);

    internal float Pick(Random random) => Least + (Most - Least) * random.NextSingle();
}

/// How the pieces of an effect are born, fly and go. Lengths in design pixels, angles in degrees with 0 upwards.
public sealed record ParticleStyle
{
    /// Pictures to choose from. Without any, pieces are slips of paper.
    public string[] Sprites { get; init; } = [];

    public Colour[] Colours { get; init; } = [Colour.White];

    public Between Size { get; init; } = 48;

    public Between Seconds { get; init; } = (0.6f, 1);

    public Between Speed { get; init; } = (200, 500);

    public Between Direction { get; init; } = (-180, 180);

    public Between Spin { get; init; }

    /// Born anywhere within this distance.
    public float Spread { get; init; }

    public float Gravity { get; init; }

    /// Part of the speed that is left after a second.
    public float Drag { get; init; } = 1;

    /// They turn over while they fall, as paper does.
    public bool Flutters { get; init; }

    /// At birth and at the end, of the full size.
    public float FirstSize { get; init; } = 1;

    public float LastSize { get; init; } = 1;

    /// When, in parts of its life, a piece begins to fade.
    public float FadesFrom { get; init; } = 0.7f;

    public static readonly ParticleStyle Confetti = new()
    {
        Colours = [0xff4d6d, 0xffc83a, 0x5cd65c, 0x3ca8ff, 0xb06cff, 0xff8fc8],
        Size = (26, 44),
        Seconds = (2.4f, 3.6f),
        Speed = (900, 2300),
        Direction = (-38, 38),
        Spin = (-260, 260),
        Spread = 60,
        Gravity = 900,
        Drag = 0.22f,
        Flutters = true,
        FadesFrom = 0.8f,
    };

    /// From a corner at the bottom up over the whole screen.
    public static readonly ParticleStyle HighConfetti = Confetti with { Speed = (1300, 4000), Direction = (-26, 26), Seconds = (3, 4.4f) };

    public static readonly ParticleStyle Sparkle = new()
    {
        Sprites = ["star"],
        Size = (22, 54),
        Seconds = (0.5f, 0.9f),
        Speed = (160, 560),
        Spin = (-180, 180),
        Drag = 0.08f,
        FirstSize = 0.4f,
        LastSize = 0.1f,
    };

    /// Burst of one kind of picture, such as coins, meant to be drawn to a counter.
    public static ParticleStyle Pour(string sprite) => new()
    {
        Sprites = [sprite],
        Size = (64, 84),
        Seconds = 1,
        Speed = (250, 800),
        Spin = (-90, 90),
        Drag = 0.03f,
        FirstSize = 0.3f,
        FadesFrom = 1,
    };
}
