/*
 * Gives the last arrival of the level a jump with confetti before the normal settling. Receive
 * asks IsLastToArrive first; Celebrate then plays the jump and ends in Settle, which does the
 * counting.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The last one to arrive in a level jumps for joy, high above the box, before the lid snaps on.
public sealed partial class TargetSystem
{
    private const float JumpHeight = 1.9f;

    /// <summary>
    /// Counts the places still empty in all columns before the newcomer is added, so the last one
    /// finds exactly 1 missing. With two boxes of 3 holding 3 and 2, only the second gives true.
    /// </summary>
    private bool IsLastToArrive(Target target)
    {
        int missing = 0;
        foreach (var column in _columns)
        {
            foreach (var other in column)
                missing += Math.Max(0, other.Capacity - other.ArrivedCount);
        }

        return missing == 1 && target.ArrivedCount < target.Capacity;
    }

    /// <summary>
    /// ArrivedCount stays one short until Settle runs after the landing, so the box cannot close or
    /// leave during the jump.
    /// </summary>
    private void Celebrate(Stickman last, Target target)
    {
        target.SetUfoActive(false);
        last.Show(Pose.Jump);
        last.Object.MoveTo(target);
        last.LocalPosition = Vector3.Zero;
        last.LocalRotation = Turn.Degrees(0, 180, 0);
        last.LocalScale = new Vector3(0.6f);
        new Sequence(last.Object)
            .Append(Tween.Height(last, JumpHeight, 0.35f))
            .Join(Tween.Spin(last, new Vector3(0, 360, 0), 0.35f, Ease.Linear))
            .Join(Tween.Scale(last, 1.5f, 0.35f, Ease.OutBack))
            .Call(() => ThrowConfetti(last.Position))
            .Wait(0.12f)
            .Append(Tween.Height(last, 0, 0.25f, Ease.InQuad))
            .Join(Tween.Scale(last, 0.6f, 0.25f, Ease.InQuad))
            .Then(() => Settle(last, target));
    }

    private void ThrowConfetti(Vector3 place)
    {
        var confetti = Burst.At(Object, place, Palette.Confetti);
        confetti.Count = 50;
        confetti.Spread = 5;
        confetti.Play();
    }
}
