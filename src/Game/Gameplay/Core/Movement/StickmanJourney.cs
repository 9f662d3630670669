namespace Scurry.Game.Gameplay;

/// Follows people from the hole to their target, slot or death. The controller makes one for each level.
public sealed class StickmanJourney(GameplayController game)
{
    /// Those whom the last moves have doomed; once all are safe, taps count again.
    public HashSet<Stickman> PredictedDead { get; } = [];

    /// Listens to targeting, keep playing and the UFO.
    public void Begin()
    {
    }

    public void End() => PredictedDead.Clear();

    /// Nobody dies any more who has not begun to.
    public void ClearDeathQueue()
    {
    }

    /// Sends the next one to death when it is time.
    public void Tick(float deltaTime)
    {
    }

    public void OnStickmanJumpedIntoHole(Stickman stickman)
    {
        if (PredictedDead.Count == 0)
            game.ResumeInput();
    }

    /// Keep playing found a place for somebody dead.
    public void OnRevivedToTarget(Stickman stickman, Target target)
    {
    }
}
