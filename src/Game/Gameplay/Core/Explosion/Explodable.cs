using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Something a blast can knock over, and put back on its feet.
public abstract class Explodable : Component
{
    /// How far it flies, compared with others.
    public float ForceMultiplier { get; set; } = 1;

    /// Has other ways to go than that of the blast.
    public virtual bool HasLeft => false;

    public virtual bool CanExplode() => true;

    /// It will come back to where and how it is now, so it must not be in the middle of a move.
    public virtual void StandStill()
    {
    }

    public abstract void OnExplode();

    public virtual void OnRewindStart()
    {
    }

    public virtual void OnRewind()
    {
    }

    public virtual Vector3 GetFinalPosition(Vector3 original) => original;

    public virtual Quaternion GetFinalRotation(Quaternion original) => original;
}

/// People who stand about fall over. Runners are not touched, nor is whoever is stuck.
public sealed class StickmanExplodable : Explodable
{
    private Stickman Stickman => Get<Stickman>()!;

    public override bool HasLeft => Stickman.HasLeft;

    public override bool CanExplode() => Get<Stickman>() is { State: StickmanState.Idle } stickman && stickman.CanBePickedByRainbow();

    public override void StandStill() => Stickman.StandStill();

    public override void OnExplode() => Stickman.Show(Pose.Dead);

    public override void OnRewindStart() => Stickman.Show(Pose.Idle);

    public override Vector3 GetFinalPosition(Vector3 original) => original with { Y = 0 };

    /// Upright, whichever way it looked.
    public override Quaternion GetFinalRotation(Quaternion original) => Turn.Towards(Vector3.Transform(Vector3.UnitZ, original));
}
