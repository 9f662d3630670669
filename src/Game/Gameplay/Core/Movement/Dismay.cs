/*
 * Plays the startled hop and the head shaking of figures by means of tweens. Seize picks the
 * witnesses who stand idle, lets each hop after a short random delay, and passes on to ShakeHead,
 * which can also be called alone. Both first complete whatever tweens the figure has.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What people make of bad news.
internal static class Dismay
{
    public const float Seconds = 0.85f;

    private const float LongestSurprise = 0.12f;
    private const float HopSeconds = 0.26f;
    private const float HopHeight = 0.45f;
    private const float ShakeSeconds = 0.55f;
    private const float ShakeTurn = 60;
    private const float ShakeHop = 0.3f;

    /// Who has to watch how a level is lost starts up and shakes their head.
    public static void Seize(IEnumerable<Stickman> witnesses)
    {
        foreach (var witness in witnesses)
        {
            if (witness.Figure is { Pose: Pose.Idle } figure && (witness.IsAvailable() || witness.State == StickmanState.OnSlot))
                Seize(figure);
        }
    }

    /// No, there is no way for me.
    public static void ShakeHead(Figure figure)
    {
        // This must come before place and rotation are read, or a half-finished movement would
        // become the rest position to which the shake returns.
        Tween.StopAll(figure, complete: true);
        var (place, rotation) = (figure.LocalPosition, figure.LocalRotation);
        Tween.Run(figure, ShakeSeconds, part =>
        {
            // The sine runs through two full periods, so the head turns 60 degrees to either side
            // twice and ends where it began.
            figure.LocalRotation = rotation * Turn.Degrees(0, ShakeTurn * MathF.Sin(part * 2 * MathF.Tau), 0);
            // The hop takes only the first half: at part 0.25 hop is 0.5 and the height 0.3 * 4 *
            // 0.25 = 0.3; from part 0.5 on it is 0.
            float hop = MathF.Min(1, 2 * part);
            figure.LocalPosition = place with { Y = place.Y + ShakeHop * 4 * hop * (1 - hop) };
        }, Ease.Linear);
    }

    private static void Seize(Figure figure)
    {
        Tween.StopAll(figure, complete: true);
        // Set before the delay begins, so another Seize of the witnesses passes this figure by
        // until its hop is over.
        figure.Pose = Pose.Jump;
        Tween.Hop(figure, HopHeight, HopSeconds)
            .After(GameLoop.Current.Random.NextSingle() * LongestSurprise)
            .Then(() =>
            {
                figure.Pose = Pose.Idle;
                ShakeHead(figure);
            });
    }
}
