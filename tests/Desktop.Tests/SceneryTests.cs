using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Desktop.Tests;

/// What the player sees, compared with pictures that were found good.
public sealed class SceneryTests
{
    [Fact]
    public void AFullBoard()
    {
        using var game = new TestGame("Gallery");
        game.Driver.Wait(1);
        game.ExpectPicture("board");
    }

    [Fact]
    public void PopupsStandOverTheirPage()
    {
        using var game = new TestGame("Gallery");
        while (game.Driver.Find("Popups") == null)
            game.Driver.Tap("Next");

        game.Driver.Tap("Win a level");
        game.Driver.Wait(1);
        game.ExpectPicture("popup");

        game.Driver.Tap("Continue");
        game.Driver.Wait(1);
        Assert.Null(game.Driver.Find("Level Complete!"));
    }

    [Fact]
    public void ALevelAtItsStart()
    {
        // A level of its own, since the game's levels change.
        using var game = new TestGame(ScurryGame.FirstScene, assets: Path.Combine(AppContext.BaseDirectory, "Assets"));
        LevelCommands.Start(game.Driver, 2);
        game.Driver.Wait(2);
        game.ExpectPicture("level");
    }
}
