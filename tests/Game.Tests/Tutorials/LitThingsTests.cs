/*
 * Checks, without running a tour, that a grid position named in a stage lights the whole tube
 * standing there.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Tests.Tutorials;

/// What a tour of a level brings out of the dark.
public sealed class LitThingsTests
{
    [Fact]
    public void ATubeIsShownWithItsPeople()
    {
        using var level = PlayedLevel.With("B..", "b", new TubeData { Color = ColorType.Blue, GridPosition = new(2, 0) });
        var data = new TutorialStageData { Highlight = new HighlightData { TargetPositions = [new(2, 0)] } };

        // The stage holds functions that look things up, not the things themselves, hence the
        // second pair of brackets.
        var lit = LevelTutorialLoader.ConvertStage(data, level.Game.Grid).Highlight.TargetResolvers.Single()();

        Assert.Same(level.Obstacle<Tube>().Object, lit);
    }
}
