using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The last steps to a hole. People who come the same way spread along its rim, or they would jump in as a tower.
internal static class RimWalk
{
    private const float RimHeight = 0.2f;

    /// Of a turn, to both sides together.
    private const float Spread = 0.85f;

    private const float StepAngle = 0.1f * MathF.Tau;

    /// The path ends in a cell of the hole; the new one ends on the rim. Each in turn takes a place far from the last ones.
    public static IReadOnlyList<Vector3> Extend(IReadOnlyList<Vector3> path, PortalLook hole, int turn)
    {
        var before = path[^2] - hole.Position;
        float angle = MathF.Atan2(before.Z, before.X);
        float left = ((turn * 0.618f + 0.5f) % 1 - 0.5f) * Spread * MathF.Tau;
        var way = new List<Vector3>(path.SkipLast(1)) { OnRim(angle) };
        while (left != 0)
        {
            float step = Math.Clamp(left, -StepAngle, StepAngle);
            left -= step;
            angle += step;
            way.Add(OnRim(angle));
        }

        return way;

        Vector3 OnRim(float at) => hole.Position + new Vector3(MathF.Cos(at) * hole.RimRadius, RimHeight, MathF.Sin(at) * hole.RimRadius);
    }
}
