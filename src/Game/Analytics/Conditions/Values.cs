/*
 * Gives ExpressionParser its rules for values of mixed types: all numeric types are compared as
 * double, so an int 5 equals a 5.0.
 */
using System.Globalization;

namespace Scurry.Game.Analytics.Conditions;

/// How numbers, texts and truths in conditions compare.
internal static class Values
{
    /// <summary>
    /// Any number but 0 is true. Null and texts other than true or false throw a FormatException,
    /// which Apply turns into false.
    /// </summary>
    public static bool IsTrue(object? value) => value switch
    {
        bool truth => truth,
        string text => bool.Parse(text),
        _ => ToNumber(value) is { } number ? number != 0 : throw new FormatException("Neither true nor false"),
    };

    /// <summary>
    /// A number never equals a text, not even 5 and "5"; two nulls are equal.
    /// </summary>
    public static bool AreEqual(object? left, object? right) =>
        ToNumber(left) is { } one && ToNumber(right) is { } other ? one == other : Equals(left, right);

    /// Nothing comes before everything. What has no order counts as equal.
    public static int Compare(object? left, object? right)
    {
        if (left == null || right == null)
            return (left != null).CompareTo(right != null);

        if (ToNumber(left) is { } one && ToNumber(right) is { } other)
            return one.CompareTo(other);

        if (left is not IComparable comparable || right is not IComparable)
            return 0;

        // Different types are compared as texts, character by character: the number 10 comes
        // before the text "9".
        return left.GetType() == right.GetType() ? comparable.CompareTo(right) : string.CompareOrdinal(ToText(left), ToText(right));
    }

    private static string? ToText(object value) => Convert.ToString(value, CultureInfo.InvariantCulture);

    private static double? ToNumber(object? value) =>
        value is sbyte or byte or short or ushort or int or uint or long or ulong or float or double or decimal ? Convert.ToDouble(value, CultureInfo.InvariantCulture) : null;
}
