/*
 * Builds an out-of-hearts card for a level, with the wait, a refill for coins and a way out.
 * OnFrame and a successful purchase both lead to GivingUp.StartOver; with too few coins the shop
 * opens instead. Leaving goes home or just closes, as GoHome says.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

public sealed record RefillHeartData(bool GoHome) : IBaseUIData;

/// The player wants to try a level again and has no heart left.
public sealed class RefillHeartPopup : PopupBase<RefillHeartData>
{
    private readonly Label _wait = new() { Style = TextStyle.Title, Offset = new(0, 110) };
    private readonly PriceButton _refill;

    public RefillHeartPopup()
        : base(new(GoHome: false)) => _refill = new PriceButton("Refill", Refill) { Anchor = Anchor.Bottom, Offset = new(0, -64) };

    private static int Price => RemoteConfig.GetInt("heart_refill_currency", 900);

    protected override UiElement Build() => new UiElement
    {
        new PopupFrame("Out of hearts", Leave)
        {
            new LevelPause(),
            new Picture("heart-broken") { Size = new(300), Anchor = Anchor.Top, Offset = new(0, 140) },
            new Label("The next heart comes in") { Offset = new(0, 40) },
            _wait,
            _refill,
        },
        new CurrencyView(),
    };

    protected override void OnShown()
    {
        // Set at each showing, as the configured price may have changed since the last one.
        _refill.Price = Price;
        base.OnShown();
    }

    /// Who has waited long enough plays on at once.
    protected override void OnFrame()
    {
        _wait.Text = ServiceLocator.HealthSystem.GetFormattedCooldownTime();
        // Asked each frame, so a heart that HealthSystem brings meanwhile, or infinite hearts,
        // lead on without a tap.
        if (ServiceLocator.HealthSystem.CanPlayLevel())
            GivingUp.StartOver();
    }

    private void Refill()
    {
        // Asked before the purchase, so that a player short of coins is led to the shop.
        if (!CoinPurchase.CanAfford(Price))
        {
            TavrinEventManager.HeartRefillCantafford();
            TavrinEventManager.IAPStoreOpened(isAutomatic: true);
            ServiceLocator.UIManager.Switch(UITypes.InGameShopPopup, new InGameShopData(true, null, UITypes.RefillHeartPopup));
            return;
        }

        // The purchase can still come to nothing; the popup then stays as it is.
        if (!CoinPurchase.Make(Price, "heart_refill_buy", new ItemData { ItemType = ItemType.FullHeart, Quantity = 1 }))
            return;

        TavrinEventManager.HeartRefillPurchased();
        GivingUp.StartOver();
    }

    private void Leave()
    {
        // GoHome is false in the data the constructor hands to the base, so leaving only closes
        // unless other data says otherwise.
        if (Data.GoHome)
            GivingUp.GoHome(ServiceLocator.TimerManager.MoveCount);
        else
            Close();
    }
}
