/*
 * Turns a rope into a line of points: its own points if it has any, else a straight or sagging
 * line between its two ends.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Desktop.Board;

/// The way a rope takes through the world.
internal static class RopeLine
{
    private const int Pieces = 12;

    /// <summary>
    /// Shared by all ropes and overwritten by the next call, so callers must not keep them.
    /// </summary>
    private static readonly Vector3[] _straight = new Vector3[2];
    private static readonly Vector3[] _sagging = new Vector3[Pieces + 1];

    /// Good until the next rope is asked for.
    public static IReadOnlyList<Vector3> Of(Rope rope)
    {
        if (rope.Points.Count > 0 || rope.From is not { Exists: true } from || rope.To is not { Exists: true } to)
            return rope.Points;

        Vector3 start = from.Position + rope.Offset, end = to.Position + rope.Offset;
        if (rope.Sag == 0)
        {
            (_straight[0], _straight[1]) = (start, end);
            return _straight;
        }

        for (int i = 0; i <= Pieces; i++)
        {
            float part = i / (float)Pieces;
            // A parabola, 0 at both ends and 1 in the middle. With a sag of 0.6, a quarter of the
            // way hangs 0.45 lower.
            _sagging[i] = Vector3.Lerp(start, end, part) - Vector3.UnitY * rope.Sag * 4 * part * (1 - part);
        }

        return _sagging;
    }

    public static float LengthOf(IReadOnlyList<Vector3> line)
    {
        float length = 0;
        for (int i = 0; i + 1 < line.Count; i++)
            length += Vector3.Distance(line[i], line[i + 1]);

        return length;
    }
}
