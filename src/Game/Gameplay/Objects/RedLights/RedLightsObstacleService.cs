/*
 * Joins touching red lights into groups when the level is ready. Each time people leave, it turns
 * lights yellow and opens the groups that have become yellow throughout.
 */
namespace Scurry.Game.Gameplay;

/// Opens all lights of a group once each of them has turned yellow.
public sealed class RedLightsObstacleService : ObstacleService
{
    private List<List<RedLights>> _closed = [];

    public override void OnLevelReady()
    {
        _closed = GridSystem.GroupTouching(LevelState.AllObstacles.OfType<RedLights>());
        foreach (var group in _closed)
        {
            foreach (var light in group)
                light.LookAround(group);
        }
    }

    protected override void OnCreated() => Listen(GameEvents.OnPeopleLeft, Switch);

    private void Switch()
    {
        foreach (var group in _closed)
            group.ForEach(static light => light.TurnYellowIfFree());

        // FindAll returns a new list, so groups can be removed from _closed inside the loop. A
        // removed group is no longer switched.
        foreach (var group in _closed.FindAll(static group => group.TrueForAll(static light => light.State == RedLights.LightState.Yellow)))
        {
            _closed.Remove(group);
            group.ForEach(static light => light.Open());
        }
    }
}
