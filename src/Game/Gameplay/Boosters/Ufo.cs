/*
 * Builds the saucer and its beam and moves them with tweens. Each flight method starts its tweens
 * at once and returns a task that ends on arrival; UfoPickupService awaits FlyIn, switches the ray
 * on and off, then awaits FlyOn and FlyAway. The flights share the last target, from which FlyAway
 * works out its exit. While the ray is on, its points are laid anew after each frame, so that it
 * follows the saucer.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// One flying UFO. Its flights end as cancelled when it is destroyed on the way.
public sealed class Ufo : Component
{
    private const float OffscreenDistance = 15;
    private const float StartHeight = 8;
    /// <summary>
    /// Added to the target's own height. UfoPickupService aims 6 above the people, so the saucer
    /// stops 6 + 5 = 11 above them, just the default RayLength; change these together.
    /// </summary>
    public const float HoverHeight = 5;
    private const float ExitHeight = 5;
    private const float TiltDegrees = 30;
    private const float FlySeconds = 1;
    private const float ExitSeconds = 0.5f;
    private const float SpiralSeconds = 2.2f;
    private const float RaySeconds = 0.2f;
    /// <summary>
    /// Width gained per unit of length: a ray of 11 ends 1 + 11 * 0.27 = 3.97 wide.
    /// </summary>
    private const float RayWidening = 0.27f;

    /// <summary>
    /// The five small balls are lamps, 45 degrees apart on a half circle of radius 1.3; 0.92 is 1.3
    /// times the cosine of 45 degrees.
    /// </summary>
    private static readonly Shape _saucer = new("Ufo", static mesh => mesh
        .Gloss(1)
        .Loft(
            [
                Ring.Round(0.5f, -0.1f, 0.6f), Ring.Round(1.25f, 0.12f, 0.8f), Ring.Round(1.5f, 0.3f),
                Ring.Round(1.42f, 0.42f), Ring.Round(0.95f, 0.62f), Ring.Round(0.8f, 0.66f),
            ],
            colour: 0x9a6cff)
        .Ball(0.78f, at: new(0, 0.6f, 0), colour: 0xaef0ff)
        .Ball(0.14f, at: new(1.3f, 0.36f, 0), colour: 0xffe14d)
        .Ball(0.14f, at: new(-1.3f, 0.36f, 0), colour: 0xffe14d)
        .Ball(0.14f, at: new(0.92f, 0.36f, -0.92f), colour: 0xff7ac8)
        .Ball(0.14f, at: new(-0.92f, 0.36f, -0.92f), colour: 0xff7ac8)
        .Ball(0.14f, at: new(0, 0.36f, -1.3f), colour: 0x7affc0));

    private readonly Rope _beam = new() { Kind = RopeKind.Beam, Colour = ((Colour)0xd9fbff).WithAlpha(0.6f), Width = 1, Active = false };

    private Vector3 _lastTarget;

    public Ufo()
    {
        Object.Add(new Model(_saucer, Colour.White) { CastsShadow = false });
        Attach(_beam);
    }

    /// Down to the ground, and no further: it would be cut off there.
    public float RayLength { get; init; } = 11;

    /// The light that pulls people up.
    public bool IsRayActive
    {
        get => _beam.Active;
        set
        {
            _beam.Active = value;
            // Worked out here and not in the constructor, which runs before an initializer can set
            // RayLength.
            _beam.EndWidth = 1 + RayLength * RayWidening;
            Tween.Value(0, 1, RaySeconds, reach => _beam.Reach = reach, Ease.OutQuad, _beam);
        }
    }

    /// Comes in from the nearer side of the screen and stops above the target.
    public Task FlyIn(Vector3 target)
    {
        Feedback.Moment("ufo", volume: 0.35f);
        _lastTarget = target;
        // Has to come before the direction, which is measured from here. From the left that is
        // (15, -8, 0) / 17, about (0.88, -0.47, 0); its sideways part keeps the cross product
        // below from being zero.
        Position = OffscreenPoint(target);
        var direction = Vector3.Normalize(target - Position);
        var heading = Turn.Towards(direction);
        // The right-hand factor applies first: the saucer is turned to its heading, then tipped 30
        // degrees forward. The tween after it levels the tilt out during the flight.
        LocalRotation = Quaternion.CreateFromAxisAngle(
            Vector3.Normalize(Vector3.Cross(Vector3.UnitY, direction)), float.DegreesToRadians(TiltDegrees)) * heading;
        Tween.Rotate(Object, heading, FlySeconds, Ease.Linear);
        return Arrival(Tween.Move(Object, Above(target), FlySeconds, Ease.OutQuad));
    }

    /// From where it is, turning half round.
    public Task FlyOn(Vector3 target)
    {
        _lastTarget = target;
        Tween.Spin(Object, new Vector3(0, 180, 0), FlySeconds, Ease.Linear);
        return Arrival(Tween.Move(Object, Above(target), FlySeconds, Ease.InOutQuad));
    }

    /// Comes in on one full, narrowing turn around the point above the target.
    public Task FlySpiral(Vector3 target, bool enterFromLeft)
    {
        Feedback.Moment("ufo", volume: 0.35f);
        _lastTarget = target;
        var hover = Above(target);
        var start = target + new Vector3(enterFromLeft ? -OffscreenDistance : OffscreenDistance, StartHeight, 0);
        // Angles run from X towards Z, so half a turn puts the start on the left. There t = 0
        // gives X - 15, halfway the radius is 7.5 on the opposite side, and t = 1 ends at the
        // hover point.
        float firstAngle = enterFromLeft ? MathF.PI : 0;
        float turn = enterFromLeft ? MathF.Tau : -MathF.Tau;
        Position = start;
        return Arrival(Tween.Run(Object, SpiralSeconds, t =>
        {
            float angle = firstAngle + turn * t;
            float radius = (1 - t) * OffscreenDistance;
            Position = new Vector3(
                hover.X + radius * MathF.Cos(angle), float.Lerp(start.Y, hover.Y, t), hover.Z + radius * MathF.Sin(angle));
            // Negative because a positive turn about Y goes from X towards -Z; this way the
            // saucer's own X axis keeps pointing outwards.
            LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -angle);
        }, Ease.InOutSine));
    }

    /// Leaves the way it came, and is gone.
    public async Task FlyAway()
    {
        Feedback.Moment("whoosh", volume: 0.4f);
        IsRayActive = false;
        // The side is chosen afresh from the last target, so after FlyOn it can differ from the
        // side of entry. The height ends 8 + 5 = 13 above that target.
        await Arrival(Tween.Move(Object, OffscreenPoint(_lastTarget) + new Vector3(0, ExitHeight, 0), ExitSeconds, Ease.InQuad));
        Object.Destroy();
    }

    protected override void OnAfterFrame()
    {
        // A ribbon that widens so much in one piece would look bent.
        const int Pieces = 12;
        // Twelve pieces need thirteen points, from the saucer down to RayLength below it. They go
        // through the object's transform, so the beam also leans with it.
        if (IsRayActive)
            _beam.Points = [.. Enumerable.Range(0, Pieces + 1).Select(piece => Object.PointToWorld(new Vector3(0, -RayLength * piece / Pieces, 0)))];
    }

    private static Vector3 Above(Vector3 target) => target + new Vector3(0, HoverHeight, 0);

    private static Vector3 OffscreenPoint(Vector3 target)
    {
        // Without a board camera the middle is taken as 0. A target exactly in the middle counts
        // as right.
        float middle = WorldCamera.Of(CameraRole.Board)?.Position.X ?? 0;
        return target + new Vector3(target.X < middle ? -OffscreenDistance : OffscreenDistance, StartHeight, 0);
    }

    /// <summary>
    /// Throws if the UFO was destroyed meanwhile, so that a caller such as Carry does not go on to
    /// its next step.
    /// </summary>
    private async Task Arrival(Tween flight)
    {
        await flight;
        Lifetime.ThrowIfCancellationRequested();
    }
}
