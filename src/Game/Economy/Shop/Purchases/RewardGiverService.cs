using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// Payments whose goods the player has. Saved in the same moment as the goods.
public sealed class GrantedPurchases
{
    public List<string> TransactionIds = [];
}

/// Hands over what has been paid for, once.
public static class RewardGiverService
{
    private static GrantedPurchases Granted => ServiceLocator.DataManager.Record<GrantedPurchases>("GrantedPurchases");

    public static bool HasGranted(string transactionId) => Granted.TransactionIds.Contains(transactionId);

    /// Throws when it can't be done now; the player then has nothing of it. Does more, if given, in the same save.
    public static void Grant(PurchaseTypeIAP type, IAPProductInfo info, PaidPurchase paid, Action? more = null)
    {
        var player = ServiceLocator.DataManager;
        bool isAdFree = type is PurchaseTypeIAP.noAds or PurchaseTypeIAP.noAdsBundle;

        // The store hands out again what was bought once. In the web shop every payment is a new one.
        bool isOwned = isAdFree && player.GetNoAdsBuy && !IAPProductRegistry.IsRarodoProductId(paid.ProductId);
        Rarodo.SaveTogether(() =>
        {
            if (type == PurchaseTypeIAP.battlePass)
                ActivatePass();

            if (!isOwned && info.Goods.Count > 0)
                GiverService.Give(info.Goods, IAPProductRegistry.Get(type).TransactionSource ?? "");

            Granted.TransactionIds.Add(paid.TransactionId);
            more?.Invoke();
            if (isAdFree)
                player.NoAdsPurchased();
        });
        if (isOwned)
            return;

        PurchaseTavrinEvents.IAPItemPurchased(paid.ProductId);
        if (type == PurchaseTypeIAP.failBundle1 && ServiceLocator.UIManager.IsActive(UITypes.KeepPlayingPopup))
            ServiceLocator.UIManager.SetData(UITypes.KeepPlayingPopup, new KeepPlaying());
    }

    private static void ActivatePass()
    {
        var seasons = ServiceLocator.BattlePassManager;
        if (!seasons.HasSeasons)
            throw new InvalidOperationException("No season runs whose pass could be given.");

        seasons.ActivatePremiumPass(-1);
    }
}
