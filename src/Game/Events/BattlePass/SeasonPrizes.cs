/*
 * Shows the prizes left unclaimed in a season, merged by kind, and gives them all at one tap.
 * OnShown fills the display, Claim books the prizes, and Leave closes the screen after the flight.
 */
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// All that was reached in the season and never claimed, to be taken with one tap.
public sealed class SeasonPrizes : SeasonEndScreen
{
    private readonly PrizeShow _prizes = new();
    private readonly Button _tap;

    public SeasonPrizes() => _tap = new TapAnywhere(Claim) { Name = "Claim" };

    protected override UiElement Build() => new UiElement { _prizes, _tap, Counter };

    protected override void OnShown()
    {
        base.OnShown();
        _tap.Interactable = true;
        _prizes.Show("Your rewards", Pass.GetPendingRewards().Merged());
        Feedback.Moment("reward-open");
    }

    private void Claim()
    {
        // Off before anything else, so that a second tap can't claim twice.
        _tap.Interactable = false;
        // What is on show is what flies, so the counter and the flight need no further look at the
        // pending rewards.
        var prizes = _prizes.Prizes;
        Pass.ClaimPendingRewards();
        Counter.Expect(prizes.Select(static entry => entry.Prize));
        _ = Tween.Fade(_prizes, 0, 0.3f);
        Leave(RewardFlights.Play(prizes, Counter)).Forget();
    }
}
