namespace Scurry.Engine;

/// Motions one after another, side by side, or at given times:
///   new Sequence(card).Append(Tween.Scale(card, 1, 0.3f)).Join(Tween.Fade(card, 1, 0.2f)).Wait(0.5f).Call(Leave);
public sealed class Sequence : Tween
{
    private readonly record struct Part(float Start, Tween? Tween, Action? Call);

    private readonly List<Part> _parts = [];
    private float _lastStart;
    private double _shown = -1;
    private int _round;

    public Sequence(object? target = null)
        : base(target, 0, Ease.Linear)
    {
    }

    /// How long it is with what it holds so far.
    public float CurrentLength => Seconds;

    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// Begins together with the part that was added last.
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(float at, Tween tween)
    {
        if (float.IsInfinity(tween.Length))
            throw new ArgumentException("An endless motion cannot be part of a sequence.");

        tween.InSequence = true;
        return Add(new Part(at, tween, null), tween.Length);
    }

    public Sequence Wait(float seconds)
    {
        _lastStart = Seconds;
        Seconds += seconds;
        return this;
    }

    public Sequence Call(Action action) => CallAt(Seconds, action);

    public Sequence CallAt(float at, Action action) => Add(new Part(at, null, action), 0);

    protected override void Apply(int round, float part)
    {
        if (round != _round)
        {
            bool wasBackwards = IsYoyo && _round % 2 == 1;
            ShowAt(wasBackwards ? 0 : Seconds);
            _round = round;
            if (!IsYoyo || wasBackwards)
                Restart();
        }

        ShowAt(part * Seconds);
    }

    internal override void Rewind()
    {
        base.Rewind();
        _round = 0;
        Restart();
    }

    /// Nobody may wait forever for a part of a sequence that was stopped.
    private protected override void OnEnded()
    {
        foreach (var part in _parts)
            part.Tween?.Stop();
    }

    private Sequence Add(Part part, float length)
    {
        // By time, those of the same time in the order they were added.
        int index = _parts.FindLastIndex(other => other.Start <= part.Start) + 1;
        _parts.Insert(index, part);
        _lastStart = part.Start;
        Seconds = Math.Max(Seconds, part.Start + length);
        return this;
    }

    private void Restart()
    {
        _shown = -1;
        foreach (var part in _parts)
            part.Tween?.Rewind();
    }

    private void ShowAt(double now)
    {
        double last = _shown;
        _shown = now;
        if (now < last)
        {
            foreach (var part in Enumerable.Reverse(_parts))
            {
                if (part.Start <= last)
                    part.Tween?.Seek(Math.Max(0, now - part.Start));
            }

            return;
        }

        // A callback may add parts.
        for (int i = 0; i < _parts.Count; i++)
        {
            var (start, tween, call) = _parts[i];
            if (start > now || !IsRunning)
                break;

            if (start > last)
                Guard(call);

            if (tween is not { IsRunning: true })
                continue;

            if (tween.IsOrphaned)
            {
                tween.Stop();
                continue;
            }

            tween.Seek(now - start);
            if (now >= start + tween.Length)
                tween.Finish();
        }
    }
}
