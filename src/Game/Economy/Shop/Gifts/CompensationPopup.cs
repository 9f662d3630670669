/*
 * Shows the gifts waiting in `Rarodo` and hands them over with one tap. `OnShown` reads them into
 * a `GiftContents`, which fills the shelf. `Claim` then empties the queue, grants the no-adverts
 * right and the pass that `_gifts` names, and plays the rewards into the counter. `OnShown` has to
 * come first, as `Claim` works from what it left in `_gifts`.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// Everything the publisher has sent the player, on one card, to be taken at once.
public sealed class CompensationPopup : PopupBase
{
    private readonly RewardShelf _rewardContainer = new() { Anchor = Anchor.Top, Offset = new(0, 300) };
    private readonly CurrencyView _counter = new();
    private readonly PopupFrame _card = new("A gift!") { Size = new(860, 1000) };
    private readonly Label _message = new() { Width = 720, Anchor = Anchor.Top, Offset = new(0, 130) };
    private readonly Button _claimButton;
    private GiftContents _gifts = new([]);

    public CompensationPopup() =>
        _claimButton = new Button("Claim", () => Claim().Forget()) { Size = new(520, 150), Key = "Escape", Anchor = Anchor.Bottom, Offset = new(0, -60) };

    public override BaseUITypes BaseUIType => BaseUITypes.Blocker;

    protected override UiElement Build()
    {
        _card.Add(_message);
        _card.Add(_rewardContainer);
        _card.Add(_claimButton);
        return new UiElement { _card, _counter };
    }

    protected override void OnShown()
    {
        var waiting = Rarodo.GetPendingCollectibles();
        _gifts = new GiftContents(waiting);
        Shade.Alpha = 1;
        _claimButton.Interactable = true;
        // With several gifts waiting, the message and the button's name come from the first alone.
        _message.Text = waiting.Count > 0 ? waiting[0].Message ?? "" : "";
        _claimButton.Text = waiting.Count > 0 && waiting[0].ButtonName is { Length: > 0 } name ? name : "Claim";
        _rewardContainer.Show(_gifts.Rewards);
        base.OnShown();
    }

    private async Task Claim()
    {
        // Off before anything is handed over, so that a second tap can't start another claim. The
        // next `OnShown` turns it on again.
        _claimButton.Interactable = false;
        ServiceLocator.HapticManager.PlayLight();
        var player = ServiceLocator.DataManager;
        int level = player.level, coins = player.Money;
        Rarodo.SaveTogether(() =>
        {
            while (Rarodo.HasPendingCollectibles())
                Rarodo.ClaimNextCollectible();

            if (_gifts.HasNoAds)
                player.NoAdsPurchased();

            if (_gifts.PremiumBattlePassId is { } season)
                ServiceLocator.BattlePassManager.ActivatePremiumPass(season);

            ServiceLocator.HealthSystem.ProcessPendingCompensation();
        });
        // The gain is taken from the balance, not from the gift list: 1200 coins before and 1700
        // after make 500.
        _counter.Expect(player.Money - coins);
        player.OnCurrencyChanged.Raise();
        player.OnBoosterChanged.Raise();

        // Rewards and cards are paired by position, so the shelf has to keep the order it was
        // given. `Zip` drops whatever has no partner.
        var flights = RewardFlights.Play(_gifts.Rewards.Zip(_rewardContainer.Items, static (reward, card) => (reward, card.ScreenRect.Centre)), _counter);
        await RewardFlights.Leave(this, _card, Shade, flights);

        if (player.level != level)
            MainMenuPanel.Renew();
    }
}
