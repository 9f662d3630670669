/*
 * Shows the shop in a frame in the menu. One coin counter is both placed beside the frame and
 * handed to ShopView, so bought goods fly to the counter that the player sees here.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// The menu's shop.
public sealed class ShopPanel : PanelBase
{
    public ShopView Content { get; private set; } = null!;

    protected override UiElement Build()
    {
        var coins = new CurrencyView();
        Content = new ShopView(coins, IAPSource.main_ui) { Insets = new Insets(30, 116, 30, 26) };
        return new UiElement
        {
            new PopupFrame("Shop") { Anchor = Anchor.Stretch, Insets = new Insets(78, 250, 78, 240), PopsIn = false, Children = { Content } },
            coins,
        };
    }

    protected override void OnShown()
    {
        TavrinEventManager.IAPStoreOpened(isAutomatic: false);
        base.OnShown();
    }
}
