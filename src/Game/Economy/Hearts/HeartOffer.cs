using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// The player is out of hearts: all of them for coins, one for an advert, or some patience. Whichever it is, it goes on then.
public sealed class HeartOffer : UiElement
{
    private readonly Label _wait = new() { Style = TextStyle.Title, Anchor = Anchor.Top, Offset = new(0, 528) };
    private readonly PriceButton _refill;
    private readonly AdvertButton _watch;
    private readonly PopupFrame _card;
    private readonly Action _goOn;
    private readonly Action _openShop;
    private bool _hasGoneOn;

    public HeartOffer(Action goOn, Action openShop, Action leave)
    {
        (_goOn, _openShop) = (goOn, openShop);
        _refill = new PriceButton("Refill", Refill);
        _watch = new AdvertButton("one_more_life", "+1 heart", Grant) { Size = new(520, 130) };
        Add(_card = new PopupFrame("Out of hearts", leave)
        {
            new Picture("heart-broken") { Size = new(300), Anchor = Anchor.Top, Offset = new(0, 140) },
            new Label("The next heart comes in") { Anchor = Anchor.Top, Offset = new(0, 460) },
            _wait,
            new Column { Gap = 28, Anchor = Anchor.Bottom, Offset = new(0, -64), Children = { _watch, _refill } },
        });
        Add(new CurrencyView());
    }

    private static HealthSystem Hearts => ServiceLocator.HealthSystem;

    private static int Price => RemoteConfig.GetInt("heart_refill_currency", 900);

    protected override void OnEnabled()
    {
        _hasGoneOn = false;
        _watch.Setup(RewardedAdvert.IsAvailable);
        _card.Height = _watch.Active ? 1020 : 900;
    }

    protected override void OnDisabled() => _watch.Setup(isOffered: false);

    /// Who has waited long enough needs nothing of this.
    protected override void OnFrame()
    {
        _wait.Text = Hearts.GetFormattedCooldownTime();
        _refill.Price = Price;
        if (Hearts.CanPlayLevel())
            GoOn();
    }

    /// The offer stays in sight until the way on has opened: nobody sets out twice.
    private void GoOn()
    {
        if (_hasGoneOn)
            return;

        _hasGoneOn = true;
        _goOn();
    }

    private void Refill()
    {
        TavrinEventManager.HeartRefillClicked();
        if (!CoinPurchase.CanAfford(Price))
        {
            TavrinEventManager.HeartRefillCantafford();
            TavrinEventManager.IAPStoreOpened(isAutomatic: true);
            _openShop();
        }
        else if (CoinPurchase.Make(Price, "heart_refill_buy", new ItemData { ItemType = ItemType.FullHeart, Quantity = 1 }))
        {
            TavrinEventManager.HeartRefillPurchased();
            GoOn();
        }
    }

    /// Whoever has left meanwhile still has watched for it.
    private void Grant(bool isStillShown)
    {
        Hearts.GainHealth(resetCooldown: false);
        if (isStillShown)
            GoOn();
    }
}
