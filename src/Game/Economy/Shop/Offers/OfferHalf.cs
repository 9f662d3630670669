/*
 * Draws one product for one payment backend, with its rewards, price, badge and buy button. The
 * constructor lays out the fixed parts, and `OnEnabled` fills in whatever can change between two
 * showings. `EgoOfferStateController` puts two of these side by side and takes its own height from
 * `HeightOf`, so both agree.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// One product at one place to pay: what is in it, and for how much.
public sealed class OfferHalf : Panel
{
    private readonly PurchaseTypeIAP _type;
    private readonly PaymentBackendType _backend;
    private readonly Grid _rewardContainer = new(2) { Gap = new(20, 14), CellSize = new(150), Anchor = Anchor.Top, Offset = new(0, 78) };
    private readonly OldPrice _storePrice = new() { Anchor = Anchor.Bottom, Offset = new(0, -134) };
    private readonly DsBadgeController _badge = new() { Anchor = Anchor.TopRight, Offset = new(16, -38) };
    private readonly Button _buyButton;

    public OfferHalf(PurchaseTypeIAP type, PaymentBackendType backend, Action<PaymentBackendType> buy)
        : base(backend == PaymentBackendType.StoreIAP ? ShopLook.Store : ShopLook.Web)
    {
        (_type, _backend) = (type, backend);
        bool isWeb = backend == PaymentBackendType.RarodoPayments;
        // The height goes by the store's goods even on the web half, which keeps the two level:
        // 250 for `noAds`, which holds none, and 610 for a coin pack.
        Size = new Vector2(400, HeightOf(type));
        Add(new Label(isWeb ? "Web shop" : "Store") { Anchor = Anchor.Top, Offset = new(0, 14) });
        Add(_rewardContainer);
        Add(_storePrice);
        Add(_buyButton = new Button("", () => buy(backend)) { Style = isWeb ? ButtonStyle.Gold : ButtonStyle.Green, Size = new(270, 104), Anchor = Anchor.Bottom, Offset = new(0, -24) });
        Add(_badge);
    }

    /// Lower where there is nothing to show but the price.
    public static float HeightOf(PurchaseTypeIAP type) =>
        type == PurchaseTypeIAP.battlePass ? 430 : ServiceLocator.IAPManager.GetProductInfo(type).Goods.Count > 0 ? 610 : 250;

    protected override void OnEnabled()
    {
        var shop = ServiceLocator.IAPManager;
        // The price is null while it isn't known. Asking for it also makes the manager try again
        // to connect, so a later showing may have it.
        _buyButton.Text = shop.GetLocalizedPrice(_type, _backend) ?? "Not connected.";
        // Only the web half has a price to compare with, that of the store.
        _storePrice.Text = _backend == PaymentBackendType.StoreIAP ? null : shop.GetLocalizedPrice(_type, PaymentBackendType.StoreIAP);
        _badge.Show(shop.DirectStore.GetShownBadge(_type, _backend));

        var info = shop.GetProductInfo(_type, _backend);
        // The element can be enabled many times; without this the cards would pile up.
        _rewardContainer.Clear();
        if (_type == PurchaseTypeIAP.battlePass)
            _rewardContainer.Add(new Toy("crown", 150));

        // `Extras` leaves coins out, so they are added as the last card, and only if there are
        // some.
        foreach (var reward in info.Currency > 0 ? info.Extras.Append(new ItemData { ItemType = ItemType.Coin, Quantity = info.Currency }) : info.Extras)
        {
            var card = new RewardItem(reward);
            // Marks coins beyond what the store gives: 6000 on the web against 5000 in the store.
            // The store half compares with itself and is never marked.
            card.SetBonusIndicator(reward.ItemType == ItemType.Coin && reward.Quantity > shop.GetProductInfo(_type).Currency);
            _rewardContainer.Add(card);
        }
    }
}
