using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// A product on its card, with the price of the store or of the web shop. It turns over when the other one is wanted.
public abstract class IAPView : Panel
{
    private const float FlipDuration = 0.3f;
    private const float AskAgainAfter = 1;

    private readonly IAPSource _source;
    private readonly Button _buyButton;
    private Tween? _flipTween;
    private PaymentBackendType _wanted;

    protected IAPView(PurchaseTypeIAP type, IAPSource source, float height)
    {
        (Type, _source) = (type, source);
        Height = height;
        Add(_buyButton = new Button("", Buy) { Size = new(230, 104), Anchor = Anchor.BottomRight, Offset = new(-28, -26) });
        Add(StorePrice);
    }

    public PurchaseTypeIAP Type { get; }

    public PaymentBackendType Backend { get; private set; }

    /// Each kind of card has its own place for it.
    protected DsBadgeController Badge { get; } = new();

    protected OldPrice StorePrice { get; } = new() { Anchor = Anchor.BottomRight, Offset = new(-270, -52) };

    protected bool IsWeb => Backend == PaymentBackendType.RarodoPayments;

    /// What is in it, as it is sold now.
    protected IAPProductInfo Info => Shop.GetProductInfo(Type, Backend);

    protected virtual PanelStyle Look => IsWeb ? ShopLook.Web : ShopLook.Store;

    private static IAPManager Shop => ServiceLocator.IAPManager;

    public void Buy() => Shop.BuyProduct(Type, _source, Backend);

    /// A card whose product isn't sold there keeps the prices of the store.
    public void SetBackendState(PaymentBackendType backend, bool animate = true)
    {
        _wanted = backend;
        if (!Shop.IsSoldAt(Type, backend))
            backend = PaymentBackendType.StoreIAP;

        if (backend == Backend)
            return;

        Backend = backend;
        Badge.Close();
        _flipTween?.Stop(complete: true);
        if (!animate)
        {
            ApplyStateVisuals();
            LoadBadge();
            return;
        }

        // Edge-on nobody sees it change.
        _flipTween = new Sequence(this)
            .Append(Tween.Rotate(this, Turn.Degrees(90, 0, 0), FlipDuration / 2, Ease.InQuad))
            .Call(ApplyStateVisuals)
            .Append(Tween.Rotate(this, Quaternion.Identity, FlipDuration / 2, Ease.OutQuad))
            .Call(LoadBadge)
            .Unscaled();
    }

    protected abstract void LoadProductContent();

    protected override void OnCreated()
    {
        Shop.OnDSPurchaseCompleted.Listen(Renew, this);
        ServiceLocator.DataManager.NoAdsPurchasedAction.Listen(HideWhenSold, this);
        ServiceLocator.BattlePassManager.OnPremiumPurchased.Listen(HideWhenSold, this);
    }

    protected override void OnEnabled()
    {
        ApplyStateVisuals();
        LoadBadge();
    }

    protected override void OnDisabled() => _flipTween?.Stop(complete: true);

    public void HideWhenSold() => Active = Shop.IsOnSale(Type);

    /// The first purchase in the web shop changes what it sells.
    private void Renew()
    {
        SetBackendState(_wanted, animate: false);
        HideWhenSold();
        LoadProductContent();
        LoadBadge();
    }

    private void ApplyStateVisuals()
    {
        Style = Look;
        _buyButton.Style = IsWeb ? ButtonStyle.Gold : ButtonStyle.Green;
        LoadPrice();
        LoadProductContent();
    }

    private void LoadPrice()
    {
        string? price = Shop.GetLocalizedPrice(Type, Backend);
        _buyButton.Text = price ?? "Not connected.";
        StorePrice.Text = IsWeb ? Shop.GetLocalizedPrice(Type, PaymentBackendType.StoreIAP) : null;
        if (price == null)
            Tween.Delay(AskAgainAfter, LoadPrice, this).Unscaled().WhileActive();
    }

    private void LoadBadge() => Badge.Show(Shop.DirectStore.GetShownBadge(Type, Backend));
}
