/*
 * Samples the curve once, in the constructor, and keeps the points with the distance walked up to
 * each. At turns a share of the whole length into a distance, finds the two samples around it and
 * mixes them, so equal shares cover equal lengths however far apart the corners are.
 */
using System.Numerics;

namespace Scurry.Engine;

/// A Catmull-Rom curve through its points, walked at an even speed.
public sealed class RoundedPath
{
    private const int StepsPerPart = 12;

    private readonly Vector3[] _points;
    private readonly float[] _distances;

    public RoundedPath(IReadOnlyList<Vector3> corners)
    {
        if (corners.Count == 0)
            throw new ArgumentException("A path needs a point.");

        int steps = (corners.Count - 1) * StepsPerPart;
        _points = new Vector3[steps + 1];
        _distances = new float[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            // The last sample belongs to the end of the last part, not to a part beyond it: with 3
            // corners, i = 24 gives part 1 at t = 1. A single corner gives one sample and length
            // 0.
            int part = Math.Min(i / StepsPerPart, Math.Max(0, corners.Count - 2));
            _points[i] = Curve(corners, part, (i - part * StepsPerPart) / (float)StepsPerPart);
            if (i > 0)
                _distances[i] = _distances[i - 1] + Vector3.Distance(_points[i - 1], _points[i]);
        }
    }

    public float Length => _distances[^1];

    public Vector3 At(float part)
    {
        float distance = Math.Clamp(part, 0, 1) * Length;
        int next = Array.BinarySearch(_distances, distance);
        if (next >= 0)
            return _points[next];

        // A miss returns the complement of the first larger entry: for distances 0, 1, 3 and a
        // distance of 2, next is 2 and between is 0.5.
        next = Math.Clamp(~next, 1, _points.Length - 1);
        float between = (distance - _distances[next - 1]) / (_distances[next] - _distances[next - 1]);
        return Vector3.Lerp(_points[next - 1], _points[next], between);
    }

    private static Vector3 Curve(IReadOnlyList<Vector3> corners, int part, float t)
    {
        // The ends have no outer neighbour, so the end corner is used twice.
        Vector3 Corner(int i) => corners[Math.Clamp(i, 0, corners.Count - 1)];

        Vector3 before = Corner(part - 1), from = Corner(part), to = Corner(part + 1), after = Corner(part + 2);
        return 0.5f * (2 * from + (to - before) * t
            + (2 * before - 5 * from + 4 * to - after) * t * t
            + (3 * from - before - 3 * to + after) * t * t * t);
    }
}
