using Scurry.Engine;

namespace Scurry.Game.App;

/// What developers can change while the game runs. The panel finds it by itself: a property is a value, one without a
/// setter is only shown, and a method is a button. Each feature adds its own part of this class beside its code:
///
///   [Category("Hedge"), Sort(0), DisplayName("Growth"), NumberRange(0, 2)]
///   public float HedgeGrowth { get; set; } = 1;
///
/// The game reads the values at each use, so that a change applies at once.
public sealed partial class DebugOptions
{
    private static readonly PerGame<DebugOptions> _current = new(static () => new DebugOptions());

    public static DebugOptions Current => _current.Value;

    private static RarodoSaveData Record => ServiceLocator.DataManager.PlayerSaveDataStorage;

    private static void Save(string? done = null)
    {
        ServiceLocator.DataManager.SaveStorage();
        if (done != null)
            Log.Info(done);
    }

    /// Instead of the member's own name.
    [AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
    public sealed class DisplayNameAttribute(string name) : Attribute
    {
        public string Name => name;
    }

    /// What one press of plus or minus changes.
    [AttributeUsage(AttributeTargets.Property)]
    public sealed class IncrementAttribute(double step) : Attribute
    {
        public double Step => step;
    }

    /// Makes a slider of a number.
    [AttributeUsage(AttributeTargets.Property)]
    public sealed class NumberRangeAttribute(double lowest, double highest) : Attribute
    {
        public double Lowest => lowest;

        public double Highest => highest;
    }

    /// The place within the category.
    [AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
    public sealed class SortAttribute(int place) : Attribute
    {
        public int Place => place;
    }
}
