using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// Where the player came from, to lead back there.
public sealed record InGameShopData(
    bool IsKeepPlayingShop,
    AdjudicationResult? Reason,
    string UIType,
    BoosterType BoosterType = BoosterType.ExtraSlot,
    int FailCount = 0) : IBaseUIData;

/// Opens in a level when the player is short of coins. There is nothing to buy yet.
public sealed class InGameShopPopup : LevelPopup
{
    private InGameShopData? _data;

    public override void Show(IBaseUIData? data)
    {
        _data = data as InGameShopData;
        base.Show(data);
    }

    protected override UiElement Build() => new UiElement
    {
        new Shade(),
        new PopupFrame("Not enough coins", Close)
        {
            new Picture("piggy") { Size = new(320), Anchor = Anchor.Top, Offset = new(0, 150) },
            new Label("Win levels to earn more.") { Width = 640, Offset = new(0, 130) },
            new Button("Back", Close) { Size = new(520, 150), Anchor = Anchor.Bottom, Offset = new(0, -60) },
        },
        new CurrencyView(),
    };

    private void Close()
    {
        var screens = ServiceLocator.UIManager;
        screens.Hide(UITypes.InGameShopPopup);
        switch (_data)
        {
            case { UIType: UITypes.KeepPlayingPopup, Reason: { } reason }:
                screens.Switch(UITypes.KeepPlayingPopup, new KeepPlayingPopupData(reason, _data.FailCount));
                break;
            case { UIType: UITypes.RefillHeartPopup }:
                screens.Switch(UITypes.RefillHeartPopup, new RefillHeartData(GoHome: true));
                break;
            case { UIType: UITypes.InGameOfferBoosterPopup }:
                screens.Switch(UITypes.InGameOfferBoosterPopup, new InGameOfferBoosterPopupData(_data.BoosterType));
                break;
        }
    }
}
