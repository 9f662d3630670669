/*
 * Turns the engine's colours and transforms into Skia's; each colour channel goes through ToByte.
 */
using System.Numerics;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// The engine's colours and places as Skia wants them.
internal static class SkiaForms
{
    public static SKColor ToSkia(this Colour colour) =>
        new(ToByte(colour.R), ToByte(colour.G), ToByte(colour.B), ToByte(colour.A));

    public static SKMatrix ToSkia(this Matrix3x2 place) =>
        new(place.M11, place.M21, place.M31, place.M12, place.M22, place.M32, 0, 0, 1);

    /// <summary>
    /// Clamped first, then rounded: 0.5 becomes 127.5 + 0.5 = 128.
    /// </summary>
    private static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
