using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

public sealed record InGameOfferBoosterPopupData(BoosterType Type) : IBaseUIData;

/// Opens when the player wants a booster and has none left: some more of it for coins.
public sealed class InGameOfferBoosterPopup : PopupBase<InGameOfferBoosterPopupData>
{
    private const int SoldTogether = 3;

    private readonly Picture _picture = new() { Size = new(300), Anchor = Anchor.Top, Offset = new(0, 140) };
    private readonly Label _text = new() { Width = 640, Anchor = Anchor.Top, Offset = new(0, 470) };
    private readonly PriceButton _buy;

    public InGameOfferBoosterPopup()
        : base(new(BoosterType.ExtraSlot)) => _buy = new PriceButton("Buy", Buy) { Anchor = Anchor.Bottom, Offset = new(0, -64) };

    protected override UiElement Build() => new UiElement
    {
        new PopupFrame("None left", Close)
        {
            new LevelPause(),
            _picture,
            new Label($"x{SoldTogether}") { Style = TextStyle.Prize, Anchor = Anchor.Top, Offset = new(190, 340) },
            _text,
            _buy,
        },
        new CurrencyView(),
    };

    protected override void OnShown()
    {
        (_picture.Sprite, _text.Text) = (BoosterWords.Of(Data.Type).Picture, BoosterWords.Of(Data.Type).Help);
        _buy.Price = BoosterStock.Of(Data.Type).Price;
        base.OnShown();
    }

    private void Buy()
    {
        var stock = BoosterStock.Of(Data.Type);
        if (!CoinPurchase.CanAfford(stock.Price))
        {
            TavrinEventManager.IAPStoreOpened(isAutomatic: true);
            ServiceLocator.UIManager.Switch(UITypes.InGameShopPopup, new InGameShopData(false, null, UITypes.InGameOfferBoosterPopup, Data.Type));
            return;
        }

        var goods = new ItemData { ItemType = stock.Item, Quantity = SoldTogether };
        if (!CoinPurchase.Make(stock.Price, stock.PurchaseSource, goods, "buy_booster"))
            return;

        TavrinEventManager.BoosterPurchased(stock.SoldAs);
        Close();
    }
}
