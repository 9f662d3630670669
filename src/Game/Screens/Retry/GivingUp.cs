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
        LoseHeart();
        bool canPlay = ServiceLocator.HealthSystem.CanPlayLevel();
        if (canPlay || !isLost)
            Report(moveCount, "retry_fail_game");

        if (!canPlay)
        {
            // Paid with the last heart: closing the game on the card costs no other.
            Settle();
            ServiceLocator.UIManager.Switch(UITypes.RefillHeartPopup, new Economy.RefillHeartData(GoHome: true));
            return;
        }

        if (showsAdvert)
            ServiceLocator.AdsManager.ShowFailInterstitial(ServiceLocator.DataManager.level);

        StartOver();
    }

    public static void GoHome(int moveCount, bool showsAdvert = true)
    {
        LoseHeart();
        Report(moveCount, WentHome);
        if (showsAdvert)
            ServiceLocator.AdsManager.ShowFailInterstitial(ServiceLocator.DataManager.level);

        Leave();
        Home.Open().Forget();
    }

    /// Who has no heart for another try. That the level was given up is known already.
    public static void GoHomeWithoutHearts(int moveCount)
    {
        LoseHeart();
        TavrinEventManager.LevelFailed(moveCount, WentHome);
        Leave();
        Home.Open().Forget();
    }

    /// The heart has been settled already. So is the level, before the curtain falls: who closes the game now pays no second one.
    public static void StartOver()
    {
        Settle();
        Restart().Forget();
    }

    private static async Task Restart()
    {
        using var hole = new HoleCurtain();
        await hole.Swallow();
        HideScreens();
        await ServiceLocator.GameLauncher.RestartLevel();
    }

    private static void LoseHeart()
    {
        ServiceLocator.HealthSystem.LoseHealth(resetCooldown: true);
        Feedback.Moment("heart-lost");
    }

    private static void Leave()
    {
        Settle();
        HideScreens();
    }

    private static void Settle()
    {
        Platform.Current.Settings.Delete("Rarodo");
        LevelEnd.GivenUp();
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
