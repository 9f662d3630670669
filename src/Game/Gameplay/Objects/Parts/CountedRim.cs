using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Holes that close when enough have jumped in: a banded rim turns around the number of those who still fit.
internal static class CountedRim
{
    /// Big and white over the dark.
    public static WorldText Number(float height) => new() { Height = height, OutlineColour = Materials.Night };

    public static void Paint(Model rim, ColorType color)
    {
        rim.Colour = Palette.Of(color);
        rim.Pattern = Pattern.TwoColours;
        rim.SecondColour = Colour.Lerp(rim.Colour, Materials.Night, 0.5f);
        rim.Bands = 7;
    }
}
