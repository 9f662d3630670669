using System.Numerics;

namespace Scurry.Engine;

/// Bends titles: new Label("Victory!") { Shaping = TextArc.Bend(radius: 700) }.
public static class TextArc
{
    /// Lets the lines stand on circles about a point below the label; a negative radius hangs them about one above.
    /// The top of the arc stays where the straight text was.
    public static Action<TextLayout> Bend(float radius) => layout =>
    {
        foreach (ref var glyph in layout.Glyphs)
        {
            float own = radius - glyph.Position.Y;
            float angle = glyph.Position.X / own;
            glyph.Angle = float.RadiansToDegrees(angle);
            glyph.Position = new Vector2(own * MathF.Sin(angle), radius - own * MathF.Cos(angle));
        }
    };
}
