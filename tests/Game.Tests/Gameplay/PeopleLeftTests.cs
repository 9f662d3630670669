/*
 * Checks when OnPeopleLeft is raised for three ways of leaving: a move and a rescue raise it at
 * once, the UFO some time later. The listener notes how many people are still idle at that moment.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class PeopleLeftTests
{
    /// Whoever waits for them finds them gone, and hears of a UFO only when it has them all.
    [Theory]
    [InlineData("move", false)]
    [InlineData("rescue", false)]
    [InlineData("ufo", true)]
    public void ObstaclesHearWhenPeopleHaveLeft(string way, bool takesTime)
    {
        using var level = new PlayedLevel("R.r", "r");
        var (game, people) = (level.Game, level.Game.LevelStateQuery.AllStickmen);
        var idle = new List<int>();
        GameEvents.OnPeopleLeft.Listen(() => idle.Add(game.LevelStateQuery.GetStickmanCountByState(StickmanState.Idle)));
        switch (way)
        {
            case "move":
                game.HandleHoleClicked(level.Hole('R'));
                break;
            case "rescue":
                game.BoardPickup.PickupAndSend(people[0]);
                break;
            default:
                new UfoPickupService(game).PickupStickmen(people[0], static () => { });
                break;
        }

        Assert.Equal(takesTime, idle.Count == 0);
        level.Wait(3);
        // A single entry means that the event came once. Of the four people a rescue takes one and
        // leaves 3; the other ways take them all.
        Assert.Equal([way == "rescue" ? 3 : 0], idle);
    }
}
