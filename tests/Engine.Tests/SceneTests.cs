/*
 * Checks when components get their callbacks and what happens to objects that are moved, destroyed
 * or replaced with their scene. A Witness writes the name of each callback into _seen, and Expect
 * compares that list and empties it, so each Expect speaks only of what came since the last one.
 * Maker and Destroyer run a given action from inside a step, to disturb the loop while it is at
 * work. An Expect without words says that nothing was called.
 */
using System.Numerics;

namespace Scurry.Engine.Tests;

public sealed class SceneTests : TestGame
{
    private readonly List<string> _seen = [];

    /// <summary>
    /// Asked anew each time, so after a load it is the new scene.
    /// </summary>
    private SceneObject Scene => Loop.Scenes.Active;

    [Fact]
    public void CallbacksComeInTheirOrder()
    {
        var parent = new SceneObject("Parent") { Active = false };
        parent.Parent = Scene;
        // Under an inactive parent even OnCreated is held back, and a step changes nothing.
        var witness = parent.Add(new Witness(_seen));
        Loop.Step(0.1f);
        Expect();

        parent.Active = true;
        // Switching on calls created and enabled at once; start waits for the next step and comes
        // before the first frame.
        Expect("created", "enabled");
        Loop.Step(0.1f);
        Expect("start", "frame");
        parent.Active = false;
        Loop.Step(0.1f);
        Expect("disabled");
        // Object and component each have a switch, and both must be on: the parent coming back
        // alone calls nothing.
        witness.Enabled = false;
        parent.Active = true;
        Expect();
        witness.Enabled = true;
        Loop.Step(0.1f);
        // Start comes once in a component's life, so it is missing here.
        Expect("enabled", "frame");
        parent.Destroy();
        // Destroying needs no step, and one that is running is disabled first.
        Expect("disabled", "destroyed");
        Assert.False(witness.Exists || parent.Exists);
        Loop.Step(0.1f);
        Expect();
    }

    [Fact]
    public void OneThatIsDestroyedDuringTheFrameLivesNoMore()
    {
        var later = new Witness(_seen);
        // Added before its victim, so its OnFrame runs first. The victim has started by then, but
        // never gets its frame.
        Scene.Add(new Destroyer(() => later));
        Scene.Add(later);

        Loop.Step(0.1f);

        Expect("created", "enabled", "start", "disabled", "destroyed");
    }

    [Fact]
    public void OneThatIsMadeDuringStartStartsInTheSameFrame()
    {
        Scene.Add(new Maker(() => Scene.Add(new Witness(_seen))));
        Loop.Step(0.1f);
        Expect("created", "enabled", "start", "frame");
    }

    [Fact]
    public void AFaultStaysWithItsObject()
    {
        ExpectError("Maker");
        // The one that throws is added first; the Witness after it shows that the step went on.
        Scene.Add(new Maker(() => throw new InvalidOperationException()));
        Scene.Add(new Witness(_seen));
        Loop.Step(0.1f);
        Expect("created", "enabled", "start", "frame");
    }

    [Fact]
    public void ANewParentBringsItsPlaceAndItsSwitch()
    {
        var child = new SceneObject("Child") { LocalPosition = new Vector3(1, 0, 0) };
        // The child has no parent yet, so the Witness hears nothing until it hangs under the
        // active first object.
        child.Add(new Witness(_seen));
        var first = new SceneObject("First", Scene) { LocalPosition = new Vector3(10, 0, 0) };
        var second = new SceneObject("Second", Scene) { LocalRotation = Turn.Degrees(0, 90, 0), Active = false };

        child.Parent = first;
        // 10 from the parent plus 1 of its own.
        Assert.Equal(new Vector3(11, 0, 0), child.Position);
        Expect("created", "enabled");

        child.Parent = second;
        // A quarter turn around Y takes (1, 0, 0) to (0, 0, -1), up to rounding. The new parent is
        // inactive, which disables the Witness.
        Assert.Equal(-1, child.Position.Z, 1e-5);
        Expect("disabled");
        Assert.Empty(first.Children);
        Assert.Null(second.InChildren<Witness>());
        Assert.NotNull(second.InChildren<Witness>(inactiveToo: true));

        // The child hangs under second, so this would close a circle. Below, a destroyed object is
        // refused as a parent too.
        Assert.Throws<InvalidOperationException>(() => second.Parent = child);
        first.Destroy();
        Assert.Throws<InvalidOperationException>(() => child.Parent = first);
    }

    [Fact]
    public void AnotherSceneReplacesAllButWhatIsKept()
    {
        var kept = new SceneObject("Manager", Loop.Scenes.Kept);
        var left = new SceneObject("Hole", Scene);
        Loop.Scenes.Describe("Menu", 2, scene => new SceneObject("Button", scene));
        string? changedTo = null;
        Loop.Scenes.Changed += scene => changedTo = scene.Name;

        // Load only asks for the scene that was described under 2. The change itself comes with
        // the next step, so the old object still exists on the line below.
        var loading = Loop.Scenes.Load(2);
        Assert.True(left.Exists);
        Loop.Step(0.1f);

        Assert.True(loading.IsCompletedSuccessfully);
        Assert.Equal((true, false, "Menu"), (kept.Exists, left.Exists, changedTo));
        Assert.NotNull(Scene.Find("Button"));
    }

    private void Expect(params string[] callbacks)
    {
        Assert.Equal(callbacks, _seen);
        _seen.Clear();
    }

    private sealed class Witness(List<string> seen) : Component
    {
        protected override void OnCreated() => seen.Add("created");

        protected override void OnEnabled() => seen.Add("enabled");

        protected override void OnStart() => seen.Add("start");

        protected override void OnFrame() => seen.Add("frame");

        protected override void OnDisabled() => seen.Add("disabled");

        protected override void OnDestroyed() => seen.Add("destroyed");
    }

    private sealed class Maker(Action onStart) : Component
    {
        protected override void OnStart() => onStart();
    }

    private sealed class Destroyer(Func<Component> victim) : Component
    {
        protected override void OnFrame() => victim().Destroy();
    }
}
