using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Boosters;

public sealed class NewBoosterTests
{
    /// Also when the game is closed and started again on the same level.
    [Fact]
    public void IsPresentedOnce()
    {
        string data = Directory.CreateTempSubdirectory("scurry-test-").FullName;
        Assert.True(IsPresented(data));
        Assert.False(IsPresented(data));
        Directory.Delete(data, recursive: true);
    }

    private static bool IsPresented(string data)
    {
        using var game = new TestGame(ScurryGame.FirstScene, data: data);
        LevelCommands.Start(game.Driver, 1);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(ServiceLocator.BoosterManager.GetActiveLevel(BoosterType.Ufo));
        LevelCommands.Start(game.Driver, 1);
        game.Driver.Wait(1);
        return ServiceLocator.UIManager.IsActive(UITypes.BoosterUnlockPopup);
    }
}
