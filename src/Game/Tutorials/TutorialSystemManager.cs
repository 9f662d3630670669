using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tutorials;

/// Takes new players by the hand.
public sealed class TutorialSystemManager : IManager
{
    public bool IsReady => true;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();

    /// Ends with the tour's last stage, or with the level.
    public Task RunLevelTutorial(TutorialData tutorial, GridSystem grid) => Task.CompletedTask;
}
