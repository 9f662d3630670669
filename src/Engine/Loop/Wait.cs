namespace Scurry.Engine;

/// What tasks on the main thread can wait for. All waits end early, as cancelled, with their token.
public static class Wait
{
    public static Task NextFrame(CancellationToken token = default) =>
        GameLoop.Current.Waits.Add(WaitPhase.Frame, null, 0, token);

    /// After this frame's updates and layout, before it is drawn.
    public static Task EndOfFrame(CancellationToken token = default) =>
        GameLoop.Current.Waits.Add(WaitPhase.EndOfFrame, null, 0, token);

    public static Task Seconds(float seconds, CancellationToken token = default) =>
        GameLoop.Current.Waits.Add(WaitPhase.Scaled, null, Time.Now + seconds, token);

    /// Goes on while the time scale is 0.
    public static Task RealSeconds(float seconds, CancellationToken token = default) =>
        GameLoop.Current.Waits.Add(WaitPhase.Unscaled, null, Time.UnscaledNow + seconds, token);

    /// The condition is tested once per frame, for the first time in the next one.
    public static Task Until(Func<bool> condition, CancellationToken token = default) =>
        GameLoop.Current.Waits.Add(WaitPhase.Frame, condition, 0, token);

    /// Like Until, but gives up after some real seconds. True when the condition came true in time.
    public static async Task<bool> Until(Func<bool> condition, float timeout, CancellationToken token = default)
    {
        double end = Time.UnscaledNow + timeout;
        bool met = false;
        await Until(() => (met = condition()) || Time.UnscaledNow >= end, token);
        return met;
    }
}

public static class TaskExtensions
{
    /// Lets a task go on by itself. Errors are logged; cancellation is a normal end.
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Log.Error(e, "Unobserved task error");
        }
    }

    /// Gives up with a TimeoutException after some scaled seconds. The task itself goes on.
    public static async Task<T> Within<T>(this Task<T> task, float seconds, CancellationToken token = default)
    {
        using var waiting = CancellationTokenSource.CreateLinkedTokenSource(token);
        await Task.WhenAny(task, Wait.Seconds(seconds, waiting.Token));
        waiting.Cancel();
        if (!task.IsCompleted)
        {
            token.ThrowIfCancellationRequested();
            throw new TimeoutException();
        }

        return await task;
    }
}

internal enum WaitPhase
{
    Frame,
    Scaled,
    Unscaled,
    EndOfFrame,
}

internal sealed class WaitList
{
    private sealed class Waiter : TaskCompletionSource
    {
        public WaitPhase Phase;
        public Func<bool>? Condition;
        public double Due;
        public int Since;
        public CancellationToken Token;
        public CancellationTokenRegistration Registration;
    }

    private readonly List<Waiter> _waiting = [];

    public Task Add(WaitPhase phase, Func<bool>? condition, double due, CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return Task.FromCanceled(token);

        var waiter = new Waiter { Phase = phase, Condition = condition, Due = due, Since = Time.Frame, Token = token };
        if (token.CanBeCanceled)
            waiter.Registration = token.Register(static state => ((Waiter)state!).TrySetCanceled(((Waiter)state).Token), waiter);

        _waiting.Add(waiter);
        return waiter.Task;
    }

    /// Ends the waits that are due, in the order in which they began.
    public void Run(GameLoop loop, bool endOfFrame)
    {
        int count = _waiting.Count;
        for (int i = 0; i < count; i++)
        {
            var waiter = _waiting[i];
            if (waiter.Task.IsCompleted || (waiter.Phase == WaitPhase.EndOfFrame) != endOfFrame || !IsDue(waiter, loop))
                continue;

            waiter.Registration.Dispose();
            waiter.TrySetResult();
        }

        _waiting.RemoveAll(static waiter => waiter.Task.IsCompleted);
    }

    private static bool IsDue(Waiter waiter, GameLoop loop)
    {
        switch (waiter.Phase)
        {
            case WaitPhase.Scaled:
                return loop.Now >= waiter.Due - 1e-6;
            case WaitPhase.Unscaled:
                return loop.UnscaledNow >= waiter.Due - 1e-6;
            case WaitPhase.EndOfFrame:
                return true;
        }

        if (waiter.Since == loop.Frame)
            return false;

        try
        {
            return waiter.Condition == null || waiter.Condition();
        }
        catch (Exception e)
        {
            waiter.Registration.Dispose();
            waiter.TrySetException(e);
            return false;
        }
    }
}
