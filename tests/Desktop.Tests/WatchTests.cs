using System.Numerics;

namespace Scurry.Desktop.Tests;

public sealed class WatchTests : TestGame
{
    /// A dozing game draws seldom, but never so that a countdown skips a second.
    [Fact]
    public void ACountdownThatTicksIsNoticedAndOneThatOnlyMovesIsNot()
    {
        var clock = new Label("0:10");
        new Canvas(1) { clock }.Object.Parent = Loop.Scenes.Active;
        var watch = new Watch();
        watch.Look();

        clock.Offset = new Vector2(0, 5);
        Assert.Equal(Bustle.Some, watch.Look());
        Assert.False(watch.HasNewWords);

        clock.Text = "0:09";
        watch.Look();
        Assert.True(watch.HasNewWords);
        watch.Look();
        Assert.False(watch.HasNewWords);
    }
}
