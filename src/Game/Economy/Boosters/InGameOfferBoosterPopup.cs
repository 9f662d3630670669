/*
 * Offers more of a booster for coins or for an advert. The constructor builds the card and its
 * buttons, and OnShown fills them in for Data.Type. BuyBooster pays through CoinPurchase, or
 * switches to the shop when the coins don't reach. The advert ends in Grant, which goes by the
 * type noted at the tap and not by Data.
 */
using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

public sealed record InGameOfferBoosterPopupData(BoosterType Type) : IBaseUIData;

/// Opens when the player wants a booster and has none left: some more of it for coins, or fewer for an advert.
public sealed class InGameOfferBoosterPopup : PopupBase<InGameOfferBoosterPopupData>
{
    private const int SoldTogether = 3;
    private const string RewardedSource = "booster_rw";

    private readonly Picture _picture = new() { Size = new(280), Anchor = Anchor.Top, Offset = new(0, 130) };
    private readonly Label _text = new() { Width = 660, Anchor = Anchor.Top, Offset = new(0, 440) };
    private readonly TimePill _remaining = new() { Anchor = Anchor.TopRight, Offset = new(36, -24) };
    private readonly PriceButton _buy;
    private readonly AdvertButton _watch;
    private readonly PopupFrame _card;

    /// The popup may offer another one by the time the advert ends.
    private BoosterType _watchedFor;

    public InGameOfferBoosterPopup()
        : base(new(BoosterType.ExtraSlot))
    {
        _buy = new PriceButton("Buy", BuyBooster);
        _watch = new AdvertButton(RewardedSource, "", Grant) { Size = new(520, 130), Children = { _remaining } };
        _watch.Tapped += () =>
        {
            _watchedFor = Data.Type;
            TavrinEventManager.BoosterRewardedClicked(Stock.SoldAs);
        };
        _card = new PopupFrame("None left", Close)
        {
            new LevelPause(),
            _picture,
            new Label($"x{SoldTogether}") { Style = TextStyle.Prize, Anchor = Anchor.Top, Offset = new(180, 320) },
            _text,
            new Column { Gap = 32, Anchor = Anchor.Bottom, Offset = new(0, -64), Children = { _watch, _buy } },
        };
    }

    private BoosterStock Stock => BoosterStock.Of(Data.Type);

    protected override UiElement Build() => new UiElement { _card, new CurrencyView() };

    protected override void OnShown()
    {
        (_, _picture.Sprite, _text.Text, _) = BoosterWords.Of(Data.Type);
        // At a price of 0 the button hides coin and figure, and CoinPurchase hands the goods over
        // without payment.
        _buy.Price = Stock.Price;
        _watch.Setup(BoosterRewardedService.CanShow(Data.Type));
        _watch.Words = $"Get {BoosterRewardedService.GetBoosterGranted()}x";
        _remaining.Active = BoosterRewardedService.IsRemainingTextVisible(Data.Type);
        _remaining.Text = $"{BoosterRewardedService.GetRemainingCount(Data.Type)}/{BoosterRewardedService.GetCap(Data.Type)}";
        // Read after Setup, which is told whether an advert is on offer. The taller card has room
        // for both buttons, the lower one for the purchase alone.
        _card.Height = _watch.Active ? 1060 : 900;
        base.OnShown();
    }

    protected override void OnHidden()
    {
        _watch.Setup(isOffered: false);
        base.OnHidden();
    }

    /// While an advert is on its way, nothing else is for sale.
    protected override void OnFrame() => _buy.Interactable = _watch.Interactable;

    private void BuyBooster()
    {
        // Make checks the coins as well, but its false doesn't say why. Asking first lets a lack
        // of coins lead to the shop, which is handed this popup and the booster.
        if (!CoinPurchase.CanAfford(Stock.Price))
        {
            TavrinEventManager.IAPStoreOpened(isAutomatic: true);
            ServiceLocator.UIManager.Switch(UITypes.InGameShopPopup, new InGameShopData(false, null, UITypes.InGameOfferBoosterPopup, Data.Type));
            return;
        }

        var goods = new ItemData { ItemType = Stock.Item, Quantity = SoldTogether };
        // The coins are reported under PurchaseSource, the exchange runs under "buy_booster". On
        // false the popup stays open and no purchase is reported.
        if (!CoinPurchase.Make(Stock.Price, Stock.PurchaseSource, goods, "buy_booster"))
            return;

        TavrinEventManager.BoosterPurchased(Stock.SoldAs);
        Close();
    }

    /// Whoever has left meanwhile still has watched for it.
    private void Grant(bool isStillShown)
    {
        // Not the Stock property, which follows Data.Type: if the tap was for a UFO and the popup
        // now offers a rainbow hole, the UFO stock still gets the reward.
        var stock = BoosterStock.Of(_watchedFor);
        // The watched advert and its reward are saved as one, so neither counts without the other.
        Rarodo.SaveTogether(() =>
        {
            BoosterRewardedService.RegisterWatched(_watchedFor);
            stock.Add(BoosterRewardedService.GetBoosterGranted(), RewardedSource);
        });
        TavrinEventManager.BoosterRewardedCompleted(stock.SoldAs);
        if (isStillShown)
            Close();
    }
}
