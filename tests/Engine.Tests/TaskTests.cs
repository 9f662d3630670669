namespace Scurry.Engine.Tests;

public sealed class TaskTests : TestGame
{
    [Fact]
    public void FramesRunInTheirOrder()
    {
        var order = new List<string>();
        Loop.HandlingInput += () => order.Add("input");
        Loop.LayingOut += () => order.Add("layout");
        Loop.Scenes.Active.Add(new Witness(order));
        Tween.Run(null, 1, _ => order.Add("tween"));
        Continue(Wait.NextFrame(), () => order.Add("task"));
        Continue(Wait.EndOfFrame(), () => order.Add("end"));

        Loop.Step(0.1f);

        Assert.Equal(["input", "task", "frame", "tween", "after frame", "layout", "end"], order);
    }

    private static async void Continue(Task task, Action then)
    {
        await task;
        then();
    }

    private sealed class Witness(List<string> order) : Component
    {
        protected override void OnFrame() => order.Add("frame");

        protected override void OnAfterFrame() => order.Add("after frame");
    }
}
