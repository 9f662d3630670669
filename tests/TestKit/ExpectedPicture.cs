using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Scurry.TestKit;

/// Compares the screen with a small picture that was looked at and found good. Other drivers draw edges a little
/// differently, and people breathe; what is missing, misplaced or of another colour is noticed.
public static class ExpectedPicture
{
    private const int Width = 135;
    private const int Height = 240;
    private const int FarOff = 40;
    private const double MostFarOff = 0.03;

    /// The good picture is Pictures/NAME.png beside the test.
    public static void ExpectPicture(this TestGame game, string name, [CallerFilePath] string test = "")
    {
        string expected = Path.Combine(Path.GetDirectoryName(test)!, "Pictures", $"{name}.png");
        string seen = Path.Combine(Path.GetDirectoryName(test)!, "obj", $"{name}.png");
        game.Driver.SavePicture(seen);
        using (var full = SKBitmap.Decode(seen))
        using (var small = full.Resize(new SKSizeI(Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)))
        using (var file = File.Create(seen))
            small.Encode(file, SKEncodedImageFormat.Png, 100);

        if (!File.Exists(expected))
            throw new FileNotFoundException($"There is no good picture yet. Look at {seen}, and copy it to {expected} if it is one.");

        double share = ShareFarOff(expected, seen);
        if (share > MostFarOff)
            throw new InvalidOperationException($"{share:P0} of the picture looks different. Compare {seen} with {expected}, and replace it if the new one is right.");
    }

    private static double ShareFarOff(string one, string other)
    {
        using var expected = SKBitmap.Decode(one);
        using var seen = SKBitmap.Decode(other);
        return expected.Pixels.Zip(seen.Pixels).Average(static pair => IsFarOff(pair.First, pair.Second) ? 1.0 : 0);
    }

    private static bool IsFarOff(SKColor one, SKColor other) =>
        Math.Abs(one.Red - other.Red) > FarOff || Math.Abs(one.Green - other.Green) > FarOff || Math.Abs(one.Blue - other.Blue) > FarOff;
}
