using System.Collections.Concurrent;

namespace Scurry.Engine;

/// Brings every continuation, also those of HTTP and websockets, back to the thread that steps the loop.
internal sealed class MainThread : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _posted = new();
    private readonly Thread _thread = Thread.CurrentThread;

    public override void Post(SendOrPostCallback callback, object? state) => _posted.Enqueue((callback, state));

    public override void Send(SendOrPostCallback callback, object? state)
    {
        if (Thread.CurrentThread != _thread)
            throw new InvalidOperationException("Only the main thread may wait for the main thread.");

        callback(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// Runs what is due now. What these callbacks post in turn waits for the next frame.
    public void RunPosted()
    {
        for (int due = _posted.Count; due > 0 && _posted.TryDequeue(out var post); due--)
        {
            try
            {
                post.Callback(post.State);
            }
            catch (Exception e)
            {
                Log.Error(e, "Unhandled error on the main thread");
            }
        }
    }
}
