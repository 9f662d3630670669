/*
 * Checks whom a hole for two colours calls and where its people go. The tests add such a hole to a
 * drawn board, then either ask the pathfinding directly or tap the hole and let the people settle
 * in their boxes.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// A hole for red and blue people.
public sealed class MultiColorPortalTests
{
    /// <summary>
    /// Ten groups of four make 40 people of each colour, more than a hole calls at once.
    /// </summary>
    private const string Crowd = "rrrrrrrrrr/........../bbbbbbbbbb/gggggggggg";

    /// <summary>
    /// The limit of 32 holds for each colour by itself, so 64 may come in all. In rainbow mode it
    /// holds for everybody together, and the blue number is not used.
    /// </summary>
    [Theory]
    [InlineData(Crowd, false, 32, 32)]
    [InlineData("rrrrrrrrrr/........../b", false, 32, 4)]
    [InlineData(Crowd, true, 32, 0)]
    public void ItCallsSoManyOfEachColor(string board, bool isRainbow, int most, int blue)
    {
        using var level = PlayedLevel.With(board, "r", Hole(0, 2));
        var hole = level.Game.LevelStateQuery.AllPortals[0];
        hole.SetRainbowMode(isRainbow, fromBooster: false);

        var called = level.Game.Pathfinding.FindSuitableStickmen(hole).CountBy(static result => result.Stickman.ColorProperty.GetColor()).ToDictionary();
        if (isRainbow)
            Assert.Equal(most, called.Values.Sum());
        else
            Assert.Equal((most, blue, 2), (called[ColorType.Red], called[ColorType.Blue], called.Count));
    }

    /// Blue people need not wait until the red box before theirs is full.
    [Fact]
    public void ItsPeopleFindTheirPlacesBehindAFrontBoxThatIsFillingUp()
    {
        using var level = PlayedLevel.With("r.b/...", "rb", Hole(2, 2));
        int waited = 0;
        GameEvents.OnStickmanArrivedAtSlot.Listen(() => waited++);
        // Blue's box is behind the red one when the tap is made, yet nobody may stop at a slot on
        // the way.
        level.Game.HandleHoleClicked(level.Game.LevelStateQuery.AllPortals[0]);
        level.Settle();

        Assert.Equal((0, AdjudicationResultType.Success), (waited, level.Result));
    }

    /// Twelve people were expected in the large box, but four of them filled the small one first.
    [Fact]
    public void ABoxWhosePeopleWentElsewhereHasRoomForOthers()
    {
        var board = PlayedLevel.Draw("rrr.grR", "r r g", slots: 0);
        // Changed before the level is built. Twelve places and four make room for all sixteen red
        // people.
        board.Targets[0]![0]!.Capacity = 12;
        board.Objects.Add(Hole(6, 0));
        using var level = new PlayedLevel(board);
        level.Game.HandleHoleClicked(level.Game.LevelStateQuery.AllPortals[1]);
        level.Settle();

        // Four of the first twelve took the small box, so the large one has four places free for
        // the last red group. Without slots, counting it as full would stop the game here.
        level.Game.HandleHoleClicked(level.Game.LevelStateQuery.AllPortals[0]);
        Assert.Equal(GameState.Playing, level.Game.State);
    }

    private static MultiColorPortalData Hole(int x, int y) => new() { GridPosition = new(x, y), Size = 2 };
}
