/*
 * Ranks the operators for ExpressionParser.ToPostfix, so that "!a == b" is read as (!a) == b, and
 * throws for a pair such as "=<" that has no rank.
 */
namespace Scurry.Game.Analytics.Conditions;

internal static class OperatorPrecedence
{
    /// Those with higher numbers bind tighter.
    private static readonly Dictionary<string, int> _all = new()
    {
        ["||"] = 1,
        ["&&"] = 2,
        ["=="] = 3,
        ["!="] = 3,
        ["<"] = 4,
        [">"] = 4,
        ["<="] = 4,
        [">="] = 4,
        ["!"] = 5,
    };

    public static int Of(string sign) => _all.TryGetValue(sign, out int precedence) ? precedence : throw new FormatException($"There is no operator {sign}");
}
