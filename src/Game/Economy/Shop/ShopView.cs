/*
 * Lists the cards for sale in a scrolling column under a switch between payment backends. The
 * constructor builds the cards and joins two events to them: a change of the toggle reaches the
 * cards through SetBackendState, and a granted purchase reaches FlyHome. OnEnabled brings the list
 * up to date whenever the view is enabled again.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// All that can be bought for money, the same in the menu and in a level. What is bought flies from its card to the player.
public sealed class ShopView : UiElement
{
    private const float ToggleRoom = 144;

    private readonly CurrencyView _counter;
    private readonly IAPView[] _cards;
    private readonly ScrollView _list;

    public ShopView(CurrencyView counter, IAPSource source)
    {
        _counter = counter;
        Anchor = Anchor.Stretch;
        // The order here is the order down the list. The coin cards count on coin1 to coin6 being
        // consecutive enum values: i = 5 gives coin6 with the number 6.
        _cards =
        [
            new BundleIAPView(PurchaseTypeIAP.infLife2, source, "Big bundle", isBest: true),
            .. Enumerable.Range(0, 6).Select(i => new CurrencyIAPView(PurchaseTypeIAP.coin1 + i, source, i + 1)),
            new NoAdsIAPView(source),
            new HolePassIAPView(source),
            new BundleIAPView(PurchaseTypeIAP.noAdsBundle, source, "No adverts, and more"),
            new BundleIAPView(PurchaseTypeIAP.infLife1, source, "Small bundle"),
            new BundleIAPView(PurchaseTypeIAP.infLife3, source, "Giant bundle"),
        ];
        Add(_list = new ScrollView
        {
            Anchor = Anchor.Stretch,
            Content = new Column { Gap = 26, FillsAcross = true, Align = Anchor.Top, Padding = new Insets(10, 20, 10, 40), Children = { _cards } },
        });
        Add(Toggle = new BackendToggle { Anchor = Anchor.StretchTop, Insets = new Insets(10, 0) });
        Toggle.Changed += SetBackendState;
        ServiceLocator.IAPManager.OnPurchaseGranted.Listen(FlyHome, this);
    }

    public BackendToggle Toggle { get; }

    public void SetBackendState(PaymentBackendType backend, bool animate)
    {
        // A card that is not active, such as one hidden as sold, takes the new backend without
        // animation.
        foreach (var card in _cards)
            card.SetBackendState(backend, animate && card.Active);
    }

    protected override void OnEnabled()
    {
        foreach (var card in _cards)
            card.HideWhenSold();

        // The list makes room by what Toggle.Active says after Initialize: 144 at the top when the
        // toggle shows, otherwise 0.
        Toggle.Initialize();
        _list.Insets = new Insets(0, Toggle.Active ? ToggleRoom : 0, 0, 0);
        _list.ScrollPosition = Vector2.Zero;
    }

    private void FlyHome(PurchaseTypeIAP type, IAPProductInfo info)
    {
        // The event also comes for purchases that have no card here; their rewards start from the
        // middle of the view.
        var from = Array.Find(_cards, card => card.Type == type)?.ScreenRect.Centre ?? ScreenRect.Centre;
        _counter.Expect(info.Currency);
        RewardFlights.Play(info.Extras.Prepend(new ItemData { ItemType = ItemType.Coin, Quantity = info.Currency }).Select(reward => (reward, from)), _counter).Forget();
    }
}
