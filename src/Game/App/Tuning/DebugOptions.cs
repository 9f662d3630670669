using Scurry.Engine;

namespace Scurry.Game.App;

/// The values that make the level feel as it does. They are read at each use, so that a change applies at once.
/// Seconds, world units, units per second and degrees per second.
public sealed class DebugOptions
{
    private static readonly PerGame<DebugOptions> _current = new(static () => new DebugOptions());

    public static DebugOptions Current => _current.Value;

    public float StickmanMoveSpeed { get; set; } = 15;
    public float StickmanRotationSpeed { get; set; } = 720;
    public float PortalJumpHeightMin { get; set; } = 0.9f;
    public float PortalJumpHeightMax { get; set; } = 1.3f;
    public float DeathJumpHeightMin { get; set; } = 6;
    public float DeathJumpHeightMax { get; set; } = 9;
    public float SlotWalkDuration { get; set; } = 0.5f;
    public float SlotToTargetWalkDuration { get; set; } = 0.1f;
    public float SlotToTargetJumpMin { get; set; } = 6;
    public float SlotToTargetJumpMax { get; set; } = 9;
    public float FallTargetYOffset { get; set; } = -2.5f;
    public float RandomOffsetMin { get; set; } = -0.6f;
    public float RandomOffsetMax { get; set; } = 0.6f;
    public float PortalJumpDurationMin { get; set; } = 0.3f;
    public float PortalJumpDurationMax { get; set; } = 0.36f;
    public float SlotToTargetJumpDurationMin { get; set; } = 0.4f;
    public float SlotToTargetJumpDurationMax { get; set; } = 0.8f;
    public float TargetFallDuration { get; set; } = 0.4f;
    public float DeathJumpDurationMin { get; set; } = 0.7f;
    public float DeathJumpDurationMax { get; set; } = 0.8f;
    public float DeathSpreadMin { get; set; } = -2;
    public float DeathSpreadMax { get; set; } = 2;
    public float DeathStaggerDelay { get; set; } = 0.05f;
    public float SlotToTargetWalkStopDistance { get; set; } = 8;
    public float StickmanScaleInDuration { get; set; } = 0.1f;
    public float StaggerDelay { get; set; } = 0.055f;
    public float TargetSpawnYOffset { get; set; } = 2;

    // The rainbow orb's beam, from the tap to the return.
    public float ActionToBeamDelay { get; set; } = 0.7f;
    public float BeamTweenDuration { get; set; } = 0.1f;
    public float BeamCollapseDuration { get; set; } = 0.5f;
    public float PreToImpactDelay { get; set; } = 0.05f;
    public float ImpactScaleUpDuration { get; set; } = 0.15f;
    public float InterPointDelay { get; set; } = 0.05f;
    public float PreDispatchDelay { get; set; } = 0.15f;
    public float ReturnDelay { get; set; } = 0.5f;
    public float ImpactScaleDownDuration { get; set; } = 0.2f;
}
