using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The way of whatever jumps or is thrown: slower towards its top.
internal static class Arc
{
    /// Up and down go by time; how far across it is may follow an ease of its own.
    public static Vector3 At(float time, Vector3 from, Vector3 to, float height, Ease? across = null)
    {
        float top = from.Y + height;
        float y = time < 0.5f
            ? float.Lerp(from.Y, top, Ease.OutQuad.At(2 * time))
            : float.Lerp(top, to.Y, Ease.InQuad.At(2 * time - 1));
        return Vector3.Lerp(from, to, (across ?? Ease.Linear).At(time)) with { Y = y };
    }
}
