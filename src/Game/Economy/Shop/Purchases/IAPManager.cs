using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay.Journey;

namespace Scurry.Game.Economy;

/// Sells for money, in the store and in the web shop: one purchase at a time, from the tap to the goods.
/// First the player has the goods and they are saved, then the payment is confirmed.
public sealed class IAPManager : IManager
{
    private readonly Dictionary<PaymentBackendType, IPaymentBackend> _backends = [];
    private readonly Queue<PaidPurchase> _pendingPurchases = [];
    private string? _purchasing;
    private bool _systemsReady;

    /// What was bought, and what was in it.
    public readonly Signal<PurchaseTypeIAP, IAPProductInfo> OnPurchaseGranted = new();

    public readonly Signal OnDSPurchaseCompleted = new();

    public bool IsReady { get; private set; }

    public IReadOnlyList<PaymentBackendType> AvailableBackends { get; private set; } = [];

    public IAPData IAPData { get; private set; } = new();

    public DirectStoreService DirectStore { get; private set; } = null!;

    public bool IsPurchasing => _purchasing != null;

    public void Initialize(GameInstaller installer, Action onReady)
    {
        AvailableBackends = JsonController.DeserializeJson("available_payment_types", new AvailablePaymentBackendsConfig()).Backends;
        IAPData = JsonController.DeserializeJson("iap_data", new IAPData());
        DirectStore = new DirectStoreService(AvailableBackends);
        LocalWebShop.Current.Begin();
        Open(PaymentBackendType.StoreIAP, new StoreIAPBackend(new LocalStore()));
        Open(PaymentBackendType.RarodoPayments, new RarodoPaymentBackend());
        DeliverOnceShown(installer).Forget();
        IsReady = true;
        onReady();
    }

    public IPaymentBackend ResolveBackend(PaymentBackendType backend) => _backends[backend];

    /// Null while it isn't known.
    public string? GetLocalizedPrice(PurchaseTypeIAP type, PaymentBackendType backend)
    {
        Retry(backend);
        return ResolveBackend(backend).GetLocalizedPrice(IAPProductRegistry.GetProductId(type, backend));
    }

    public bool IsProductAvailable(PurchaseTypeIAP type, PaymentBackendType backend) =>
        ResolveBackend(backend).IsProductAvailable(IAPProductRegistry.GetProductId(type, backend));

    /// What the web shop no longer lists may have been paid for all the same. It then holds as much as in the store.
    public IAPProductInfo GetProductInfo(PurchaseTypeIAP type, PaymentBackendType backend = PaymentBackendType.StoreIAP) =>
        backend == PaymentBackendType.RarodoPayments && DirectStore.GetProductInfoForDS(type) is { Goods.Count: > 0 } web ? web : IAPData.GetProductInfo(type);

    /// False for what the player has, or could do nothing with.
    public bool IsOnSale(PurchaseTypeIAP type) => AvailableBackends.Any(backend => IsSoldAt(type, backend)) && type switch
    {
        PurchaseTypeIAP.noAds or PurchaseTypeIAP.noAdsBundle => !ServiceLocator.DataManager.GetNoAdsBuy,
        PurchaseTypeIAP.battlePass => ServiceLocator.BattlePassManager.IsActive && !ServiceLocator.BattlePassManager.IsPremiumActive(-1),
        _ => true,
    };

    /// The web shop sells what it lists, and what needs no list because it holds nothing that can be counted.
    public bool IsSoldAt(PurchaseTypeIAP type, PaymentBackendType backend) => AvailableBackends.Contains(backend)
        && (backend == PaymentBackendType.StoreIAP || DirectStore.GetProductInfoForDS(type) is { Goods.Count: > 0 } || IAPData.GetProductInfo(type).Goods.Count == 0);

    public void BuyProduct(PurchaseTypeIAP type, IAPSource source, PaymentBackendType backend)
    {
        if (IsPurchasing)
            return;

        if (!ResolveBackend(backend).IsInitialized)
        {
            Retry(backend);
            ShowPurchaseResultPopup(PurchaseResultState.Failed);
            return;
        }

        string key = IAPProductRegistry.GetProductId(type, backend);
        _purchasing = key;
        PurchaseTavrinEvents.IAPItemTapped(key, source);
        ServiceLocator.UIManager.Switch(UITypes.LoadingIAP, new LoadingIAPData(backend));
        ResolveBackend(backend).Purchase(key, () => StopWaiting(key));
    }

    public void RestorePurchases()
    {
        PurchaseTavrinEvents.RestorePurchasedTapped();
        ResolveBackend(PaymentBackendType.StoreIAP).RestorePurchases();
    }

    /// The player can see now what arrives: payments of earlier runs are made good.
    public void SetSystemsReady()
    {
        if (JourneyRecorderService.IsPlaybackActive)
            return;

        _systemsReady = true;
        while (_pendingPurchases.TryDequeue(out var paid))
        {
            PurchaseTavrinEvents.Popup("drain_from_pending", paid.ProductId, "drain", "systems_ready");
            Deliver(paid);
        }
    }

    /// The player doesn't want to wait any longer. What has been paid still arrives.
    public void GiveUp()
    {
        foreach (var backend in _backends.Values)
            backend.GiveUp();

        StopWaiting(_purchasing);
    }

    public static void ShowPurchaseResultPopup(PurchaseResultState state)
    {
        var screens = ServiceLocator.UIManager;
        if (screens.IsActive(UITypes.PurchaseResultPopup))
            screens.HideAll(UITypes.PurchaseResultPopup);

        screens.Show(UITypes.PurchaseResultPopup, new PurchaseResultPopupData(state));
    }

    private void Open(PaymentBackendType kind, IPaymentBackend backend)
    {
        _backends[kind] = backend;
        backend.OnPurchaseCompleted += OnPurchaseCompleted;
        backend.OnPurchaseFailed += OnPurchaseFailed;
        Retry(kind);
    }

    private void Retry(PaymentBackendType backend)
    {
        if (AvailableBackends.Contains(backend) && !ResolveBackend(backend).IsInitialized)
            ResolveBackend(backend).Initialize();
    }

    /// New players see no menu for many levels; for them a level does as well.
    private async Task DeliverOnceShown(GameInstaller installer)
    {
        await Wait.Until(
            () => installer.IsInitialized && (ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel) || ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel)),
            installer.Lifetime);
        SetSystemsReady();
    }

    private void StopWaiting(string? productId)
    {
        if (productId == null || productId != _purchasing)
            return;

        _purchasing = null;
        if (ServiceLocator.UIManager.IsActive(UITypes.LoadingIAP))
            ServiceLocator.UIManager.Hide(UITypes.LoadingIAP);
    }

    private void OnPurchaseCompleted(PaidPurchase paid)
    {
        // A replay is played with a copy of the player's things.
        if (!JourneyRecorderService.IsPlaybackActive && (_systemsReady || paid.ProductId == _purchasing))
        {
            Deliver(paid);
            return;
        }

        _pendingPurchases.Enqueue(paid);
        Log.Info($"[IAPManager] Purchase DEFERRED (systems not ready) | productId={paid.ProductId} | queueSize={_pendingPurchases.Count}");
        PurchaseTavrinEvents.Popup("deferred", paid.ProductId, "deferred", "systems_not_ready");
    }

    private void Deliver(PaidPurchase paid)
    {
        StopWaiting(paid.ProductId);
        if (RewardGiverService.HasGranted(paid.TransactionId))
        {
            paid.Confirm();
            return;
        }

        // A newer version may know it.
        if (IAPProductRegistry.GetPurchaseType(paid.ProductId) is not { } type)
        {
            Log.Error($"[IAPManager] Paid for an unknown product: {paid.ProductId}");
            return;
        }

        bool isWeb = IAPProductRegistry.IsRarodoProductId(paid.ProductId);
        var backend = isWeb ? PaymentBackendType.RarodoPayments : PaymentBackendType.StoreIAP;
        var info = GetProductInfo(type, backend);
        try
        {
            RewardGiverService.Grant(type, info, paid, more: isWeb ? DirectStore.MarkDSPurchase : null);
        }
        catch (Exception e)
        {
            Log.Error(e, $"[IAPManager] {paid.ProductId} could not be handed over; the payment stays open.");
            ShowPurchaseResultPopup(PurchaseResultState.Failed);
            return;
        }

        // With a full disk the next start would know nothing of the goods. It gets the payment again.
        if (!RarodoStorageManager.GetInstance().IsUnwritten)
            paid.Confirm();

        Log.Info($"[IAPManager] Purchase COMPLETED | productId={paid.ProductId} | backend={backend}");
        PurchaseTavrinEvents.Revenue(isWeb ? AttributionToken.Ds_payment : AttributionToken.Store_payment, paid);
        PurchaseTavrinEvents.Popup("completed", paid.ProductId, "completed", backend.ToString());
        OnPurchaseGranted.Raise(type, info);
        if (!isWeb)
            return;

        OnDSPurchaseCompleted.Raise();
        ShowPurchaseResultPopup(PurchaseResultState.Completed);
    }

    private void OnPurchaseFailed(string productId, string reason)
    {
        StopWaiting(productId);
        PurchaseTavrinEvents.IAPItemFailed(productId, reason);
        var state = reason == "UserCancelled" ? PurchaseResultState.Canceled : PurchaseResultState.Failed;
        string name = state.ToString().ToLower(CultureInfo.InvariantCulture);
        Log.Info($"[IAPManager] Purchase {name.ToUpperInvariant()} | productId={productId} | reason={reason}");
        PurchaseTavrinEvents.Popup(name, productId, name, reason);
        ShowPurchaseResultPopup(state);
    }
}
