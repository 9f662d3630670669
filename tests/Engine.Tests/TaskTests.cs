/*
 * Checks in which order the parts of a frame run and when awaited waits finish. The tests drive
 * the loop by hand with Loop.Step, so time passes in known steps and a wait can end no earlier
 * than the step that reaches it. After and Witness write names into the shared list _seen, and its
 * order is what gets compared. Waits must be started before the steps that are to end them.
 */
namespace Scurry.Engine.Tests;

public sealed class TaskTests : TestGame
{
    private readonly List<string> _seen = [];

    [Fact]
    public void FramesRunInTheirOrder()
    {
        Platform.Input.Pointer += _ => _seen.Add("pointer");
        Loop.HandlingInput += () => _seen.Add("input");
        Loop.LayingOut += () => _seen.Add("layout");
        Loop.Scenes.Active.Add(new Witness(_seen));
        Tween.Run(null, 1, _ => _seen.Add("tween"));
        After(Wait.NextFrame(), "task");
        After(Wait.EndOfFrame(), "end");
        Platform.Input.Send(default(PointerEvent));

        Loop.Step(0.1f);

        Assert.Equal(["pointer", "input", "task", "frame", "tween", "after frame", "layout", "end"], _seen);
    }

    [Fact]
    public void WaitsFollowTheirOwnTime()
    {
        Time.Scale = 0.5f;
        After(Wait.Seconds(1), "scaled");
        // With a scale of 0.5, a step of 0.1 s brings scaled time forward by 0.05 s. The real
        // second is therefore over after 10 steps and the scaled one after 20.
        After(Wait.RealSeconds(1), "real");
        bool ready = false;
        After(Wait.Until(() => ready), "until");

        Steps(9);
        Assert.Empty(_seen);
        Steps(1);
        Assert.Equal(["real"], _seen);
        // Set between steps, so the condition is noticed in a later step. It shows up after "real"
        // and before "scaled".
        ready = true;
        Steps(9);
        Assert.Equal(["real", "until"], _seen);
        Steps(1);
        Assert.Equal(["real", "until", "scaled"], _seen);
    }

    [Fact]
    public void UntilGivesUpAfterItsTimeOut()
    {
        var inVain = Wait.Until(() => false, timeout: 0.5f);
        // Four steps make 0.4 s, short of the time-out. The fifth reaches 0.5 s, and the wait then
        // completes with false instead of being cancelled.
        Steps(4);
        Assert.False(inVain.IsCompleted);
        Steps(1);
        Assert.True(inVain.IsCompletedSuccessfully);
        Assert.False(inVain.Result);
    }

    [Fact]
    public void AWaitEndsWithItsObject()
    {
        var witness = Loop.Scenes.Active.Add(new Witness(_seen));
        var wait = Wait.Seconds(1, witness.Lifetime);
        var late = Wait.NextFrame(witness.Lifetime);

        // Destroying the object cancels its waits at once, without a step. A wait begun on the
        // ended lifetime is cancelled from the start.
        witness.Object.Destroy();

        Assert.True(wait.IsCanceled && late.IsCanceled);
        Assert.True(Wait.NextFrame(witness.Lifetime).IsCanceled);
        Steps(20);
    }

    [Fact]
    public void WorkOfOtherThreadsComesBackToTheMainThread()
    {
        int? thread = null;
        ComeBack().Forget();
        // The loop has to be stepped while waiting, because the rest of ComeBack runs on this
        // thread from within a step. Blocking here instead would never let it finish.
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                Loop.Step(0.01f);
                return thread != null;
            },
            10_000));
        Assert.Equal(Environment.CurrentManagedThreadId, thread);

        async Task ComeBack()
        {
            await Task.Run(() => Thread.Sleep(5));
            thread = Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public void ForgottenTasksLogTheirErrors()
    {
        ExpectError("no such hat");
        Fail().Forget();
        Steps(1);
        Assert.Contains(LogLines, line => line.Text.Contains("no such hat"));

        static async Task Fail()
        {
            await Wait.NextFrame();
            throw new InvalidOperationException("no such hat");
        }
    }

    private void Steps(int count)
    {
        for (int i = 0; i < count; i++)
            Loop.Step(0.1f);
    }

    /// <summary>
    /// Being async void, this returns at the first await, and the name is added once the task ends.
    /// </summary>
    private async void After(Task task, string what)
    {
        await task;
        _seen.Add(what);
    }

    private sealed class Witness(List<string> seen) : Component
    {
        protected override void OnFrame() => seen.Add("frame");

        protected override void OnAfterFrame() => seen.Add("after frame");
    }
}
