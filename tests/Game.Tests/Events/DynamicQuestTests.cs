/*
 * Checks the rules of the dynamic quest mostly without its pages. Two theories call the multiplier
 * and progress services directly; the other tests run a QuestGame, where wins first gather as
 * pending tokens, a flush or restart turns them into progress, and steps that are reached become
 * prizes. Quest is the stored state the tests compare, often as one tuple, so that a failure shows
 * the values together. The clock and the connection are moved by hand to see when one quest gives
 * way to the next.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events.DynamicQuest;
using static Scurry.Game.Tests.Events.QuestGame;
using static Scurry.Game.Tests.Events.WeeksGame;

namespace Scurry.Game.Tests.Events;

/// The dynamic quest's rules: its calendar, tokens, steps and prizes.
public sealed class DynamicQuestTests
{
    /// <summary>
    /// Halves round to the even number: 1.5 and 2.5 both give 2, and 3.5 gives 4. The streak and
    /// the bonus are multiplied before rounding, so 1 x 1.5 x 2 is 3, where rounding first would
    /// give 4. A win worth a token never drops below 1, no tokens stay 0, and huge products stop at
    /// 1,000,000.
    /// </summary>
    [Theory]
    [InlineData(1, 1.5f, 1, 2)]
    [InlineData(1, 2.5f, 1, 2)]
    [InlineData(1, 3.5f, 1, 4)]
    [InlineData(1, 0.4f, 1, 1)]
    [InlineData(1, 1.5f, 2, 3)]
    [InlineData(1, 2.5f, 2, 5)]
    [InlineData(0, 2, 2, 0)]
    [InlineData(1, 1e30f, 2, 1_000_000)]
    public void AWinBringsWholeTokens(int tokens, float streak, float bonus, int result) =>
        Assert.Equal(result, DynamicQuestMultiplierService.ApplyMultiplier(tokens, streak, bonus));

    /// <summary>
    /// The steps lie at 5, 10 and 20, and the result names those newly unlocked. From 19, step 1 is
    /// returned too, although 10 was passed before, because it is missing from unlockedStepIndices:
    /// the list decides, not the crossing. Progress stops at 20, and int.MaxValue must not overflow
    /// on the way.
    /// </summary>
    [Theory]
    [InlineData(8, 5, 13, "1")]
    [InlineData(0, 30, 20, "0 1 2")]
    [InlineData(19, int.MaxValue, 20, "1 2")]
    [InlineData(8, 0, 8, "")]
    public void TokensUnlockSteps(int before, int tokens, int after, string steps)
    {
        var state = new DynamicQuestStorageData
        {
            activeProgress = before,
            unlockedStepIndices = before >= 5 ? [0] : [],
            activeEventRewardStepsSnapshot = [.. new[] { 5, 10, 20 }.Select(static tokens => new DynamicQuestRewardStepDefinition { requiredProgress = tokens })],
        };
        Assert.Equal(steps, string.Join(' ', DynamicQuestProgressService.TryAdd(tokens, state)));
        Assert.Equal(after, state.activeProgress);
    }

    /// <summary>
    /// The tuple holds the streak, the plain tokens, those with the streak multiplier, and those
    /// with the doubling as well. The fifth win has a multiplier of 1.5, so it adds 1, then 2, then
    /// 3: (4, 4, 5, 5) becomes (5, 5, 7, 8).
    /// </summary>
    [Fact]
    public void WinsInARowBringMoreUntilOneIsLost()
    {
        using var game = new QuestGame();
        Win(4);
        Assert.Equal((4, 4, 5, 5), Waiting());

        X2BonusService.Activate(30, "test");
        Win();
        Assert.Equal((5, 5, 7, 8), Waiting());

        // A loss resets the streak but keeps what is waiting. The win at level 25 is below the
        // unlock and adds neither a token nor to the streak.
        Lose();
        Player.level = 25;
        Win();
        Assert.Equal((0, 5, 7, 8), Waiting());

        static (int Streak, int Wins, int Tokens, int Doubled) Waiting() => (Quest.winStreak, Quest.pendingTokensRaw, Quest.pendingTokensPreX2, Quest.pendingTokens);
    }

    /// Nobody sees them arrive, but all count. Hearts wait for the player, as their time would run.
    [Fact]
    public void TokensThatWereOnTheirWayWhenTheGameWasKilledCount()
    {
        // Eight wins give 5 tokens for the first four and 2 for each later one, 13 in all, which
        // reaches two steps. The restart pays the coins of step 0 at once and leaves the hearts
        // pending. The second restart shows that nothing is counted or paid again.
        using var game = new QuestGame();
        int coins = Player.Money;
        Win(8);
        game.Restart(day: 1);
        Assert.Equal((13, 0, coins + 50), (Quest.activeProgress, Quest.pendingTokens, Player.Money));
        Assert.Equal("HeartMinutes", Assert.Single(Quest.pendingFullscreenRewards).rewardType);
        Assert.Equal([0], Quest.claimedStepIndices);

        game.Restart(day: 1);
        Assert.Equal((13, coins + 50), (Quest.activeProgress, Player.Money));
    }

    [Fact]
    public void QuestsFollowTheCalendarWhileThereIsAConnection()
    {
        using var game = new QuestGame();
        Win(8);
        // An animated flush adds the tokens but leaves the prizes pending, which is why two are
        // waiting after the change of quest. The win after it stays unflushed.
        Quests.FlushPendingTokens(animated: true);
        Win();
        Assert.Equal(("week", 13, 9), (Quest.activeEventId, Quest.activeProgress, Quest.winStreak));

        // Offline, a quest whose time is up is marked as expired but not replaced. Once online,
        // the next one starts with progress and streak at 0, while the 2 unflushed tokens carry
        // over and the old prizes keep "week" as their source.
        game.Game.Network.IsOnline = false;
        game.Pass(days: 4);
        Assert.Equal(("week", true), (Quest.activeEventId, Quests.IsActiveEventTimeExpired()));

        game.Game.Network.IsOnline = true;
        game.Pass(days: 0.1);
        Assert.Equal(("end", 0, 0, 2, 2), (Quest.activeEventId, Quest.activeProgress, Quest.winStreak, Quest.pendingTokens, Quest.pendingFullscreenRewards.Count));
        Assert.All(Quest.pendingFullscreenRewards, static reward => Assert.Equal("week", reward.sourceEventId));

        // The same id comes back a week later, so the window's start is what tells the two runs
        // apart.
        long start = Quest.activeEventWindowStartUtcTicks;
        game.Pass(days: 7);
        Assert.Equal(("end", true), (Quest.activeEventId, Quest.activeEventWindowStartUtcTicks > start));
    }

    /// <summary>
    /// Offline, the clock is compared with the last date seen online. Going back 29 minutes is
    /// tolerated, while 31 minutes leaves no active quest.
    /// </summary>
    [Theory]
    [InlineData(-29, "week")]
    [InlineData(-31, "")]
    public void AClockThatIsSetBackOfflineEndsTheQuest(int minutes, string quest)
    {
        using var game = new QuestGame();
        game.Game.Network.IsOnline = false;
        var online = ServerTimev2.NowUtc;
        Player.PlayerSaveDataStorage.WelcomeBack.LastOnlineDate = DateTexts.Write(online);
        Quests.Refresh(online.AddMinutes(minutes));
        Assert.Equal(quest, Quest.activeEventId);
    }

    [Fact]
    public void APrizeIsPaidOnce()
    {
        using var game = new QuestGame();
        Win(14);
        Quests.FlushPendingTokens(animated: true);
        int coins = Player.Money;
        // The same list is handed in three times, first in part and then whole. Prizes that have
        // left the queue must be passed over, so the coins grow by 80 in total.
        var prizes = Quests.PeekPendingByEvent("week");
        Assert.Equal(3, prizes.Count);
        Quests.GrantAndDequeueRewards(prizes.Take(1));
        Quests.GrantAndDequeueRewards(prizes);
        Quests.GrantAndDequeueRewards(prizes);
        Assert.Equal((coins + 80, true, 0), (Player.Money, ServiceLocator.HealthSystem.IsUnlimitedHealthActive(), Quest.pendingFullscreenRewards.Count));
        Assert.True(Quest.IsActiveEventFullyResolved());
    }

    [Fact]
    public void EachQuestIsToldFromItsStartToItsEnd()
    {
        using var game = new QuestGame();
        game.Restart(day: 0.5);
        Win(4);
        Player.SaveStorage();
        // A flush without animation claims the coin prize straight away, so "reward_claimed"
        // follows "step_completed" with no tap.
        Quests.FlushPendingTokens(animated: false);
        game.Pass(days: 4);
        // The common prefix and the level are cut off to keep the expected lines short. The date
        // in event_id is the day the quest's window starts: Monday the 2nd, then Friday the 6th.
        string[] told = [.. game.Game.LogLines.Select(static line => line.Text).Where(static text => text.StartsWith("[DQAnalytics]", StringComparison.Ordinal)).Select(static text => text["[DQAnalytics] dynamic_quest_".Length..].Replace(" | level=26,", ""))];
        Assert.Equal(
            [
                "started event_id=week_20260302", "step_completed event_id=week_20260302, step=1, amount=5", "reward_claimed event_id=week_20260302, step=1",
                "progress event_id=week_20260302, step=2, amount=5", "finished event_id=week_20260302, last_step=0", "started event_id=end_20260306",
            ],
            told);
    }
}
