using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// What it costs to leave a level that isn't won: a heart, and everything that counts wins in a row.
internal static class GivingUp
{
    private const string WentHome = "go_menu_fail_game";

    /// The same level from its beginning, if there is a heart left for it. That it was lost may be known already: then
    /// only another try is news.
    public static void TryAgain(int moveCount, bool showsAdvert = true, bool isLost = false)
    {
        bool canPlay = false;
        GiveUp(() =>
        {
            canPlay = ServiceLocator.HealthSystem.CanPlayLevel();
            if (canPlay || !isLost)
                Report(moveCount, "retry_fail_game");
        });
        if (!canPlay)
        {
            ServiceLocator.UIManager.Switch(UITypes.RefillHeartPopup, new Economy.RefillHeartData(GoHome: true));
            return;
        }

        if (showsAdvert)
            ServiceLocator.AdsManager.ShowFailInterstitial(ServiceLocator.DataManager.level);

        StartOver();
    }

    public static void GoHome(int moveCount, bool showsAdvert = true)
    {
        GiveUp(() => Report(moveCount, WentHome));
        if (showsAdvert)
            ServiceLocator.AdsManager.ShowFailInterstitial(ServiceLocator.DataManager.level);

        Leave();
    }

    /// Who has no heart for another try. That the level was given up is known already.
    public static void GoHomeWithoutHearts(int moveCount)
    {
        GiveUp(() => TavrinEventManager.LevelFailed(moveCount, WentHome));
        Leave();
    }

    /// The level has been settled already.
    public static void StartOver() => Restart().Forget();

    private static async Task Restart()
    {
        using var hole = new HoleCurtain();
        await hole.Swallow();
        HideScreens();
        await ServiceLocator.GameLauncher.RestartLevel();
    }

    /// Paid, told and settled in one save: whoever closes the game now pays no second heart.
    private static void GiveUp(Action report)
    {
        Rarodo.SaveTogether(() =>
        {
            ServiceLocator.HealthSystem.LoseHealth(resetCooldown: true);
            report();
            Platform.Current.Settings.Delete("Rarodo");
            LevelEnd.GivenUp();
        });
        Feedback.Moment("heart-lost");
    }

    private static void Leave()
    {
        HideScreens();
        Home.Open().Forget();
    }

    private static void HideScreens()
    {
        ServiceLocator.UIManager.HideAll(BaseUITypes.Popup);
        ServiceLocator.UIManager.HideAll(BaseUITypes.Panel);
    }

    private static void Report(int moveCount, string reason)
    {
        TavrinEventManager.LevelFailed(moveCount, reason);
        TavrinEventManager.GiveUp(moveCount, reason);
    }
}
