/*
 * Evaluates conditions against one fixed set of player values and pins the result of malformed
 * ones too, which give an answer instead of an exception.
 */
using Scurry.Game.Analytics.Conditions;

namespace Scurry.Game.Tests.Reports;

public sealed class ConditionTests
{
    /// <summary>
    /// The numbers are an int, a float and a long on purpose, so that comparisons have to work
    /// across number types.
    /// </summary>
    private static readonly Dictionary<string, object?> _player = new()
    {
        ["level"] = 20,
        ["ltv"] = 0.5f,
        ["timespend"] = 90L,
        ["isBuyer"] = true,
        ["newSession"] = false,
        ["name"] = "gold",
        ["nothing"] = null,
    };

    /// <summary>
    /// A side that decides the result hides faults after it: "isBuyer || name" holds, while "name
    /// || isBuyer" does not. The &amp;&amp; binds tighter than ||, so "true || true &amp;&amp;
    /// false" holds until parentheses regroup it. A missing parenthesis is forgiven, and an unknown
    /// name such as isSeller makes its comparison false.
    /// </summary>
    [Theory]
    [InlineData("level >= 20 && timespend < 100", true)]
    [InlineData("level>20||ltv==0.5", true)]
    [InlineData("level > 20 || ltv > 1", false)]
    [InlineData("isBuyer == true", true)]
    [InlineData("isSeller == true", false)]
    [InlineData("!newSession", true)]
    [InlineData("!", false)]
    [InlineData("", false)]
    [InlineData("1 2", false)]
    [InlineData("isBuyer & isBuyer", false)]
    [InlineData("isBuyer || (isBuyer & isBuyer)", true)]
    [InlineData("(level > 5", true)]
    [InlineData("level > 5)", true)]
    [InlineData("name == \"gold\"", true)]
    [InlineData("name == \"Gold\"", false)]
    [InlineData("name == gold", false)]
    [InlineData("level == \"20\"", false)]
    [InlineData("name", false)]
    [InlineData("name || isBuyer", false)]
    [InlineData("isBuyer || name", true)]
    [InlineData("true || true && false", true)]
    [InlineData("(true || true) && false", false)]
    [InlineData("1 < 2 == true", true)]
    [InlineData("nothing < level && nothing <= nothing", true)]
    [InlineData("level != 20", false)]
    public void Holds(string condition, bool expected) =>
        Assert.Equal(expected, new ExpressionParser().EvaluateExpression(_player, condition));
}
