/*
 * Shows a HeartOffer with a LevelPause inside; going on starts the level over.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

public sealed record RefillHeartData(bool GoHome) : IBaseUIData;

/// The player wants to try a level again and has no heart left.
public sealed class RefillHeart() : PopupBase<RefillHeartData>(new(GoHome: true))
{
    protected override UiElement Build() => new HeartOffer(GivingUp.StartOver, OpenShop, Leave) { new LevelPause() };

    private static void OpenShop() =>
        ServiceLocator.UIManager.Switch(UITypes.InGameShopPopup, new InGameShopData(true, null, UITypes.RefillHeartPopup));

    /// <summary>
    /// Closes in either case; GoHome, true in the data handed to the base, also sends the player
    /// home.
    /// </summary>
    private void Leave()
    {
        Close();
        if (Data.GoHome)
            GivingUp.GoHomeWithoutHearts(ServiceLocator.TimerManager.MoveCount);
    }
}
