/*
 * Builds the groups when the level is ready, then passes on each accepted move and each stickman
 * gone into a hole or UFO.
 */
namespace Scurry.Game.Gameplay;

/// Lets all barriers of a level open and close.
public sealed class BarrierObstacleService : ObstacleService
{
    private List<BarrierGroup> _groups = [];

    /// <summary>
    /// Touching barriers share one group, so walls that stand apart are judged apart.
    /// </summary>
    public override void OnLevelReady() =>
        _groups = GridSystem.GroupTouching(LevelState.AllObstacles.OfType<Barrier>()).ConvertAll(barriers => new BarrierGroup(barriers, Grid, LevelState));

    protected override void OnCreated()
    {
        Listen(GameEvents.OnPortalAcceptStickmen, () => _groups.ForEach(static group => group.OnMove()));
        Listen(GameEvents.OnStickmanJumpedIntoPortal, OpenForTheLast);
        Listen(GameEvents.OnStickmanPickedByUfo, OpenForTheLast);
    }

    private void OpenForTheLast() => _groups.ForEach(static group => group.OpenIfNobodyIsOutside());
}
