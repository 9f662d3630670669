using System.Runtime.CompilerServices;

namespace Scurry.Engine;

/// One running game: its time, tasks, objects and tweens. It knows no window; whoever owns it steps it,
/// sixty times a second or thousands. There is one at a time on a thread.
public sealed class GameLoop : IDisposable
{
    private const float EvenStep = 1 / 60f;

    [ThreadStatic]
    private static GameLoop? _current;

    private readonly SynchronizationContext? _outerContext;
    private readonly MainThread _mainThread = new();
    private float _due;

    public GameLoop(Platform platform, int seed = 0)
    {
        if (_current != null)
            throw new InvalidOperationException("A game is running already.");

        _current = this;
        Platform = platform;
        Random = new Random(seed);
        _outerContext = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(_mainThread);
        Scenes = new SceneTree();
    }

    public static GameLoop Current => _current ?? throw new InvalidOperationException("No game is running.");

    /// Raised when the game has ended. What is static lies in a PerGame and ends by itself.
    public event Action? Ended;

    /// What PerGame holds, for as long as there is somebody to ask for it.
    internal ConditionalWeakTable<object, object> Statics { get; } = [];

    public static bool IsRunning => _current != null;

    public Platform Platform { get; }

    /// The only source of chance, so that the same seed and taps always give the same game.
    public Random Random { get; }

    public SceneTree Scenes { get; }

    /// What a script or tester can ask for by name. Each part of the game adds its own words.
    public CommandTable Commands { get; } = new();

    /// Raised first in each frame, when the player's taps and keys have just been handed on.
    public event Action? HandlingInput;

    /// Raised after all updates: interface rectangles are settled here.
    public event Action? LayingOut;

    /// The window or a script asks the game to end; the owner of the loop looks at it after each step.
    public bool QuitRequested { get; private set; }

    internal WaitList Waits { get; } = new();

    internal TweenRunner Tweens { get; } = new();

    internal float Delta { get; private set; }

    internal float UnscaledDelta { get; private set; }

    internal float TimeScale { get; set; } = 1;

    internal double Now { get; private set; }

    internal double UnscaledNow { get; private set; }

    internal int Frame { get; private set; }

    /// Lives in steps of one length, however long the frames are, so that the same taps give the same game. That is less
    /// smooth on displays with another pace.
    public bool HasEvenSteps
    {
        get;
        set => (field, _due) = (value, 0);
    }

    public void Quit() => QuitRequested = true;

    /// Lives one frame of the given length.
    public void Step(float seconds)
    {
        if (!HasEvenSteps || seconds == 0)
        {
            Live(seconds);
            return;
        }

        for (_due += seconds; _due >= EvenStep / 2; _due -= EvenStep)
            Live(EvenStep);
    }

    private void Live(float seconds)
    {
        Frame++;
        UnscaledDelta = seconds;
        Delta = seconds * TimeScale;
        UnscaledNow += UnscaledDelta;
        Now += Delta;
        if (Platform.Clock is SteppedClock clock)
            clock.Advance(TimeSpan.FromSeconds(seconds));

        Platform.Input.Deliver();
        Raise(HandlingInput);
        _mainThread.RunPosted();
        Waits.Run(this, endOfFrame: false);
        Scenes.RunStartAndFrame();
        Tweens.Step(Delta, UnscaledDelta);
        Scenes.RunAfterFrame();
        Raise(LayingOut);
        Waits.Run(this, endOfFrame: true);
    }

    private static void Raise(Action? handlers)
    {
        try
        {
            handlers?.Invoke();
        }
        catch (Exception e)
        {
            Log.Error(e, "Frame");
        }
    }

    public void Dispose()
    {
        if (_current != this)
            return;

        Scenes.DestroyAll();

        // From here on, whoever waited for a motion doesn't go on: there is no game left to go on in.
        SynchronizationContext.SetSynchronizationContext(_outerContext);
        Tweens.StopAll();
        _current = null;
        Ended?.Invoke();
    }
}
