using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Moves the little people. What they become when they arrive is for the callers to say.
public sealed partial class MovementService(GridSystem? grid = null)
{
    private const float ArrivalThreshold = 0.01f;

    /// Between two people at the same hole, so that each is seen to hop in.
    private const float HopInterval = 0.045f;

    private readonly List<MovementRequest> _requests = new(32);
    private readonly Dictionary<Portal, (float Last, int Count)> _arrivals = [];
    private float _now;

    private static DebugOptions Tuning => DebugOptions.Current;

    /// Runs along the path, which begins where the stickman stands, and jumps into the hole, if any.
    public void RequestMovement(Stickman stickman, IReadOnlyList<Vector3> path, Portal? targetPortal, Action<Stickman>? onComplete)
    {
        if (path.Count < 2)
            return;

        CancelMovement(stickman);
        Tween.StopAll(stickman, complete: true);
        if (targetPortal != null)
            path = RimWalk.Extend(path, targetPortal.Look, _arrivals.GetValueOrDefault(targetPortal).Count);

        var request = new MovementRequest(stickman, path, targetPortal, onComplete) { Departure = DepartureTo(targetPortal, path) };
        request.WaitOn(grid?.GetCellAtWorldPosition(stickman.Position));
        _requests.Add(request);
    }

    /// Somebody on the way to a hole is on these cells or has yet to cross them.
    public bool LeadsOver(GridItem item) => grid != null && _requests.Exists(request => request.LeadsOver(item, grid));

    public void CancelMovement(Stickman stickman)
    {
        for (int i = _requests.Count - 1; i >= 0; i--)
        {
            if (_requests[i].Stickman != stickman)
                continue;

            _requests[i].Abandon();
            _requests.RemoveAt(i);
        }
    }

    public void Tick(float deltaTime)
    {
        _now += deltaTime;

        // From the end, so that those who arrive can leave the list.
        for (int i = _requests.Count - 1; i >= 0; i--)
        {
            var request = _requests[i];
            if (!request.Stickman.Exists)
            {
                request.Abandon();
                _requests.RemoveAt(i);
                continue;
            }

            if (request.Departure > _now || request.Jump is { IsRunning: true } || !Walk(request, deltaTime))
                continue;

            if (request.TargetPortal is { } portal)
                JumpInto(portal, request);
            else
                Complete(request);
        }
    }

    /// Whoever is nearer arrives first; the others set off so that they come right behind.
    private float DepartureTo(Portal? hole, IReadOnlyList<Vector3> path)
    {
        if (hole == null)
            return _now;

        float walk = 0;
        for (int i = 1; i < path.Count; i++)
            walk += Vector3.Distance(path[i - 1], path[i]) / Tuning.StickmanMoveSpeed;

        float arrival = _now + walk;
        if (_arrivals.TryGetValue(hole, out var before))
            arrival = MathF.Max(arrival, before.Last + HopInterval);

        _arrivals[hole] = (arrival, before.Count + 1);
        return arrival - walk;
    }

    /// True at the end of the path.
    private bool Walk(MovementRequest request, float deltaTime)
    {
        if (request.HasReachedEnd)
            return true;

        request.Stickman.Show(Pose.Run);
        var walker = request.Stickman.Object;
        var target = request.CurrentTarget;
        TurnTowards(walker, target - walker.Position, Tuning.StickmanRotationSpeed * deltaTime);

        var way = target - walker.Position;
        float step = Tuning.StickmanMoveSpeed * deltaTime;
        float left = way.Length();
        walker.Position = left <= step ? target : walker.Position + way * (step / left);
        request.StepOnto(grid?.GetCellAtWorldPosition(walker.Position));
        if (left - step >= ArrivalThreshold)
            return false;

        request.CurrentPathIndex++;
        return request.HasReachedEnd;
    }

    private static void TurnTowards(SceneObject walker, Vector3 direction, float mostDegrees)
    {
        if (direction.X * direction.X + direction.Z * direction.Z <= 0.0001f)
            return;

        var goal = Turn.Towards(direction);
        float dot = MathF.Min(MathF.Abs(Quaternion.Dot(walker.Rotation, goal)), 1);
        float degrees = dot > 0.999999f ? 0 : float.RadiansToDegrees(2 * MathF.Acos(dot));
        walker.Rotation = degrees <= mostDegrees ? goal : Quaternion.Slerp(walker.Rotation, goal, mostDegrees / degrees);
    }

    private void JumpInto(Portal portal, MovementRequest request)
    {
        var stickman = request.Stickman;
        float height = Between(Tuning.PortalJumpHeightMin, Tuning.PortalJumpHeightMax);
        float duration = SecondsFor(stickman, Tuning.PortalJumpDurationMin, Tuning.PortalJumpDurationMax);

        // Nobody falls through the wall of a small hole.
        var landing = LandingPoint(Tuning.FallTargetYOffset) * new Vector3(portal.Look.RimRadius / 2, 1, portal.Look.RimRadius / 2);
        request.Jump = Leap(stickman, portal.Look.Position + landing, height, duration).Then(() =>
        {
            if (!IsHere(stickman))
                return;

            stickman.LocalScale = Vector3.Zero;
            Complete(request);
        });
    }

    private void Complete(MovementRequest request)
    {
        request.StepOnto(null);
        request.Stickman.Show(Pose.Idle);
        request.OnComplete?.Invoke(request.Stickman);

        // The callback may have sent it on its next way already.
        _requests.Remove(request);
    }
}
