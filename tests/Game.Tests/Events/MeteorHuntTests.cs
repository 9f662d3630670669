/*
 * Follows the stored hunt over wins, matches, restarts and changes of week, without touching the
 * page. Tests act through Manager and its Mediator and compare Hunt with exact numbers that come
 * from HuntGame's settings. The hunt's id carries the Monday it began, 2 or 9 March 2026, and so
 * shows whether a new one has started. Restart sets the day counted from the start of the game,
 * while Pass moves on from the present one.
 */
using Scurry.Game.App;
using Scurry.Game.Events.MeteorHunt;
using Scurry.Game.Gameplay;
using static Scurry.Game.Tests.Events.HuntGame;
using static Scurry.Game.Tests.Events.WeeksGame;

namespace Scurry.Game.Tests.Events;

/// Weeks of hunting, with games that are closed in the middle.
public sealed class MeteorHuntTests : IDisposable
{
    private readonly HuntGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void WinsInARowBringTokensUntilALoss()
    {
        // The first win joins the hunt and earns nothing yet. The next three bring 1, 2 and 3
        // tokens, with 5 at stake. After the loss a win brings 1 again, and the restart moves all
        // 7 from pending to current.
        Assert.False(Manager.IsEventActive);
        Win();
        Assert.Equal((true, "Hunt_02032026", 0), (Manager.IsEventActive, Hunt.EventID, Hunt.PendingTokens));

        Win(3);
        Assert.Equal((6, 0, "x5"), (Hunt.PendingTokens, Hunt.CurrentTokenCount, Manager.AtStake?.Amount));
        GameplayEvents.PublishLevelFail();
        Win();
        _game.Restart(day: 0.1);
        Assert.Equal((0, 7), (Hunt.PendingTokens, Hunt.CurrentTokenCount));
    }

    /// <summary>
    /// A win with no connection, or at level 17 where the hunt asks for 18, must not create a hunt.
    /// </summary>
    [Fact]
    public void NobodyJoinsOfflineOrTooEarly()
    {
        _game.Game.Network.IsOnline = false;
        Win();
        Assert.False(Manager.HasHunt);

        _game.Game.Network.IsOnline = true;
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(17);
        Win();
        Assert.Equal((false, 18), (Manager.HasHunt, Manager.GetNextEventEntranceLevel(17)));
    }

    /// A match is paid once, even if the game ends before the player has seen it, with all it leads to.
    [Fact]
    public void AMatchIsPaidOnceAndLeadsOn()
    {
        var play = Begin(tokens: 12);
        int coins = ServiceLocator.DataManager.Money;
        play.CycleGemMultiplier();
        // A board has to be shuffled before cells open, and from then on its multiplier is fixed,
        // so the second cycle changes nothing and the factor stays 3.
        Assert.False(play.TryRevealMeteor(0));
        play.ShuffleStage();
        play.CycleGemMultiplier();
        // Refused are a cell that is already open, cell 6 outside the board, and cell 1 once the
        // match waits. The three that open cost 3 tokens each, 12 down to 3, but gems come with
        // the confirmation.
        Assert.Equal([true, false, false, true, true, false], new[] { 0, 0, 6, 2, 4, 1 }.Select(play.TryRevealMeteor));
        Assert.Equal((3, 0), (Hunt.CurrentTokenCount, Hunt.CurrentGemCount));

        _game.Restart(day: 8);
        Assert.True(Hunt.IsExpired);
        // The second call finds no pending match and must not pay again. The 30 gems reach two
        // rewards: 50 and 70 coins, and 4 tokens that raise 3 to 7. Two rewards also make the
        // bonus stage due.
        Manager.Mediator.ConfirmMatch();
        Manager.Mediator.ConfirmMatch();
        Assert.Equal((30, 7, coins + 120), (Hunt.CurrentGemCount, Hunt.CurrentTokenCount, ServiceLocator.DataManager.Money));
        Assert.Equal([0, 1], Hunt.ClaimedRewardIndices);
        Assert.Equal((7, true, false), (Hunt.CompletedStageIDs.Single(), Hunt.IsBonusStage, Hunt.IsStageShuffled));

        int ufos = ServiceLocator.DataManager.GetUfoBoosterCount;
        // On the bonus stage a cell costs 1 token despite the multiplier, so 7 becomes 4. The
        // three equal gifts are paid as one, 2 boosters, and the gems stay.
        Play(0, 1, 2);
        Assert.Equal((4, 30, ufos + 2, false), (Hunt.CurrentTokenCount, Hunt.CurrentGemCount, ServiceLocator.DataManager.GetUfoBoosterCount, Hunt.IsBonusStage));
    }

    [Fact]
    public void WhoWinsEverythingWaitsForTheNextWeek()
    {
        // At three times the gems the first board gives 60, the bonus stage none and the last
        // board 30, which makes the final target of 90.
        Begin(tokens: 100).CycleGemMultiplier();
        Play(1, 3, 5);
        Play(0, 1, 2);
        Assert.False(Hunt.IsCompleted);
        Play(0, 2, 4);
        Assert.Equal((true, false), (Hunt.IsCompleted, Manager.IsEventActive));

        Manager.Mediator.CompleteEvent();
        Win();
        _game.Restart(day: 1);
        Win();
        Assert.Equal(("Hunt_02032026", true), (Hunt.EventID, Hunt.IsCompleted));
        // A new week and a win do not replace the finished hunt while the game keeps running. The
        // next start does.
        _game.Pass(days: 7);
        Win();
        Assert.Equal("Hunt_02032026", Hunt.EventID);
        _game.Restart(day: 8);
        Assert.Equal(("Hunt_09032026", 0, true), (Hunt.EventID, Hunt.CurrentGemCount, Manager.IsEventActive));
    }

    [Fact]
    public void AHuntThatIsOverWaitsForThePlayer()
    {
        // One cell is open when the week ends. Wins then earn nothing, but the old hunt stays
        // until it is finalized.
        Begin(tokens: 5).ShuffleStage();
        Manager.Mediator.TryRevealMeteor(0);
        _game.Pass(days: 7);
        Win();
        Assert.Equal((true, 0, "Hunt_02032026"), (Hunt.IsExpired, Hunt.PendingTokens, Hunt.EventID));

        // A clock that was wrong, and then the true end.
        _game.Restart(day: 1);
        Assert.Equal((true, 1), (Manager.IsEventActive, Hunt.RevealedItemIndices.Count));
        // With the week truly over, the half-played board is dropped at the start, though the id
        // changes only with FinalizeExpiredEvent.
        _game.Restart(day: 9);
        Assert.Equal((true, 0), (Hunt.IsExpired, Hunt.RevealedItemIndices.Count));
        Manager.Mediator.FinalizeExpiredEvent();
        Assert.Equal(("Hunt_09032026", 0, true), (Hunt.EventID, Hunt.CurrentTokenCount, Manager.IsEventActive));
    }

    /// <summary>
    /// Here the week is already over when the last target is reached, so CompleteEvent opens the
    /// new hunt directly, with no restart between.
    /// </summary>
    [Fact]
    public void WhoWinsEverythingAfterTheEndGoesOnAtOnce()
    {
        Begin(tokens: 100).CycleGemMultiplier();
        _game.Pass(days: 8);
        Play(1, 3, 5);
        Play(0, 1, 2);
        Play(0, 2, 4);
        Manager.Mediator.CompleteEvent();
        Assert.Equal(("Hunt_09032026", true), (Hunt.EventID, Manager.IsEventActive));
    }

    /// <summary>
    /// The hunt began on 2 March, and the clock then goes back 21 days to 9 February. Its tokens
    /// stay, but its end is drawn in to 16 February, one week from the corrected date, instead of
    /// staying in March.
    /// </summary>
    [Fact]
    public void AClockThatWasAheadMakesNoHuntLonger()
    {
        Begin(tokens: 5);
        _game.Restart(day: -21);
        Assert.Equal((5, true, new DateTime(2026, 2, 16)), (Hunt.CurrentTokenCount, Manager.IsEventActive, Hunt.EventEndTime));
    }
}
