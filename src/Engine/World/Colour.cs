/*
 * Keeps a colour as four floats and converts it from hex numbers and text, and back to a packed
 * number. Values outside 0 to 1 are kept until Rgb clamps them.
 */
using System.Globalization;
using System.Numerics;

namespace Scurry.Engine;

/// Red, green, blue and cover, each from 0 to 1.
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    /// <summary>
    /// White without cover, so that a Lerp from White to this changes the cover alone.
    /// </summary>
    public static readonly Colour Clear = new(1, 1, 1, 0);

    /// <summary>
    /// Leaves the cover out. Adding 0.5 before the cast rounds to the nearest step: 0.5 gives 128,
    /// not 127.
    /// </summary>
    public uint Rgb => ((uint)(Math.Clamp(R, 0, 1) * 255 + 0.5f) << 16)
        | ((uint)(Math.Clamp(G, 0, 1) * 255 + 0.5f) << 8)
        | (uint)(Math.Clamp(B, 0, 1) * 255 + 0.5f);

    /// 0xff8000 is orange.
    public static implicit operator Colour(uint rgb) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f);

    public static implicit operator Colour(int rgb) => (uint)rgb;

    /// "#ff8000", or "#ff800080" with its cover.
    public static bool TryParse(string text, out Colour colour)
    {
        colour = White;
        string digits = text.TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint value))
            return false;

        // With eight digits the last two are the cover: ff800080 splits into ff8000 and 128 / 255,
        // about 0.5.
        colour = digits.Length == 6 ? value : ((Colour)(value >> 8)).WithAlpha((value & 255) / 255f);
        return true;
    }

    public static Colour Lerp(Colour from, Colour to, float t)
    {
        // t is not clamped, so values beyond 0 to 1 overshoot both ends.
        var mixed = Vector4.Lerp(new Vector4(from.R, from.G, from.B, from.A), new Vector4(to.R, to.G, to.B, to.A), t);
        return new Colour(mixed.X, mixed.Y, mixed.Z, mixed.W);
    }

    public Colour WithAlpha(float alpha) => this with { A = alpha };
}

public interface IHasColour
{
    Colour Colour { get; set; }
}

public interface IHasAlpha
{
    float Alpha { get; set; }
}

/// A part of the whole, from 0 to 1, is shown: bars, dials, colours that rise.
public interface IHasFill
{
    float Fill { get; set; }
}
