using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class LaserShieldPortalTests
{
    /// The shielded hole is in the middle, with a laser on its left. It opens at the moment of the tap.
    [Theory]
    [InlineData("B.r/.../r.b", "", true)]
    [InlineData("B../r../..b", "B", false)]
    [InlineData("B../.../.b.", "", false)]
    [InlineData("B../.../.b.", "B", true)]
    [InlineData("B.G/b.g/...", "B", false)]
    [InlineData("B.G/b.g/...", "BG", true)]
    public void ItIsShutWhileAnybodyStandsBesideIt(string board, string taps, bool isOpen)
    {
        using var level = PlayedLevel.With(board, "b g r", new LaserShieldPortalData { GridPosition = new(2, 2), Size = 2, LaserSides = [LaserSide.Left] });
        foreach (char tap in taps)
            level.Game.HandleHoleClicked(level.Hole(tap));

        var hole = level.Hole('R');
        Assert.Equal((isOpen, isOpen), (hole.IsAccepting(), hole.CanBeSelectedByRainbow()));
    }
}
