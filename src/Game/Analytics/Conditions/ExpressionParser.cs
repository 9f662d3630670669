/*
 * Works out whether a written condition holds for a set of named values. Tokenizer cuts the text
 * into tokens, ToPostfix puts them in the order of calculation with the help of
 * OperatorPrecedence, and Evaluate runs them over a stack, leaving comparisons to Values. Nothing
 * is kept between calls. Faults have two reaches: a FormatException within one operator makes only
 * that operator false, while an unknown name, an unknown sign met while ordering or a missing
 * operand makes the whole condition false.
 */
using System.Globalization;

namespace Scurry.Game.Analytics.Conditions;

/// Answers conditions that the server writes, such as: level >= 20 && totalRewardedCount < 5
/// What makes no sense does not hold.
public sealed class ExpressionParser
{
    public bool EvaluateExpression(IReadOnlyDictionary<string, object?> context, string expression)
    {
        try
        {
            return Evaluate(ToPostfix(Tokenizer.Split(expression)), context);
        }
        catch (Exception e) when (e is FormatException or KeyNotFoundException or InvalidOperationException)
        {
            return false;
        }
    }

    /// Each operator behind what it works on, so that brackets are no longer needed.
    private static List<Token> ToPostfix(List<Token> tokens)
    {
        var output = new List<Token>();
        var waiting = new Stack<Token>();
        foreach (var token in tokens)
        {
            switch (token.Type)
            {
                case TokenType.Operator:
                    // Operators that bind as tight or tighter go out first, which makes equal ones
                    // work from left to right. "a < 5 && b > 2" becomes a 5 < b 2 > &&.
                    while (waiting.TryPeek(out var top) && top.Type == TokenType.Operator && OperatorPrecedence.Of(top.Value) >= OperatorPrecedence.Of(token.Value))
                        output.Add(waiting.Pop());

                    waiting.Push(token);
                    break;
                case TokenType.LeftParen:
                    waiting.Push(token);
                    break;
                case TokenType.RightParen:
                    // The loop takes the opening bracket off the stack too, but does not put it
                    // out.
                    while (waiting.TryPop(out var inner) && inner.Type != TokenType.LeftParen)
                        output.Add(inner);

                    break;
                default:
                    output.Add(token);
                    break;
            }
        }

        // A stack lists its newest entry first, which is the order in which the operators left
        // over have to run. Brackets never closed come along and are skipped by Evaluate.
        return [.. output, .. waiting];
    }

    private static bool Evaluate(List<Token> postfix, IReadOnlyDictionary<string, object?> context)
    {
        var values = new Stack<object?>();
        foreach (var token in postfix.Where(static token => token.Type != TokenType.LeftParen))
        {
            if (token.Type != TokenType.Operator)
            {
                values.Push(ValueOf(token, context));
                continue;
            }

            // The right side was pushed last and so comes off first; "!" has only that one.
            object? right = values.Pop();
            object? left = token.Value == "!" ? null : values.Pop();
            values.Push(Apply(token.Value, left, right));
        }

        // Exactly one value has to remain: an empty condition leaves none and "level 20" leaves
        // two, and both are false.
        return values.Count == 1 && Values.IsTrue(values.Pop());
    }

    /// <summary>
    /// Every name is looked up before any operator sees it, so an unknown one spoils the condition
    /// even behind a true "||".
    /// </summary>
    private static object? ValueOf(Token token, IReadOnlyDictionary<string, object?> context) => token.Type switch
    {
        TokenType.Number => double.Parse(token.Value, CultureInfo.InvariantCulture),
        TokenType.Boolean => token.Value == "true",
        TokenType.Identifier => context[token.Value],
        _ => token.Value,
    };

    /// A fault here spoils only this part of the condition.
    private static bool Apply(string sign, object? left, object? right)
    {
        // The fault gives false, not the opposite of something: !"abc" is false, because "abc"
        // can't be read as a truth.
        try
        {
            return sign switch
            {
                "!" => !Values.IsTrue(right),
                "&&" => Values.IsTrue(left) && Values.IsTrue(right),
                "||" => Values.IsTrue(left) || Values.IsTrue(right),
                "==" => Values.AreEqual(left, right),
                "!=" => !Values.AreEqual(left, right),
                "<" => Values.Compare(left, right) < 0,
                ">" => Values.Compare(left, right) > 0,
                "<=" => Values.Compare(left, right) <= 0,
                ">=" => Values.Compare(left, right) >= 0,
                _ => false,
            };
        }
        catch (FormatException)
        {
            return false;
        }
    }
}
