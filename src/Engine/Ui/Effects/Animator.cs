namespace Scurry.Engine;

/// Plays an object's motions by name, one at a time:
///   animator.Play("open"); animator.Queue("idle");
/// or by triggers: animator.On("ready", from: "idle", to: "charged"); animator.Trigger("ready");
public sealed class Animator : Component
{
    private readonly Dictionary<string, Motion> _motions = [];
    private readonly Dictionary<SceneObject, Motion.Rest> _rests = [];
    private readonly List<(string Trigger, string? From, string To)> _ways = [];
    private readonly Queue<Motion> _queue = [];
    private TaskCompletionSource? _ending;
    private Motion? _current;
    private float _time;

    /// What a motion raises at its very beginning is still to come.
    private bool _isFresh;

    public Animator(params Motion[] motions)
    {
        foreach (var motion in motions)
            _motions[motion.Name] = motion;
    }

    /// Something that a motion raises on its way.
    public event Action<string>? Happened;

    /// A motion that doesn't loop has come to its end.
    public event Action<string>? Finished;

    public string Current => _current?.Name ?? "";

    public float Speed { get; set; } = 1;

    public bool IsUnscaled { get; set; }

    /// Starts a motion at once, wherever in it (0 to 1). The task ends when it does, or gives way to another.
    public Task Play(string name, float from = 0)
    {
        _queue.Clear();
        if (!_motions.TryGetValue(name, out var motion))
        {
            Log.Warning($"{Name} has no motion \"{name}\".");
            return Task.CompletedTask;
        }

        Begin(motion, from * motion.Seconds);
        _ending = new TaskCompletionSource();
        return _ending.Task;
    }

    /// Plays it after those that are playing or waiting. A looping motion gives way at the end of its round.
    public void Queue(string name)
    {
        if (!_motions.TryGetValue(name, out var motion))
            return;

        if (_current == null)
            Begin(motion, 0);
        else
            _queue.Enqueue(motion);
    }

    /// What a trigger leads to; from any motion when none is named.
    public Animator On(string trigger, string to, string? from = null)
    {
        _ways.Add((trigger, from, to));
        return this;
    }

    public void Trigger(string trigger)
    {
        int way = _ways.FindIndex(way => way.Trigger == trigger && (way.From == null || way.From == Current));
        if (way >= 0)
            Play(_ways[way].To).Forget();
    }

    /// Stops where it is and keeps the pose.
    public void Freeze()
    {
        _queue.Clear();
        _current = null;
        EndWait();
    }

    protected override void OnFrame()
    {
        if (_current is not { } motion)
            return;

        float last = _isFresh ? _time - 1e-6f : _time;
        _isFresh = false;
        _time += (IsUnscaled ? Time.UnscaledDelta : Time.Delta) * Speed;
        bool isOver = _time >= motion.Seconds;
        motion.Show(_rests, MathF.Min(_time, motion.Seconds));
        foreach (string what in motion.EventsBetween(last, MathF.Min(_time, motion.Seconds)).ToArray())
            Happened?.Invoke(what);

        if (!isOver || _current != motion)
            return;

        float beyond = _time - motion.Seconds;
        if (_queue.TryDequeue(out var next))
            Begin(next, beyond);
        else if (motion.Loops)
            (_time, _isFresh) = (motion.Seconds > 0 ? beyond % motion.Seconds : 0, true);
        else
            _current = null;

        if (motion.Loops)
            return;

        EndWait();
        Finished?.Invoke(motion.Name);
    }

    protected override void OnDestroyed() => EndWait();

    private void Begin(Motion motion, float time)
    {
        EndWait();
        foreach (var part in motion.Parts)
        {
            if (!_rests.ContainsKey(part))
                _rests[part] = new Motion.Rest(part, part.LocalPosition, part.LocalRotation, part.LocalScale);
        }

        _current = motion;
        _time = time;
        _isFresh = true;
        motion.Show(_rests, time);
    }

    private void EndWait()
    {
        var ending = _ending;
        _ending = null;
        ending?.TrySetResult();
    }
}
