namespace Scurry.Engine;

/// Something to be seen in the world. It only says what it looks like; whoever draws reads it.
public abstract class Visual : Component
{
    /// Grows with every change of the look, so that resting things need not be drawn anew.
    internal int LookVersion { get; private set; }

    internal bool IsHighlighted => Object.Layer == Layers.Highlighted;

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        LookVersion++;
    }
}

/// The visuals of one kind that are switched on at the moment, in the order they appeared.
internal static class Shown<T> where T : Visual
{
    private static readonly PerGame<List<T>> _all = new(static () => []);

    public static List<T> All => _all.Value;
}
