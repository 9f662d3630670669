/*
 * Turns the public members that DebugOptions itself declares into entries the panel can list,
 * search, show and change, all by reflection. All is built once and sorted by category, then by
 * Sort place, with unplaced members last, then by metadata token. A property's token is taken from
 * its getter, so that it can be compared with those of methods. Value, Text and Number are only
 * for properties and Press only for methods; ValueType tells the two apart, and the wrong call
 * fails on its cast.
 */
using System.ComponentModel;
using System.Globalization;
using System.Reflection;

namespace Scurry.Game.App;

/// One entry of the developer's panel, as its member of DebugOptions describes it.
internal sealed class DebugOption
{
    /// <summary>
    /// DeclaredOnly keeps out what comes from object, such as ToString, which would otherwise turn
    /// up as a button.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    private readonly MemberInfo _member;

    private DebugOption(MemberInfo member) => _member = member;

    /// By category, and there in their order.
    public static IReadOnlyList<DebugOption> All { get; } =
    [
        .. typeof(DebugOptions).GetProperties(Own).Cast<MemberInfo>()
            .Concat(typeof(DebugOptions).GetMethods(Own).Where(static method => !method.IsSpecialName && method.GetParameters().Length == 0))
            .Select(static member => new DebugOption(member))
            .OrderBy(static option => option.Category, StringComparer.Ordinal)
            .ThenBy(static option => option._member.GetCustomAttribute<DebugOptions.SortAttribute>()?.Place ?? int.MaxValue)
            .ThenBy(static option => ((option._member as PropertyInfo)?.GetMethod ?? option._member).MetadataToken),
    ];

    public string Name => _member.Name;

    public string Label => _member.GetCustomAttribute<DebugOptions.DisplayNameAttribute>()?.Name ?? Name;

    public string Category => (_member.GetCustomAttribute<CategoryAttribute>() ?? CategoryAttribute.Default).Category;

    /// None: it is a button.
    public Type? ValueType => (_member as PropertyInfo)?.PropertyType;

    public bool CanEdit => _member is PropertyInfo { SetMethod.IsPublic: true };

    public DebugOptions.NumberRangeAttribute? Range => _member.GetCustomAttribute<DebugOptions.NumberRangeAttribute>();

    /// <summary>
    /// An Increment attribute wins; without one an int moves by 1 and any other type by 0.1.
    /// </summary>
    public double Step => _member.GetCustomAttribute<DebugOptions.IncrementAttribute>()?.Step ?? (ValueType == typeof(int) ? 1 : 0.1);

    public object Value
    {
        get => ((PropertyInfo)_member).GetValue(DebugOptions.Current) ?? "";
        // DoNotWrapExceptions lets an exception from the setter arrive as it is, not inside a
        // TargetInvocationException, so the log names the real cause.
        set => ((PropertyInfo)_member).SetValue(DebugOptions.Current, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    public string Text => Convert.ToString(Value, CultureInfo.InvariantCulture)!;

    public double Number
    {
        get => Convert.ToDouble(Value, CultureInfo.InvariantCulture);
        set
        {
            double number = Range is { } range ? Math.Clamp(value, range.Lowest, range.Highest) : value;
            // The boxed type must match the property, or SetValue throws. An int is clamped before
            // the cast so that it cannot overflow; a float is rounded to 4 places, so 0.1f + 0.1 =
            // 0.2000000015 is stored as 0.2.
            Value = ValueType == typeof(int) ? (int)Math.Clamp(Math.Round(number), int.MinValue, int.MaxValue) : (object)(float)Math.Round(number, 4);
        }
    }

    /// <summary>
    /// Each word has to occur somewhere, in any order and case. Without words the test holds for
    /// every option, so an empty search lists them all.
    /// </summary>
    public bool Matches(string words) => words.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .All(word => $"{Category} {Label} {Name}".Contains(word, StringComparison.OrdinalIgnoreCase));

    public void Press() => ((MethodInfo)_member).Invoke(DebugOptions.Current, BindingFlags.DoNotWrapExceptions, null, null, null);
}
