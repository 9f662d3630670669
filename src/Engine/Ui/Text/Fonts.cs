using System.Text;

namespace Scurry.Engine;

public enum TextWeight
{
    Bold,
    SemiBold,
}

/// The game's own fonts. What the display face lacks comes from the others, letter by letter; the last has Cyrillic and Greek.
public static class Fonts
{
    private static readonly Dictionary<TextWeight, string[]> _names = new()
    {
        [TextWeight.Bold] = ["fredoka-bold", "baloo2-extrabold", "mplus-rounded-extrabold"],
        [TextWeight.SemiBold] = ["fredoka-semibold", "baloo2-semibold", "mplus-rounded-extrabold"],
    };

    private static readonly PerGame<Dictionary<TextWeight, FontFile[]>> _loaded = new(static () => []);

    public static IReadOnlyList<FontFile> Of(TextWeight weight)
    {
        if (!_loaded.Value.TryGetValue(weight, out var fonts))
            fonts = _loaded.Value[weight] = [.. _names[weight].Select(Load).OfType<FontFile>()];

        return fonts;
    }

    /// The first font that has the letter, else the player's system, else the display face, which shows its sign for unknown ones.
    public static IFont? For(Rune letter, TextWeight weight)
    {
        var fonts = Of(weight);
        foreach (var font in fonts)
        {
            if (font.Glyph(letter) != 0)
                return font;
        }

        var foreign = Rune.IsWhiteSpace(letter) ? null : Platform.Current.FindFont(letter);
        return foreign ?? (fonts.Count > 0 ? fonts[0] : null);
    }

    private static FontFile? Load(string name)
    {
        if (Platform.Current.Assets.Read($"Fonts/{name}") is { } bytes)
            return new FontFile(name, bytes);

        Log.Warning($"The font {name} is missing.");
        return null;
    }
}
