namespace Scurry.Engine;

/// Something that happens, told to all who listen, in the order in which they came:
///   Listen(GameEvents.OnKeepPlaying, Cheer);
/// A component listens as long as it is running. One that throws is logged, and the others still hear of it.
public sealed class Signal : AnySignal
{
    public void Raise() => Tell(0, static (_, _) => { });
}

public sealed class Signal<T> : AnySignal
{
    public IDisposable Listen(Action<T> answer, Component? listener = null) => Add(answer, listener);

    public void Raise(T value) => Tell(value, static (answer, value) => ((Action<T>)answer)(value));
}

public sealed class Signal<T1, T2> : AnySignal
{
    public IDisposable Listen(Action<T1, T2> answer, Component? listener = null) => Add(answer, listener);

    public void Raise(T1 first, T2 second) =>
        Tell((first, second), static (answer, values) => ((Action<T1, T2>)answer)(values.first, values.second));
}

/// What all signals share: those who listen.
public abstract class AnySignal
{
    /// Replaced, never changed: whoever comes while the signal is told hears the next one.
    private readonly PerGame<Entry[]> _entries = new(static () => []);

    /// For those who only need to know that it happened. Who is no component listens until the result is disposed.
    public IDisposable Listen(Action answer, Component? listener = null) => Add(answer, listener);

    private protected IDisposable Add(Delegate answer, Component? listener)
    {
        var entry = new Entry(this, answer, listener);
        _entries.Value = [.. _entries.Value, entry];
        if (listener != null)
            listener.Destroyed += entry.Dispose;

        return entry;
    }

    private protected void Tell<T>(T what, Action<Delegate, T> tell)
    {
        foreach (var entry in _entries.Value)
        {
            if (!entry.IsListening)
                continue;

            try
            {
                if (entry.Answer is Action answer)
                    answer();
                else
                    tell(entry.Answer, what);
            }
            catch (Exception e)
            {
                Log.Error(e, $"{entry.Answer.Method.DeclaringType?.Name}.{entry.Answer.Method.Name}");
            }
        }
    }

    private sealed class Entry(AnySignal signal, Delegate answer, Component? listener) : IDisposable
    {
        private bool _isOver;

        public Delegate Answer => answer;

        public bool IsListening => !_isOver && listener is not { IsRunning: false };

        public void Dispose()
        {
            _isOver = true;
            signal._entries.Value = Array.FindAll(signal._entries.Value, entry => entry != this);
        }
    }
}
