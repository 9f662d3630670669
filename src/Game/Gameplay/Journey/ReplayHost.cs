using Scurry.Game.App;

namespace Scurry.Game.Gameplay.Journey;

/// A level that is only watched: it looks and sounds like the player's own, and changes nothing.
public sealed class ReplayHost(LevelLoader levels) : GameHost(levels)
{
    public override void OnBegun() => Clock.IsPatient = true;

    public override void OnMoved(int moveCount)
    {
    }

    public override void OnWon(GameplayController game, AdjudicationResult result) => Feedback.Sound(SoundType.Win1);

    public override void OnLost(GameplayController game, AdjudicationResult result)
    {
        Feedback.Sound(SoundType.Fail);
        Dismay.Seize(game.LevelStateQuery.AllStickmen);
    }
}
