namespace Scurry.Game.App;

/// Where the player is when no level runs. There is no menu yet: the next level begins at once.
public static class Home
{
    public static Task Open() => ServiceLocator.GameLauncher.LaunchGame();
}
