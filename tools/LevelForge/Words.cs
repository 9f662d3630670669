/*
 * Splits a phrase at its spaces into a queue and hands the words out from the front. Each read
 * takes its word away, so callers must ask in the order of the phrase and call End to refuse
 * leftovers.
 */
namespace Scurry.LevelForge;

/// A short phrase of a recipe, such as "bomb r 8", read word by word.
internal sealed class Words(string phrase)
{
    private const string Letters = "?rgbypokl";

    private readonly Queue<string> _left = new(phrase.Split(' ', StringSplitOptions.RemoveEmptyEntries));

    /// <summary>
    /// Index 0, the question mark, and -1 for an unknown letter both fail the test, so 'R' gives 1
    /// while '?' throws.
    /// </summary>
    public static ColorType ColourOf(char letter) => Letters.IndexOf(char.ToLowerInvariant(letter)) is > 0 and var colour
        ? (ColorType)colour
        : throw new InvalidDataException($"'{letter}' is no colour.");

    public static char LetterOf(ColorType colour) => Letters[(int)colour % Letters.Length];

    public string Next() => _left.TryDequeue(out string? word) ? word : throw new InvalidDataException($"\"{phrase}\" is too short.");

    public ColorType Colour() => Palette() is [var colour] ? colour : throw new InvalidDataException($"\"{phrase}\" needs a single colour.");

    public ColorType[] Palette() => [.. Next().Select(ColourOf)];

    public int Number() => int.TryParse(Next(), out int number) ? number : throw new InvalidDataException($"\"{phrase}\" lacks a number.");

    /// <summary>
    /// Takes the word even when it differs.
    /// </summary>
    public bool Is(string word) => Next() == word;

    public string[] Rest()
    {
        string[] rest = [.. _left];
        _left.Clear();
        return rest;
    }

    public void End()
    {
        if (_left.Count > 0)
            throw new InvalidDataException($"\"{phrase}\" is too long.");
    }
}
