/*
 * Leads the player from a lost level either back to the board or to another try. Exactly one card
 * is open at a time: the offer, the second chance, the warning or the retry card. Paying, an
 * advert, a purchase and a KeepPlaying message all run through the private GoOn, which locks the
 * buttons, plays the closing animation and then calls Return. Refusing runs through Reject, which
 * puts the warning in between when something is at stake. FillOffer sets the texts, prices and
 * buttons from Data before the first card opens.
 */
using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Asks the popup to go on with the level at once: it has been paid for elsewhere.
public sealed record KeepPlaying : IBaseUIData;

/// The level is lost: first what has happened, then one clear way on. For who has the coins that is to pay and go on,
/// for the others to try again, for a heart.
public sealed class KeepPlayingPopup : PopupBase<KeepPlayingPopupData>
{
    private const float LeaveSeconds = 0.3f;

    /// Who was still tapping the board must not pay by accident.
    private const float SurpriseSeconds = 0.4f;

    /// <summary>
    /// Also tells whether the popup is already leaving: GoOn does nothing once this is off, and
    /// OnShown turns it on again.
    /// </summary>
    private readonly FadeGroup _buttons = new();
    /// <summary>
    /// Covers the cards only, and blocks them for the first moments after showing.
    /// </summary>
    private readonly FadeGroup _surprise = new();
    private readonly LossScene _scene = new() { Anchor = Anchor.Top, Offset = new(0, 124) };
    private readonly Label _message = new() { Width = 720, Anchor = Anchor.Top, Offset = new(0, 496) };
    private readonly PriceButton _pay;
    private readonly PriceButton _payAfterWarning;
    private readonly PriceButton _tryAgain;
    private readonly AdvertButton _watch;
    private readonly AdvertButton _watchAfterWarning;
    private readonly PopupFrame _offer;
    private readonly AreYouSureView _warning;
    private readonly PopupFrame _retry;
    private readonly Button _toSecondChance;
    private readonly CurrencyView _coins = new();
    /// <summary>
    /// Null until Build has run, so Cards and Open must not be used before that.
    /// </summary>
    private PopupFrame _secondChance = null!;
    private FailReason _reason = FailReason.Of(AdjudicationResultType.OutOfSpaceFail);

    public KeepPlayingPopup()
        : base(new(new AdjudicationResult(AdjudicationResultType.OutOfSpaceFail), 1))
    {
        _pay = new PriceButton("Play on", Pay);
        _payAfterWarning = new PriceButton("Play on", Pay);
        // Goes straight to another try, while the cross of the same card opens the retry card
        // first. Both pass through Reject.
        _tryAgain = new PriceButton("Try again", () => Reject(Retry), "heart-red");
        _watch = new AdvertButton("ego_rewarded", "Free", GoOnForAdvert);
        _watchAfterWarning = new AdvertButton("ego_rewarded", "Free", GoOnForAdvert) { Anchor = Anchor.Bottom, Offset = new(0, 150) };
        _offer = new PopupFrame("Out of space!", () => Reject(OpenRetry))
        {
            _scene,
            _message,
            new Column { Gap = 26, Anchor = Anchor.Bottom, Offset = new(0, -56), Children = { _watch, _pay, _tryAgain } },
        };
        // It lies beside the cards, not in one, so Open and GoOn have to switch it themselves. The
        // lambda matters: _secondChance is still null here and is read only at the tap.
        _toSecondChance = new Button("Second chance", () => Open(_secondChance))
        {
            Style = ButtonStyle.Violet,
            Size = new(560, 110),
            Anchor = Anchor.Bottom,
            Offset = new(0, -110),
            Children = { new Toy("gift", 130) { Anchor = Anchor.Left, Offset = new(-40, -8) } },
        };
        _toSecondChance.Label.Insets = new(96, 8, 32, 8);
        _warning = new AreYouSureView(_payAfterWarning, OfferRetry)
        {
            _watchAfterWarning,
            new Button("Try again", RetryAfterWarning) { Size = new(360, 116), Style = ButtonStyle.Blue, Anchor = Anchor.Bottom, Offset = new(0, -56) },
        };
        _warning.Height = 1040;
        _payAfterWarning.Offset = new(0, -200);
        _retry = new PopupFrame("Try again?")
        {
            new HeartPrice { Anchor = Anchor.Top, Offset = new(0, 160) },
            new Button("Try again", Retry) { Size = new(560, 160), Anchor = Anchor.Bottom, Offset = new(0, -226) },
            new Button("Home", GoHome) { Size = new(360, 116), Style = ButtonStyle.Blue, Anchor = Anchor.Bottom, Offset = new(0, -64) },
        };
    }

    /// <summary>
    /// Worked out anew from the fail count at each reading.
    /// </summary>
    private int Price => ServiceLocator.DataManager.JsonController.GetFailCurrency(Data.FailCount);

    private static bool IsAdvertOffered => EgoRewardedService.CanShow(ServiceLocator.DataManager.level);

    public override void SetData(IBaseUIData? data)
    {
        // The message is only a signal and isn't stored, so the reason and the fail count of the
        // loss stay in Data.
        if (data is KeepPlaying)
            GoOn();
    }

    /// Back to the board, with so many seconds more if the time had run out.
    public void GoOn(float? seconds = null) => GoOn(() => Return(seconds));

    private void GoOn(Action then)
    {
        // The first way on wins. A second tap, or a purchase reported during the closing
        // animation, is dropped, so the continuation that takes the coins can't be run twice.
        if (!_buttons.Interactable)
            return;

        // Closing must not cost a heart on top.
        _buttons.Interactable = false;
        Tween.Fade(Shade, 0, LeaveSeconds).Unscaled();
        _toSecondChance.Active = false;
        foreach (var card in Cards.Where(static card => card.Active))
            Tween.Scale(card, 0, LeaveSeconds, Ease.InBack).Unscaled();

        // Waits just as long as the fade and the shrinking cards take. Unscaled time lets it run
        // out even where game time stands still.
        Tween.Delay(LeaveSeconds, then, this).Unscaled();
    }

    protected override UiElement Build()
    {
        // The two fade groups sit on different objects, so the short block at the start and the
        // lock on leaving don't undo each other.
        Object.Add(_buttons);
        var cards = new UiElement
        {
            _offer,
            _warning,
            _retry,
            (_secondChance = new PopupFrame("Second chance", () => Open(_offer))
            {
                Size = new(940, 960),
                Children =
                {
                    new Label("All of this is yours,\nand the level goes on.") { Width = 800, Anchor = Anchor.Top, Offset = new(0, 130) },
                    new EgoOfferStateController(PurchaseTypeIAP.failBundle1, IAPSource.fail_offer) { Anchor = Anchor.Bottom, Offset = new(0, -56) },
                },
            }),
            _toSecondChance,
            _coins,
        };
        cards.Object.Add(_surprise);
        return cards;
    }

    protected override void OnCreated() => ServiceLocator.BattlePassManager.OnPremiumPurchased.Listen(GoOnForPurchase, this);

    protected override void OnShown()
    {
        _buttons.Interactable = true;
        _surprise.Interactable = false;
        Tween.Delay(SurpriseSeconds, () => _surprise.Interactable = true, this).Unscaled().WhileActive();
        // Undoes the fade that GoOn left on the shade.
        Shade.Alpha = 1;
        FillOffer();
        Open(_offer);
        base.OnShown();
        // The level's own panel goes only after a moment, and only if it is still active. Return
        // brings it back.
        Tween.Delay(LeaveSeconds, static () =>
        {
            if (ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel))
                ServiceLocator.UIManager.Hide(UITypes.GamePlayPanel);
        }, this).Unscaled().WhileActive();
    }

    protected override void OnHidden()
    {
        _watch.Setup(isOffered: false);
        _watchAfterWarning.Setup(isOffered: false);
        base.OnHidden();
    }

    private PopupFrame[] Cards => [_offer, _secondChance, _warning, _retry];

    /// <summary>
    /// Runs on each showing and logs the failure, so it must not be called just to refresh the
    /// card.
    /// </summary>
    private void FillOffer()
    {
        _reason = FailReason.Of(Data.Reason.ResultType);
        TavrinEventManager.LevelFailed(Data.Reason.MoveCount, _reason.AnalyticsKey);
        _offer.Title = _reason.Title;
        _scene.Show(Data.Reason.ResultType);
        _pay.Price = _payAfterWarning.Price = Price;
        // With unlimited hearts another try costs 0, otherwise 1.
        _tryAgain.Price = ServiceLocator.HealthSystem.IsUnlimitedHealthActive() ? 0 : 1;
        _watch.Setup(IsAdvertOffered && Data.Reason.CanGoOn);
        _pay.Active = Data.Reason.CanGoOn;
        // Must follow the lines that switch both buttons, as it reads their state: 868 with
        // neither, 1010 with the advert alone, 1160 with both.
        _offer.Height = 868 + (_watch.Active ? 150 : 0) + (_pay.Active ? 142 : 0);

        // Who can go on and has the coins reads the rescue text and gets paying as the main
        // button. Everybody else reads the advice, with trying again as the main one.
        bool canPay = Data.Reason.CanGoOn && CoinPurchase.CanAfford(Price);
        _message.Text = $"{_reason.Message}\n{(canPay ? _reason.Rescue : _reason.Advice)}";
        (_pay.IsMain, _tryAgain.IsMain) = (canPay, !canPay);
    }

    private void Open(PopupFrame shown)
    {
        foreach (var card in Cards)
            card.Active = card == shown;

        // Seen only beside the offer, and only where the level can go on and the bundle is on
        // sale.
        _toSecondChance.Active = shown == _offer && Data.Reason.CanGoOn && ServiceLocator.IAPManager.IsOnSale(PurchaseTypeIAP.failBundle1);
    }

    private void Pay()
    {
        // Without enough coins the shop opens instead. It gets the reason, the fail count and this
        // popup's type, which is what is needed to show the same loss again.
        if (!CoinPurchase.CanAfford(Price))
        {
            TavrinEventManager.KeepPlayingCantafford(_reason.AnalyticsKey);
            TavrinEventManager.IAPStoreOpened(isAutomatic: true);
            ServiceLocator.UIManager.Switch(UITypes.InGameShopPopup,
                new InGameShopData(true, Data.Reason, UITypes.KeepPlayingPopup, FailCount: Data.FailCount));
            return;
        }

        // The coins are seen to go at once, but are paid when the level goes on: closing the game before costs none.
        _coins.Expect(Price);
        GoOn(() =>
        {
            TavrinEventManager.KeepPlayingPurchased(_reason.AnalyticsKey);
            CoinPurchase.Make(Price, "fail_keep_playing");
            Return();
        });
    }

    private void GoOnForPurchase() => GoOn();

    private void GoOnForAdvert(bool isStillLost)
    {
        // Without a loss that still stands, the advert is neither counted nor answered with more
        // play.
        if (!isStillLost)
            return;

        EgoRewardedService.RegisterWatched(ServiceLocator.DataManager.level);
        GoOn(JsonController.EgoRewardedConfig.vosk_ego_rewarded_seconds_granted);
    }

    private void Return(float? seconds = null)
    {
        // Where no controller is found nothing is resumed, but the popup still closes and the
        // panel returns. Its default data plays no splash.
        GameLoop.Current.Scenes.First<GameplayController>()?.KeepPlaying(seconds);
        Close();
        ServiceLocator.UIManager.Switch(UITypes.GamePlayPanel, new GamePlayPanelData());
    }

    /// Who has something to lose is asked again.
    private void Reject(Action leave)
    {
        // Raised at the first refusal, even if the player then pays on the warning card. The
        // analytics call waits until the refusal is final: here without a warning, otherwise in
        // OfferRetry or RetryAfterWarning.
        GameEvents.OnKeepPlayingRejected.Raise();
        if (!Data.Reason.CanGoOn || !LiveEvents.AtStake.Any())
        {
            TavrinEventManager.KeepPlayingRejected(_reason.AnalyticsKey);
            leave();
            return;
        }

        _watchAfterWarning.Setup(IsAdvertOffered);
        Open(_warning);
    }

    /// <summary>
    /// Closing the warning leads to the retry card, while its own "Try again" button skips that
    /// card.
    /// </summary>
    private void OfferRetry()
    {
        TavrinEventManager.KeepPlayingRejected(_reason.AnalyticsKey);
        OpenRetry();
    }

    private void RetryAfterWarning()
    {
        TavrinEventManager.KeepPlayingRejected(_reason.AnalyticsKey);
        Retry();
    }

    private void OpenRetry() => Open(_retry);

    private void Retry() => GivingUp.TryAgain(Data.Reason.MoveCount, isLost: true);

    private void GoHome() => GivingUp.GoHome(Data.Reason.MoveCount);
}
