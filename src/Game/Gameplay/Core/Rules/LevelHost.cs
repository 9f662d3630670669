namespace Scurry.Game.Gameplay;

/// The game around a level: what it gives to the level, and what the level means to it. This one is for a board
/// that is played by itself, without consequences.
public class LevelHost
{
    public virtual GameplayTimerService Clock { get; } = new();

    /// In seconds; null when the level may take as long as it likes.
    public virtual float? TimeLimit => null;

    /// Given to a level whose time has run out when the player goes on.
    public virtual float ExtraSeconds => 40;

    public virtual BoosterManager? Boosters => null;

    /// People still walking to a seat turn round when a target opens.
    public virtual bool ReroutesWalkers => false;

    public virtual void OnBegun()
    {
    }

    public virtual void OnMoved(int moveCount)
    {
    }

    public virtual void OnWon(GameplayController game, AdjudicationResult result)
    {
    }

    /// The player may still go on.
    public virtual void OnLost(GameplayController game, AdjudicationResult result)
    {
    }
}
