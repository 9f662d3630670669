using System.Runtime.CompilerServices;

namespace Scurry.Engine;

/// Something static that belongs to the running game. The next game begins with a new one, and games on other threads
/// have their own.
public sealed class PerGame<T>(Func<T> create)
{
    private readonly ThreadLocal<StrongBox<T>?> _outside = new();

    public T Value
    {
        get => Box.Value!;
        set => Box.Value = value;
    }

    private StrongBox<T> Box
    {
        get
        {
            if (!GameLoop.IsRunning)
                return _outside.Value ??= new StrongBox<T>(create());

            var all = GameLoop.Current.Statics;
            if (!all.TryGetValue(this, out object? box))
                all[this] = box = new StrongBox<T>(create());

            return (StrongBox<T>)box;
        }
    }
}
