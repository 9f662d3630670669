namespace Scurry.Engine;

/// One slice of a lofted shape: a rounded rectangle, given by its half sizes, at a height.
/// Light tells how much of the sky reaches it; 1 is out in the open.
public readonly record struct Ring(float HalfWidth, float HalfDepth, float Corner, float Height, float Light = 1)
{
    public static Ring Round(float radius, float height, float light = 1) => new(radius, radius, radius, height, light);

    /// Round at both ends, which have their middles at height 0 and at the length.
    internal static List<Ring> Capsule(float below, float above, float length, int steps)
    {
        var rings = new List<Ring>();
        for (int i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2 / steps);
            rings.Add(Round(MathF.Max(below * sin, 0.0005f), -below * cos));
        }

        // Without a length both ends share the ring around the middle.
        for (int i = length > 0 ? 0 : 1; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2 / steps);
            rings.Add(Round(MathF.Max(above * cos, 0.0005f), length + above * sin));
        }

        return rings;
    }
}
