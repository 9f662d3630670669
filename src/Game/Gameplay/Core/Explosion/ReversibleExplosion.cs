/*
 * Throws nearby Explodables outwards and later brings them back to where they stood. Explode
 * records each target's place before moving it, and Rewind flies the targets back from wherever
 * they lie. The state goes from Idle through Exploding, Scattered and Rewinding back to Idle,
 * moved on by delays as long as the flights; calls in the wrong state do nothing. After a rewind,
 * or when nobody was hit, the blast destroys itself shortly afterwards.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

public enum ExplosionState
{
    /// <summary>
    /// Before the blast, but also after Cancel, after a finished rewind and when nobody was hit.
    /// </summary>
    Idle,
    Exploding,
    Scattered,
    Rewinding,
}

/// A blast that throws everybody around it over, and can be played backwards.
public sealed class ReversibleExplosion(float radius, float force) : Component
{
    private const float ScatterSeconds = 0.5f;
    private const float RewindSeconds = 0.8f;
    private const float LingerSeconds = 0.5f;

    /// Lifts the direction of the throw, which makes it shorter.
    private const float UpwardModifier = 0.3f;

    private readonly record struct Snapshot(Explodable Target, Vector3 Position, Quaternion Rotation);

    private readonly List<Snapshot> _snapshots = [];
    /// <summary>
    /// Flights as well as the delays that change State, so that stopping them all also holds back
    /// the events.
    /// </summary>
    private readonly List<Tween> _motions = [];

    /// <summary>
    /// Not raised when nobody was hit.
    /// </summary>
    public event Action? OnExplodeComplete;

    public event Action? OnRewindComplete;

    public ExplosionState State { get; private set; }

    public int AffectedCount => _snapshots.Count;

    public void Explode()
    {
        if (State != ExplosionState.Idle)
            return;

        Capture();
        if (_snapshots.Count == 0)
        {
            // Nobody in reach: no burst, no sound and no event, and State stays Idle.
            Leave();
            return;
        }

        State = ExplosionState.Exploding;
        Burst.At(GameLoop.Current.Scenes.Active, Position, 0xffb020, 0xff5a30, 0x5a4a70);
        Feedback.Sound(SoundType.BombExplosion);

        foreach (var snapshot in _snapshots)
        {
            snapshot.Target.OnExplode();
            // The distance from the centre does not count, only the direction. With force 10 and
            // multiplier 1, somebody level with the centre flies 10 / sqrt(1 + 0.3 * 0.3), about
            // 9.58; the upward part is dropped, as the landing is at height 0.
            var away = Away(snapshot.Position) * force * snapshot.Target.ForceMultiplier;
            var landing = new Vector3(snapshot.Position.X + away.X, 0, snapshot.Position.Z + away.Z);
            Fly(snapshot.Target, landing, Turn.Degrees(0, Random * 360, 0), ScatterSeconds, Ease.OutQuad);
        }

        _motions.Add(Tween.Delay(ScatterSeconds, () =>
        {
            State = ExplosionState.Scattered;
            OnExplodeComplete?.Invoke();
        }, this));
    }

    public void Rewind()
    {
        if (State != ExplosionState.Scattered)
            return;

        State = ExplosionState.Rewinding;
        Feedback.Sound(SoundType.Vanish);
        // Targets may have been destroyed while they lay there; they must go before the loop
        // touches them.
        _snapshots.RemoveAll(static snapshot => !snapshot.Target.Exists);
        foreach (var (target, position, rotation) in _snapshots)
        {
            target.OnRewindStart();
            // The target has the last word on where it ends: a Stickman comes back upright and at
            // height 0.
            Fly(target, target.GetFinalPosition(position), target.GetFinalRotation(rotation), RewindSeconds, Ease.InOutQuad);
        }

        _motions.Add(Tween.Delay(RewindSeconds, FinishRewind, this));
    }

    /// Stops everything where it is.
    public void Cancel()
    {
        // The stopped delays can no longer change State. With the snapshots gone and State at
        // Idle, a later Rewind does nothing.
        _motions.ForEach(static motion => motion.Stop());
        _snapshots.Clear();
        State = ExplosionState.Idle;
    }

    protected override void OnDestroyed() => _motions.ForEach(static motion => motion.Stop());

    private static float Random => GameLoop.Current.Random.NextSingle();

    private void Capture()
    {
        _snapshots.Clear();
        foreach (var collider in Collider.Within(Position, radius))
        {
            // Several colliders can lead to the same target; it is recorded once, or two flights
            // would pull at it.
            if (collider.Object.InParents<Explodable>() is { } target
                && target.CanExplode()
                && !_snapshots.Exists(snapshot => snapshot.Target == target))
            {
                // Must precede the snapshot, which would otherwise hold a place in the middle of a
                // move.
                target.StandStill();
                _snapshots.Add(new Snapshot(target, target.Position, target.Object.Rotation));
            }
        }
    }

    private Vector3 Away(Vector3 from)
    {
        var direction = from - Position;
        // Somebody right at the centre has no direction to normalize and gets a random one.
        direction = direction.Length() > 0.00001f ? Vector3.Normalize(direction) : AnyDirection();
        direction.Y += UpwardModifier;
        return direction.Length() > 0.00001f ? Vector3.Normalize(direction) : Vector3.Zero;
    }

    private static Vector3 AnyDirection()
    {
        // An even y and an even angle make all directions equally likely. The root keeps the
        // length at 1: y = 0.6 gives across = 0.8.
        float y = Random * 2 - 1, angle = Random * MathF.Tau, across = MathF.Sqrt(1 - y * y);
        return new Vector3(across * MathF.Cos(angle), y, across * MathF.Sin(angle));
    }

    private void Fly(Explodable target, Vector3 position, Quaternion rotation, float seconds, Ease ease)
    {
        // Read when the flight starts, so a rewind sets out from where the target lies now.
        var (from, facing) = (target.Position, target.Object.Rotation);
        _motions.Add(Tween.Run(target.Object, seconds, t =>
        {
            // Who has been called to a hole since runs from where the blast has left it.
            if (target.HasLeft)
                return;

            target.Position = Vector3.Lerp(from, position, t);
            target.Object.Rotation = Quaternion.Slerp(facing, rotation, t);
        }, ease));
    }

    private void FinishRewind()
    {
        foreach (var (target, _, _) in _snapshots)
        {
            // Checked again, since a target can vanish during the rewind too.
            if (target.Exists)
                target.OnRewind();
        }

        // Cleared before the event, so its handlers find the blast Idle with nobody affected.
        _snapshots.Clear();
        State = ExplosionState.Idle;
        OnRewindComplete?.Invoke();
        Leave();
    }

    private void Leave() => Tween.Delay(LingerSeconds, Object.Destroy, this);
}
