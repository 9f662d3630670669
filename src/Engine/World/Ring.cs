namespace Scurry.Engine;

/// One slice of a lofted shape: a rounded rectangle, given by its half sizes, at a height.
/// Light tells how much of the sky reaches it; 1 is out in the open.
public readonly record struct Ring(float HalfWidth, float HalfDepth, float Corner, float Height, float Light = 1)
{
    public static Ring Round(float radius, float height, float light = 1) => new(radius, radius, radius, height, light);
}
