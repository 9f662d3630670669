/*
 * Puts the shop in a popup over a level and, on closing, reopens the screen that sent the player
 * here. The caller says in `InGameShopData` which screen that was and what it needs to be rebuilt.
 * `Build` hands `GoBack` to the frame, and `GoBack` reads the data to choose the way.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// Where the player came from, to lead back there.
public sealed record InGameShopData(
    bool IsKeepPlayingShop = false,
    AdjudicationResult? Reason = null,
    string UIType = "",
    BoosterType BoosterType = BoosterType.ExtraSlot,
    int FailCount = 0) : IBaseUIData;

/// Opens when the player is short of coins, and leads back to what they were needed for.
public sealed class InGameShopPopup() : PopupBase<InGameShopData>(new())
{
    protected override UiElement Build()
    {
        // One counter for both: `ShopView` works with it, while it sits beside the frame rather
        // than inside it.
        var coins = new CurrencyView();
        return new UiElement
        {
            new PopupFrame("Shop", GoBack)
            {
                Anchor = Anchor.Stretch,
                Insets = new Insets(70, 250, 70, 150),
                Children = { new LevelPause(), new ShopView(coins, IAPSource.game_ui) { Insets = new Insets(30, 116, 30, 26) } },
            },
            coins,
        };
    }

    private void GoBack()
    {
        var screens = ServiceLocator.UIManager;
        Close();
        // A screen that isn't listed here is not reopened; the shop just closes. A new caller that
        // wants the player back needs its own case.
        switch (Data)
        {
            // `KeepPlayingPopup` can't be rebuilt without a reason, so the case also asks for one
            // that isn't null.
            case { UIType: UITypes.KeepPlayingPopup, Reason: { } reason }:
                screens.Switch(UITypes.KeepPlayingPopup, new KeepPlayingPopupData(reason, Data.FailCount));
                break;
            case { UIType: UITypes.RefillHeartPopup }:
                screens.Switch(UITypes.RefillHeartPopup, new RefillHeartData(GoHome: true));
                break;
            case { UIType: UITypes.MenuRefillHeartPopup }:
                screens.Switch(UITypes.MenuRefillHeartPopup);
                break;
            case { UIType: UITypes.InGameOfferBoosterPopup }:
                screens.Switch(UITypes.InGameOfferBoosterPopup, new InGameOfferBoosterPopupData(Data.BoosterType));
                break;
        }
    }
}
