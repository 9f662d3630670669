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

/// Opens in a level when the player is short of coins. There is nothing to buy yet.
public sealed class InGameShopPopup() : PopupBase<InGameShopData>(new())
{
    protected override UiElement Build() => new UiElement
    {
        new PopupFrame("Not enough coins", GoBack)
        {
            new LevelPause(),
            new Picture("piggy") { Size = new(320), Anchor = Anchor.Top, Offset = new(0, 150) },
            new Label("Win levels to earn more.") { Width = 640, Offset = new(0, 130) },
            new Button("Back", GoBack) { Size = new(520, 150), Anchor = Anchor.Bottom, Offset = new(0, -60) },
        },
        new CurrencyView(),
    };

    private void GoBack()
    {
        var screens = ServiceLocator.UIManager;
        Close();
        switch (Data)
        {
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
