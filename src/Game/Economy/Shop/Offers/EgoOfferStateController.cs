/*
 * Sets a store half and a web half of one product in a row and shows those that apply. Both halves
 * are built once and kept; each time the element is enabled, `OnEnabled` asks the shop again which
 * of them to show. The buyer's choice reaches the `buy` callback as the backend of the half that
 * was tapped.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Offers one product where it is of use: for the price of the store, of the web shop, or for both side by side.
public sealed class EgoOfferStateController : UiElement
{
    private readonly PurchaseTypeIAP _type;
    private readonly OfferHalf _store;
    private readonly OfferHalf _web;

    public EgoOfferStateController(PurchaseTypeIAP type, Action<PaymentBackendType> buy)
    {
        _type = type;
        Size = new Vector2(824, OfferHalf.HeightOf(type));
        _store = new OfferHalf(type, PaymentBackendType.StoreIAP, buy);
        _web = new OfferHalf(type, PaymentBackendType.RarodoPayments, buy);
        Add(new Row { Anchor = Anchor.Centre, Children = { _store, _web } });
    }

    public EgoOfferStateController(PurchaseTypeIAP type, IAPSource source)
        : this(type, backend => ServiceLocator.IAPManager.BuyProduct(type, source, backend))
    {
    }

    protected override void OnEnabled()
    {
        var shop = ServiceLocator.IAPManager;
        // A product that the web shop doesn't sell is store only, whatever display mode is set.
        var mode = shop.IsSoldAt(_type, PaymentBackendType.RarodoPayments) ? shop.DirectStore.GetEgoOfferDisplayMode() : EgoOfferDisplayMode.StoreOnly;
        bool isOnSale = shop.IsOnSale(_type);
        // Each half is hidden only by the mode that names the other one, so a mode that is neither
        // shows both. Off sale, both are hidden.
        _store.Active = isOnSale && mode != EgoOfferDisplayMode.RarodoOnly;
        _web.Active = isOnSale && mode != EgoOfferDisplayMode.StoreOnly;
    }
}
