using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Gameplay.Journey;
using Scurry.Game.Screens;

namespace Scurry.Game.App;

/// Where the game begins, whoever runs it: a window, a script or a test.
public static class ScurryGame
{
    public const string FirstScene = "Boot";
    public const string LevelScene = "GameScene";
    public const string MenuScene = "MenuScene";

    public static void Begin(GameLoop loop, string scene = FirstScene)
    {
        loop.Scenes.Describe(FirstScene, 0, BootScene.Build);
        loop.Scenes.Describe(LevelScene, 1, static _ => { });
        loop.Scenes.Describe(MenuScene, 2, static scene => scene.Attach(new MenuManager()));
        loop.Scenes.Describe("Gallery", 3, Gallery.Gallery.Build);
        LevelCommands.Add(loop.Commands, Console.Out);
        PlayerCommands.Add(loop.Commands);
        ScreenCommands.Add(loop.Commands);
        JourneyCommands.Add(loop.Commands, Console.Out);
        loop.Scenes.Load(scene).Forget();
    }

    /// Shows a recorded level as soon as the game has started, and the menu after it.
    public static async Task Replay(string file)
    {
        await Wait.Until(static () => LevelCommands.HasStarted);
        if (PlaybackController.Play(file) == null)
            Notice.Show("This file is no recording.");
    }
}
