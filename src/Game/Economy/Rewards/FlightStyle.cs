using Scurry.Engine;

namespace Scurry.Game.Economy;

/// How icons come up, spread and fly. Lengths in design pixels, times in seconds.
public sealed record FlightStyle
{
    /// A handful of them, one after the other.
    public static readonly FlightStyle Coins = new()
    {
        Count = 10,
        Duration = 0.9f,
        Ease = Ease.InCubic,
        SpreadRadius = 126,
        SpreadDuration = 0.4f,
        DelayBetween = 0.06f,
        UseTargetSize = true,
        UseScale = true,
    };

    public int Count { get; init; } = 1;

    public float Duration { get; init; } = 1;

    public Ease Ease { get; init; }

    public float SpreadRadius { get; init; } = 50;

    public float SpreadDuration { get; init; } = 0.15f;

    /// Each sets off so much later than the one before.
    public float DelayBetween { get; init; }

    public float ScaleMultiplier { get; init; } = 1;

    /// Raises the middle of the way; 0 flies straight.
    public float CurveHeight { get; init; }

    /// They swell up and settle instead of just growing.
    public bool PunchSpawn { get; init; }

    /// Takes the size of what it flies to.
    public bool UseTargetSize { get; init; }

    /// Shrinks to nothing when it has arrived; not with a LandScale.
    public bool UseScale { get; init; }

    public bool UseFade { get; init; }

    /// 0 leaves the size alone.
    public float LandScale { get; init; }

    public float LandRotationZ { get; init; }

    public bool PlayFinishParticle { get; init; }

    /// Only a single icon carries words, and only with words can it be multiplied.
    public string AmountText { get; init; } = "";

    public bool FadeTextNearEnd { get; init; }

    /// The wins in a row multiply the amount before it flies: with what, and to what.
    public (string Label, string Amount)? DQHit { get; init; }

    /// The double bonus doubles it, after that.
    public string? X2FinalAmountText { get; init; }

    /// Called for each that arrives.
    public Action? Landed { get; init; }
}
