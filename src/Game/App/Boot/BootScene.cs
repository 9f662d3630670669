using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Screens;

namespace Scurry.Game.App;

/// What the player sees while the game starts, and the way from there to the first screen.
/// Nobody who answers late, or not at all, keeps the player here.
public static class BootScene
{
    private const float FillSeconds = 1.2f;
    private const string Apology = "Something went wrong.\nPlease start the game again.";

    public static void Build(SceneObject scene)
    {
        new BootPicture().Object.Parent = scene;
        Start(scene).Forget();
    }

    private static async Task Start(SceneObject scene)
    {
        var picture = scene.InChildren<BootPicture>()!;
        try
        {
            var installer = new SceneObject("Managers", scene).Add<GameInstaller>();
            await installer.Initialize();
            Introduction.Make();
            TVAdvertisementManager.Instance.Init();
            await picture.Fill(FillSeconds);

            // Whoever quits now wants nothing more.
            if (!picture.Exists)
                return;

            await OpenFirstScreen();
            RarodoStorageManager.GetInstance().Collectibles.Dialog = GiftPopup.Show;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Error(e, "The game could not start");
        }

        // Another screen would have taken its place.
        if (picture.Exists)
            picture.Say(Apology);
    }

    /// New players are in the middle of a level before they have seen a menu.
    private static Task OpenFirstScreen()
    {
        var player = ServiceLocator.DataManager;
        bool isNew = player.level < player.JsonController.mainMenuActiveLevel;
        return isNew && Platform.Current.Settings.GetInt("SaveHeart", 5) != 0 ? LeapIntoLevel() : Home.Open();
    }

    /// The hole that has swallowed everybody takes the player along.
    private static async Task LeapIntoLevel()
    {
        using var hole = new HoleCurtain(BootCrowd.Rim) { From = BootPicture.Hole };
        await hole.Swallow();
        await ServiceLocator.GameLauncher.LaunchGame();
    }
}
