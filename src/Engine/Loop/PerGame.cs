namespace Scurry.Engine;

/// Something static that belongs to the running game. The next game begins with a new one.
public sealed class PerGame<T>(Func<T> create)
{
    private GameLoop? _game;
    private bool _exists;
    private T _value = default!;

    public T Value
    {
        get
        {
            var game = GameLoop.IsRunning ? GameLoop.Current : null;
            if (!_exists || _game != game)
                (_game, _exists, _value) = (game, true, create());

            return _value;
        }
        set => (_game, _exists, _value) = (GameLoop.IsRunning ? GameLoop.Current : null, true, value);
    }
}
