/*
 * Plays a small board whose frozen hole holds a number of ice pieces, and checks how many are left
 * after a row of taps and UFO pickups. Each step settles before the next, so every group has left
 * before the ice is read.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class FrozenPortalTests
{
    /// F is the frozen hole, U a UFO that takes its own people.
    [Theory]
    [InlineData(8, "B", 4)]
    [InlineData(8, "BF", 4)]
    [InlineData(8, "BG", 0)]
    [InlineData(8, "BU", 0)]
    [InlineData(3, "B", 0)]
    [InlineData(0, "", 0)]
    public void EverybodyWhoLeavesInAnotherWayMeltsSomeIce(int iceCount, string taps, int left)
    {
        using var level = PlayedLevel.With("B.G./..../b.gr", "b g r", new FrozenPortalData { GridPosition = new(6, 0), Size = 2, IceCount = iceCount });
        var hole = (FrozenPortal)level.Hole('R');
        foreach (char tap in taps)
        {
            if (tap == 'U')
                new UfoPickupService(level.Game).PickupStickmen(level.Game.LevelStateQuery.GetStickmenByColor(ColorType.Red)[0], static () => { });
            else
                level.Game.HandleHoleClicked(tap == 'F' ? hole : level.Hole(tap));

            level.Settle();
        }

        // Four people leaving melt 3 pieces to 0 and not to -1, and the hole accepts people only
        // at 0.
        Assert.Equal((left, left == 0), (hole.RemainingIceCount, hole.IsAccepting()));
    }
}
