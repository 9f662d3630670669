/*
 * Separates colour tags from the letters of a text. Read walks the string once, keeps the open
 * colours on a stack and yields each letter with the innermost one; Strip joins those letters and
 * drops the colours.
 */
using System.Text;

namespace Scurry.Engine;

/// Colours inside a text: "You need <color=#ffe14a>20</color> coins". Tags can stand in each other.
public static class TextTags
{
    private const string Open = "<color=";
    private const string Close = "</color>";

    /// The text as it is read.
    public static string Strip(string text)
    {
        if (!text.Contains('<'))
            return text;

        var plain = new StringBuilder();
        foreach (var (letter, _, _) in Read(text, hasTags: true))
            plain.Append(letter.ToString());

        return plain.ToString();
    }

    /// <summary>
    /// Index counts UTF-16 units in the given text, tags included: in
    /// "&lt;color=#ffe14a&gt;20&lt;/color&gt;" the 2 has index 15.
    /// </summary>
    internal static IEnumerable<(Rune Letter, Colour? Colour, int Index)> Read(string text, bool hasTags)
    {
        var colours = new Stack<Colour?>();
        // Stands for no tag colour and is never popped, so Peek always finds something.
        colours.Push(null);
        int at = 0;
        while (at < text.Length)
        {
            if (hasTags && text[at] == '<')
            {
                int end = text.IndexOf('>', at);
                // A tag whose colour can't be parsed falls through, and its "<" is read as a
                // letter.
                if (end > 0 && text.AsSpan(at).StartsWith(Open, StringComparison.OrdinalIgnoreCase)
                    && Colour.TryParse(text[(at + Open.Length)..end].Trim('"'), out var colour))
                {
                    colours.Push(colour);
                    at = end + 1;
                    continue;
                }

                // A closing tag without an open one is swallowed too.
                if (text.AsSpan(at).StartsWith(Close, StringComparison.OrdinalIgnoreCase))
                {
                    if (colours.Count > 1)
                        colours.Pop();

                    at += Close.Length;
                    continue;
                }
            }

            bool isLetter = Rune.TryGetRuneAt(text, at, out var letter);
            if (isLetter)
                yield return (letter, colours.Peek(), at);

            // Half a surrogate pair yields nothing and is stepped over.
            at += isLetter ? letter.Utf16SequenceLength : 1;
        }
    }
}
