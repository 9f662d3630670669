using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// The one way into a level.
public sealed class GameLauncher : IManager
{
    public bool IsReady { get; private set; }

    public int CurrentLoadedLevelId { get; private set; }

    /// The level brings its own guided tour.
    public bool IsTutorialLevel { get; private set; }

    public void Initialize(GameInstaller installer, Action onReady)
    {
        IsReady = true;
        onReady();
    }

    /// Without an id, the level that is the player's turn.
    public Task LaunchGame(int overrideLevelId = -1)
    {
        CurrentLoadedLevelId = overrideLevelId;
        return Task.CompletedTask;
    }

    public Task RestartLevel() => LaunchGame();
}
