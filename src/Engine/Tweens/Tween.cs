using System.Runtime.CompilerServices;

namespace Scurry.Engine;

/// A motion that runs by itself from the moment it is made:
///   Tween.Scale(box, to: 1, seconds: 0.3f, Ease.OutBack).After(0.1f).Then(Open);
/// It ends when its target is destroyed, can be stopped, awaited, or put into a Sequence.
public partial class Tween
{
    private const double Tolerance = 1e-5;

    private readonly Func<Action<float>>? _begin;
    private readonly Ease _ease;
    private Action<float>? _step;
    private bool _hasBegun;
    private TaskCompletionSource? _ending;
    private double _time;

    /// Begin is called when the motion really starts (after its delay), so that it starts from where things then are.
    protected Tween(object? target, float seconds, Ease ease, Func<Action<float>>? begin = null)
    {
        Target = target;
        Owner = target switch { Component component => component.Object, SceneObject sceneObject => sceneObject, _ => null };
        Seconds = Math.Max(0, seconds);
        _ease = ease;
        _begin = begin;
        GameLoop.Current.Tweens.Add(this);
    }

    public object? Target { get; }

    public bool IsRunning { get; private set; } = true;

    /// With delay and all loops; infinite for endless ones.
    public float Length => Loops < 0 ? float.PositiveInfinity : StartsAfter + Seconds * Loops;

    protected float Seconds { get; set; }

    internal SceneObject? Owner { get; }

    internal bool IsOrphaned => Owner is { Exists: false } || Target is Component { Exists: false };

    internal bool IsUnscaled { get; set; }

    internal bool InSequence { get; set; }

    internal float StartsAfter { get; set; }

    internal int Loops { get; set; } = 1;

    internal bool IsYoyo { get; set; }

    internal bool OnlyWhileActive { get; set; }

    internal Action? Finished { get; set; }

    /// Ends it where it is, or at its end when it is to complete.
    public void Stop(bool complete = false)
    {
        if (!IsRunning)
            return;

        if (complete && Loops >= 0)
            Seek(Length);

        End(finished: complete);
    }

    /// Awaiting ends when the motion does, also when it is stopped.
    public TaskAwaiter GetAwaiter() => AsTask().GetAwaiter();

    public Task AsTask()
    {
        if (!IsRunning)
            return Task.CompletedTask;

        _ending ??= new TaskCompletionSource();
        return _ending.Task;
    }

    internal void Step(float delta)
    {
        if (!IsRunning)
            return;

        if (IsOrphaned || OnlyWhileActive && Owner is { ActiveInScene: false })
        {
            End(finished: false);
            return;
        }

        _time += delta;
        Seek(_time);
        if (IsRunning && _time >= Length - Tolerance)
            End(finished: true);
    }

    /// Shows the motion as it is at a time since its beginning.
    internal void Seek(double time)
    {
        double moving = time - StartsAfter;
        if (moving < 0 && !_hasBegun)
            return;

        if (!_hasBegun)
        {
            Begin();
            _hasBegun = true;
        }

        // Sums of many frames come out a little short of the end, which must be met exactly.
        bool isOver = Loops >= 0 && moving >= Seconds * Loops - Tolerance;
        double rounds = isOver || Seconds == 0 ? Math.Max(1, Loops) : Math.Max(0, moving) / Seconds;
        int round = isOver ? (int)rounds - 1 : (int)rounds;
        double part = rounds - round;
        bool backwards = IsYoyo && round % 2 == 1;
        Apply(round, (float)(backwards ? 1 - part : part));
    }

    internal void Finish() => End(finished: true);

    internal virtual void Rewind()
    {
        _time = 0;
        IsRunning = true;
    }

    private protected virtual void Begin() => _step = _begin?.Invoke();

    /// At an eased part of its way.
    private protected virtual void Show(float part) => _step?.Invoke(part);

    protected virtual void Apply(int round, float part) => Show(_ease.At(part));

    private protected virtual void OnEnded()
    {
    }

    private void End(bool finished)
    {
        if (!IsRunning)
            return;

        IsRunning = false;
        if (finished)
            Guard(Finished);

        OnEnded();
        _ending?.TrySetResult();
        _ending = null;
    }

    /// What a motion calls may fail; the motion still comes to its end, and so does whoever waits for it.
    private protected static void Guard(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception e)
        {
            Log.Error(e, "Tween");
        }
    }
}
