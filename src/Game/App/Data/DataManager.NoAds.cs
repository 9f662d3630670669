using Scurry.Engine;

namespace Scurry.Game.App;

/// The no-ads purchase, and the offer that leads to it.
public sealed partial class DataManager
{
    private const int OfferShown = 1;
    private const int OfferPending = 2;

    public void NoAdsPurchased()
    {
        ApplyNoAds();
        ApplyNoAdsAgain().Forget();
    }

    public void ResetNoAdsPurchase()
    {
        PlayerSaveDataStorage.NoAds = false;
        NoAdsPurchasedAction.Raise();
        SaveStorage();
    }

    /// True when the old storage knows of no purchase.
    public bool GetNoAdsBuyPrefs() => Settings.GetInt(NoAdsKey) == 0;

    /// May still be offered.
    public bool GetNoAdsOffer() => Settings.GetInt(NoAdsOfferKey) != OfferShown;

    public void NoAdsOfferShow() => Settings.Set(NoAdsOfferKey, OfferShown);

    public void NoAdsOffer() => NoAdsOfferShow();

    public bool IsNoAdsOfferPending() => Settings.GetInt(NoAdsOfferKey) == OfferPending;

    /// The menu shows the offer next time, unless it has been shown before.
    public void MarkNoAdsOfferPending()
    {
        if (Settings.GetInt(NoAdsOfferKey) == 0)
            Settings.Set(NoAdsOfferKey, OfferPending);
    }

    private void ApplyNoAds()
    {
        PlayerSaveDataStorage.NoAds = true;
        SaveStorage();
        NoAdsPurchasedAction.Raise();
    }

    /// Screens that were still opening during the purchase hear of it, too.
    private async Task ApplyNoAdsAgain()
    {
        await Wait.Seconds(2);
        ApplyNoAds();
    }
}
