/*
 * Shows a HeartOffer and closes on going on, leaving or opening the shop. The shop is a panel of
 * the main menu where that panel is registered, else a popup of its own.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// The player wants to play, or just more hearts, and has none.
public sealed class MenuRefillHeart : PopupBase
{
    protected override UiElement Build() => new HeartOffer(goOn: Close, OpenShop, leave: Close);

    private void OpenShop()
    {
        Close();
        var screens = ServiceLocator.UIManager;
        if (screens.IsRegistered(UITypes.ShopPanel))
            screens.SetData(UITypes.MainMenuOverlay, new MainMenuOverlayData(UITypes.ShopPanel));
        else
            screens.Switch(UITypes.InGameShopPopup, new InGameShopData(UIType: UITypes.MenuRefillHeartPopup));
    }
}
