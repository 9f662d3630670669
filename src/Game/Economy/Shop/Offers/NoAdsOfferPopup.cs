/*
 * Offers to remove adverts for money and reports how the offer fares. `OnShown` reports that it
 * was seen, and a tap on either price ends in `BuyNoAds`, which reports the acceptance, starts the
 * purchase and closes.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Comes once, after the first advert between two levels.
public sealed class NoAdsOfferPopup : PopupBase
{
    private const string Offer = "no_ads_main_menu";

    protected override UiElement Build() => new PopupFrame("No more adverts?", Dismiss)
    {
        Size = new(940, 860),
        Children =
        {
            new Picture("shield") { Size = new(260), Anchor = Anchor.Top, Offset = new(0, 130) },
            new Label("Play on from level to level\nwithout a break, for ever.") { Width = 760, Anchor = Anchor.Top, Offset = new(0, 420) },
            new EgoOfferStateController(PurchaseTypeIAP.noAds, BuyNoAds) { Anchor = Anchor.Bottom, Offset = new(0, -56) },
        },
    };

    protected override void OnShown()
    {
        PurchaseTavrinEvents.OfferShow(Offer);
        base.OnShown();
    }

    private void Dismiss()
    {
        ServiceLocator.HapticManager.PlayLight();
        Close();
    }

    /// <summary>
    /// The offer gets this callback rather than an `IAPSource`, since the tap must also be reported
    /// and close the popup. It doesn't wait for the payment: `IAPManager` shows its own waiting
    /// screen, and a failure gets a popup from there.
    /// </summary>
    private void BuyNoAds(PaymentBackendType backend)
    {
        TavrinEventManager.IAPStoreOpened(isAutomatic: true);
        PurchaseTavrinEvents.OfferAccepted(Offer);
        ServiceLocator.IAPManager.BuyProduct(PurchaseTypeIAP.noAds, IAPSource.no_ads_offer, backend);
        Close();
    }
}
