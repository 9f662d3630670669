/*
 * Turns the text of a condition into tokens in a single pass from left to right. Read gathers
 * letters in _word until a space, sign or bracket ends the word, and KindOf then decides what it
 * is; quoted text is taken whole, spaces and signs included. Split makes a new instance for each
 * text, so no half-read word is carried over.
 */
using System.Globalization;
using System.Text;

namespace Scurry.Game.Analytics.Conditions;

/// Cuts a condition into its words and signs.
internal sealed class Tokenizer
{
    private const string Signs = "!&<=>|";

    private readonly List<Token> _tokens = [];
    private readonly StringBuilder _word = new();

    public static List<Token> Split(string expression)
    {
        var tokenizer = new Tokenizer();
        tokenizer.Read(expression);
        return tokenizer._tokens;
    }

    private void Read(string expression)
    {
        bool isText = false;
        for (int i = 0; i < expression.Length; i++)
        {
            char letter = expression[i];
            if (letter == '"')
            {
                _word.Append(letter);
                // Added directly and not through EndWord, which drops empty words, so that ""
                // still counts as a text.
                if (isText)
                    Add(TokenType.String, TakeWord().Trim('"'));

                isText = !isText;
            }
            else if (isText)
            {
                _word.Append(letter);
            }
            else if (char.IsWhiteSpace(letter))
            {
                EndWord();
            }
            else if (Signs.Contains(letter))
            {
                EndWord();
                // Two neighbouring signs make one operator: "&&!" gives && and !, but "<!" stays
                // together as a sign nobody knows unless a space parts it.
                bool isDouble = i + 1 < expression.Length && Signs.Contains(expression[i + 1]);
                Add(TokenType.Operator, expression.Substring(i, isDouble ? 2 : 1));
                i += isDouble ? 1 : 0;
            }
            else if (letter is '(' or ')')
            {
                EndWord();
                Add(letter == '(' ? TokenType.LeftParen : TokenType.RightParen, letter.ToString());
            }
            else
            {
                _word.Append(letter);
            }
        }

        // Ends the last word. A text whose closing quote is missing ends here as an Identifier
        // with its opening quote still on.
        EndWord();
    }

    private void EndWord()
    {
        string word = TakeWord();
        if (word.Length > 0)
            Add(KindOf(word), word);
    }

    /// <summary>
    /// Minus is not among the signs, so "-5" is a number and "a-5" a single name. "True" with a
    /// capital is a name as well.
    /// </summary>
    private static TokenType KindOf(string word) =>
        word is "true" or "false" ? TokenType.Boolean
        : double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out _) ? TokenType.Number
        : TokenType.Identifier;

    private string TakeWord()
    {
        string word = _word.ToString();
        _word.Clear();
        return word;
    }

    private void Add(TokenType type, string value) => _tokens.Add(new Token(type, value));
}
