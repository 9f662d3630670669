using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The short moves beyond the board: onto a seat, into a target, to a bad end. Nobody keeps track of them; when
/// the stickman has vanished on the way, nothing is called.
public sealed partial class MovementService
{
    private const float GrowSeconds = 0.2f;

    /// Just inside the rim: boxes and trays are flat, and who fell deeper would be seen below them.
    private const float ReceiverDepth = 0.15f;

    private const float SinkDepth = 5;
    private const float SinkSeconds = 0.3f;

    /// Waits for its turn, then walks from the spawn point to the seat.
    public static async Task RequestSlotMovement(
        Stickman stickman, SceneObject? spawnPoint, SceneObject seat, Func<bool> waitUntil, Action<Stickman> onMovementStart, Action<Stickman> onComplete)
    {
        await TurnOf(stickman, waitUntil);
        if (!IsHere(stickman))
            return;

        onMovementStart(stickman);
        stickman.Object.MoveTo(seat);
        Appear(stickman, spawnPoint ?? seat);
        WalkToSeat(stickman, onComplete);
    }

    /// Waits for its turn, then drops out of the target's UFO into the box.
    public static async Task RequestTargetMovement(
        Stickman stickman, Target target, Func<bool> waitUntil, Action<Stickman> onMovementStart, Action<Stickman> onMovementComplete)
    {
        await TurnOf(stickman, waitUntil);
        if (!IsHere(stickman))
            return;

        onMovementStart(stickman);
        target.SetUfoActive(true);
        Drop(stickman, target.SpawnPoint, onMovementComplete);
    }

    public static void RequestUfoDropMovement(Stickman stickman, Target target, Action<Stickman> onComplete)
    {
        stickman.Object.MoveTo(target);
        Drop(stickman, target.SpawnPoint, onComplete);
    }

    public static void RequestRainbowSlotFallMovement(Stickman stickman, Slot rainbowSlot, Action<Stickman> onComplete)
    {
        stickman.Object.MoveTo(rainbowSlot);
        Drop(stickman, rainbowSlot.UfoSpawnPoint, onComplete);
    }

    /// Vanishes through the floor of its slot and comes out above the target.
    public static void RequestSinkAndUfoDropMovement(Stickman stickman, Target target, Action<Stickman> onComplete)
    {
        Alight(stickman);
        Tween.Move(stickman, stickman.Position - new Vector3(0, SinkDepth, 0), SinkSeconds, Ease.InQuad).Then(() =>
        {
            if (IsHere(stickman))
                RequestUfoDropMovement(stickman, target, onComplete);
        });
    }

    /// Leaves whatever carries it, where it is. It still goes when the level goes.
    public static void Alight(Stickman stickman)
    {
        Tween.StopAll(stickman);
        stickman.Object.MoveTo(stickman.Object.InParents<LevelGenerator>()?.Object ?? GameLoop.Current.Scenes.Active);
    }

    /// Also calls off a walk to a seat that is still under way.
    public static void RequestSlotToTargetMovement(Stickman stickman, Target target, Action<Stickman> onComplete)
    {
        Alight(stickman);
        Tween.Scale(stickman, 1, GrowSeconds);
        float height = Between(Tuning.SlotToTargetJumpMin, Tuning.SlotToTargetJumpMax);
        float duration = SecondsFor(stickman, Tuning.SlotToTargetJumpDurationMin, Tuning.SlotToTargetJumpDurationMax);
        Leap(stickman, target.Position + LandingPoint(ReceiverDepth), height, duration).Then(() => Vanish(stickman, onComplete));
    }

    public static void RequestDeathMovement(Stickman stickman, SlotSystem slots, Action<Stickman> onComplete)
    {
        stickman.Object.MoveTo(slots);
        Appear(stickman, slots.DeathUfo.SpawnPoint);
        slots.SetDeathUfoActive(true);

        var from = stickman.Position;
        var to = slots.Object.PointToWorld(new Vector3(
            Between(Tuning.DeathSpreadMin, Tuning.DeathSpreadMax),
            0,
            Between(Tuning.DeathSpreadMin, Tuning.DeathSpreadMax)));

        float seconds = SecondsFor(stickman, Tuning.DeathJumpDurationMin, Tuning.DeathJumpDurationMax);
        Tween.Run(stickman.Object, seconds, t =>
        {
            var place = Vector3.Lerp(from, to, Ease.OutQuad.At(t));
            stickman.Position = place with { Y = float.Lerp(from.Y, to.Y, Ease.InQuad.At(t)) };
        }, Ease.Linear).Then(() =>
        {
            if (!IsHere(stickman))
                return;

            stickman.Show(Pose.Dead);
            Burst.At(slots.Object, stickman.Position, stickman.Figure?.Colour ?? Colour.White, Colour.White);
            onComplete(stickman);
        });
    }

    private static void WalkToSeat(Stickman stickman, Action<Stickman> onComplete)
    {
        float seconds = Math.Clamp(stickman.LocalPosition.Length() * 0.125f, 0.05f, Tuning.SlotWalkDuration);
        stickman.Show(Pose.Run);
        Tween.MoveLocal(stickman, Vector3.Zero, seconds).Then(() =>
        {
            if (!IsHere(stickman))
                return;

            stickman.Show(Pose.Idle);
            stickman.LocalRotation = Quaternion.Identity;
            onComplete(stickman);
        });
    }

    private static void Drop(Stickman stickman, SceneObject from, Action<Stickman> onComplete)
    {
        Appear(stickman, from, TargetBox.SeatedScale);
        Tween.MoveLocal(stickman, LandingPoint(ReceiverDepth), Tuning.TargetFallDuration, Ease.InQuad).Then(() => Vanish(stickman, onComplete));
    }

    private static void Appear(Stickman stickman, SceneObject at, float size = 1)
    {
        stickman.Position = at.Position;
        stickman.LocalScale = Vector3.Zero;
        Tween.Scale(stickman, size, Tuning.StickmanScaleInDuration);
        stickman.Show(Pose.Fall);
    }

    private static void Vanish(Stickman stickman, Action<Stickman> onComplete)
    {
        if (!IsHere(stickman))
            return;

        stickman.LocalScale = Vector3.Zero;
        onComplete(stickman);
    }

    private static Tween Leap(Stickman stickman, Vector3 to, float height, float seconds)
    {
        stickman.Show(Pose.Jump);
        var from = stickman.Position;
        return Tween.Run(stickman.Object, seconds, t => stickman.Position = Arc.At(t, from, to, height), Ease.Linear);
    }

    /// Not all on one spot.
    private static Vector3 LandingPoint(float height) => new(
        Between(Tuning.RandomOffsetMin, Tuning.RandomOffsetMax),
        height,
        Between(Tuning.RandomOffsetMin, Tuning.RandomOffsetMax));

    /// Who lands first can decide a level, so chance has no say in it: the same taps end the same way when replayed.
    private static float SecondsFor(Stickman stickman, float from, float to) =>
        float.Lerp(from, to, MathF.Abs(0.618f * stickman.GridPosition.X + 0.755f * stickman.GridPosition.Y) % 1);

    private static float Between(float from, float to) => float.Lerp(from, to, GameLoop.Current.Random.NextSingle());

    /// Asks at once: whoever may go now is under way before anybody else looks.
    private static async Task TurnOf(Stickman stickman, Func<bool> hasCome)
    {
        if (!hasCome())
            await Wait.Until(() => !stickman.Exists || hasCome());
    }

    private static bool IsHere(Stickman stickman) => stickman.Exists && stickman.Object.ActiveInScene;
}
