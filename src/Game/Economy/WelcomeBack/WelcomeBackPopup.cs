/*
 * Shows the gift named by the segment index in its data and hands it over on a single tap. Each
 * showing reads the items from WelcomeBackService, fills the shelf and allows one claim again. The
 * click then reports the claim, has the service give the items, and only afterwards starts the
 * flights and the leaving of the popup.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

public sealed record WelcomeBackPopupData(int SegmentIndex) : IBaseUIData;

/// The gift for somebody who comes back. It lies over everything until it is taken.
public sealed class WelcomeBackPopup() : PopupBase<WelcomeBackPopupData>(new(0))
{
    private readonly RewardShelf _rewardContainer = new() { Anchor = Anchor.Top, Offset = new(0, 280) };
    private readonly CurrencyView _counter = new();
    private readonly PopupFrame _card = new("Welcome back!");
    /// <summary>
    /// Filled when the popup is shown and used again on the claim, so the flights start from the
    /// cards that were laid out for the same list.
    /// </summary>
    private IReadOnlyList<ItemData> _pendingRewards = [];
    private bool _isClaiming;

    public override BaseUITypes BaseUIType => BaseUITypes.Blocker;

    protected override UiElement Build()
    {
        _card.Size = new(860, 980);
        _card.Add(new Label("It was quiet here without you.\nLook what we kept for you!") { Width = 720, Anchor = Anchor.Top, Offset = new(0, 130) });
        _card.Add(_rewardContainer);
        _card.Add(new Button("Claim", OnClaimClicked) { Size = new(520, 150), Key = "Escape", Anchor = Anchor.Bottom, Offset = new(0, -60) });
        return new UiElement { _card, _counter };
    }

    protected override void OnShown()
    {
        Log.Info($"[WelcomeBack] Popup shown, segmentIndex={Data.SegmentIndex}");
        _isClaiming = false;
        Shade.Alpha = 1;
        SetupRewards();
        base.OnShown();
    }

    private void SetupRewards()
    {
        _pendingRewards = WelcomeBackService.GetSegmentItems(Data.SegmentIndex);
        _rewardContainer.Show(_pendingRewards);
    }

    private void OnClaimClicked()
    {
        // A second tap while the popup is leaving would report the claim and play the flights
        // again. Only the next OnShown lifts this.
        if (_isClaiming)
            return;

        _isClaiming = true;
        Log.Info($"[WelcomeBack] Claim clicked, segmentIndex={Data.SegmentIndex}");
        WelcomeBackTavrinEvents.WelcomeBackClaimed(WelcomeBackService.GetRewardPeriod(Data.SegmentIndex), WelcomeBackService.GetInactiveTimeDays());
        _counter.Expect(_pendingRewards);
        WelcomeBackService.ClaimRewards(Data.SegmentIndex);
        // Zip pairs rewards and cards by position and stops at the shorter list, so a reward
        // without a card simply gets no flight.
        var flights = RewardFlights.Play(_pendingRewards.Zip(_rewardContainer.Items, static (reward, card) => (reward, card.ScreenRect.Centre)), _counter);
        RewardFlights.Leave(this, _card, Shade, flights).Forget();
    }
}
