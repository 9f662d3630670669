using System.Runtime.CompilerServices;

namespace Scurry.Engine;

/// Something static that belongs to the running game. The next game begins with a new one, and games on other threads
/// have their own.
public sealed class PerGame<T>(Func<T> create)
{
    [ThreadStatic]
    private static ConditionalWeakTable<object, object>? _outside;

    public T Value
    {
        get => Box.Value!;
        set => Box.Value = value;
    }

    private StrongBox<T> Box
    {
        get
        {
            var all = GameLoop.IsRunning ? GameLoop.Current.Statics : _outside ??= [];
            if (!all.TryGetValue(this, out object? box))
                all.AddOrUpdate(this, box = new StrongBox<T>(create()));

            return (StrongBox<T>)box;
        }
    }
}
