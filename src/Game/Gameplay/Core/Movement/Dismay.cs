using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Everybody who has to watch how a level is lost starts up and shakes their head.
internal static class Dismay
{
    public const float Seconds = 0.85f;

    private const float LongestSurprise = 0.12f;
    private const float HopSeconds = 0.26f;
    private const float HopHeight = 0.45f;
    private const float ShakeSeconds = 0.45f;
    private const float ShakeTurn = 32;

    public static void Seize(IEnumerable<Stickman> witnesses)
    {
        foreach (var witness in witnesses)
        {
            if (witness.Figure is { } figure && (witness.IsAvailable() || witness.State == StickmanState.OnSlot))
                Seize(figure);
        }
    }

    private static void Seize(Figure figure)
    {
        var (place, rotation) = (figure.LocalPosition, figure.LocalRotation);
        figure.Pose = Pose.Jump;
        Tween.Run(figure, HopSeconds, part => figure.LocalPosition = place with { Y = place.Y + HopHeight * 4 * part * (1 - part) }, Ease.Linear)
            .After(GameLoop.Current.Random.NextSingle() * LongestSurprise)
            .Then(() =>
            {
                figure.Pose = Pose.Idle;
                Tween.Run(figure, ShakeSeconds, part => figure.LocalRotation = rotation * Turn.Degrees(0, ShakeTurn * MathF.Sin(part * 2 * MathF.Tau), 0), Ease.Linear);
            });
    }
}
