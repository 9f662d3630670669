/*
 * Checks whom a Signal reaches when listeners throw, leave, join or stop running, and what it
 * costs in memory. Listeners write into _heard, and the order and number of entries there is the
 * proof. A listener may take the signal's value or ignore it. Listening directly gives back an
 * IDisposable that ends it, while a component that listens through its own Listen hears only while
 * it is active.
 */
using System.Runtime.CompilerServices;

namespace Scurry.Engine.Tests;

public sealed class SignalTests : TestGame
{
    private readonly Signal<int> _signal = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void AFaultOfOneListenerStaysItsOwn()
    {
        ExpectError("too loud");
        _signal.Listen(number => _heard.Add($"first {number}"));
        // Stands between the two others, so "last" is heard only if raising goes on after the
        // throw.
        _signal.Listen(static () => throw new InvalidOperationException("too loud"));
        _signal.Listen(() => _heard.Add("last"));

        _signal.Raise(7);

        Assert.Equal(["first 7", "last"], _heard);
        Assert.Single(LogLines, static line => line.Text.Contains("too loud"));
    }

    [Fact]
    public void AComponentListensWhileItIsRunning()
    {
        var listener = new Listener(_signal, _heard);
        Loop.Scenes.Active.Add(listener);
        foreach (bool active in new[] { true, false, true })
        {
            listener.Active = active;
            // Raises 1 while active and 0 while not: two entries of 1 mean that the 0 was missed,
            // as is the 2 after destruction.
            _signal.Raise(active ? 1 : 0);
        }

        listener.Object.Destroy();
        _signal.Raise(2);
        Assert.Equal(["1", "1"], _heard);
    }

    [Fact]
    public void WhoLeavesMeanwhileHearsNoMoreAndWhoComesHearsTheNext()
    {
        IDisposable? leaving = null;
        bool hasCome = false;
        _signal.Listen(() =>
        {
            // Leaves before its turn in the same round, so "left" is not heard even once. The
            // newcomer misses the 1 and hears the 2; hasCome keeps the second round from adding
            // another.
            leaving!.Dispose();
            if (!hasCome)
                _signal.Listen(number => _heard.Add($"new {number}"));

            hasCome = true;
        });
        leaving = _signal.Listen(() => _heard.Add("left"));

        _signal.Raise(1);
        _signal.Raise(2);
        Assert.Equal(["new 2"], _heard);
    }

    [Fact]
    public void RaisingLeavesNoRubbish()
    {
        int sum = 0;
        var pair = new Signal<int, string>();
        _signal.Listen(number => sum += number);
        pair.Listen((number, _) => sum += number);
        // The first calls may allocate while code is prepared, so they come before the count
        // begins. They add 2 to the sum and the loop 100 * 2, which makes 202.
        _signal.Raise(1);
        pair.Raise(1, "");

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            _signal.Raise(1);
            pair.Raise(1, "");
        }

        Assert.Equal((202, 0), (sum, GC.GetAllocatedBytesForCurrentThread() - before));
    }

    [Fact]
    public void AForgottenSignalKeepsNobody()
    {
        var listener = ListenAndForget();
        GC.Collect();
        Assert.False(listener.IsAlive);

        // Inlined, the locals could live on in the test's own frame and keep the list from being
        // collected.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference ListenAndForget()
        {
            var signal = new Signal();
            var heard = new List<string>();
            signal.Listen(() => heard.Add("once"));
            signal.Raise();
            return new WeakReference(heard);
        }
    }

    private sealed class Listener(Signal<int> signal, List<string> heard) : Component
    {
        protected override void OnCreated() => Listen(signal, number => heard.Add($"{number}"));
    }
}
