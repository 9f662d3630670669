/*
 * Plays the weekly quest event the way a running game drives it, by raising game events and
 * changing the purse, and compares the progress, dates, chests and reports that follow. Most tests
 * open a WeeklyGame with one string of quests per stage, and then act through the names imported
 * from that class, so the game has to be open first. Two tests open a second game on the folder of
 * the first to see what a save brings back. The last two ask EventFactory directly which event a
 * player gets.
 */
using Scurry.Game.App;
using Scurry.Game.Events;
using Scurry.Game.Events.WeeklyQuest;
using Scurry.Game.Gameplay;
using static Scurry.Game.Tests.Events.WeeklyGame;

namespace Scurry.Game.Tests.Events;

public sealed class WeeklyQuestTests
{
    /// <summary>
    /// The order of these ten quests is the order of the numbers in each expected string. An entry
    /// is a kind, a parameter and a goal; EarnCoin and CompleteMeteorHunt have two spaces because
    /// their parameter is empty. Reordering the list means reordering every expected result.
    /// </summary>
    private const string EveryKind = "WinLevel normal 9, WinLevel Consecutive 9, WinLevel FirstTry 9, WinLevel Hard 9, WinLevel VeryHard 9, "
        + "CollectPeople red 9, FillHole LightBlue 9, UseBooster rainbow 9, EarnCoin  90, CompleteMeteorHunt  9";

    /// Each level is what happened in it, and how it ended: "win", "try" (the first one), "hard", "very" or "lost".
    [Theory]
    [InlineData(true, "red red blue box try", "1 1 1 0 0 2 1 0 0 0")]
    [InlineData(true, "rainbow ufo hard, very", "2 2 0 1 1 0 0 1 0 0")]
    [InlineData(true, "win, red box rainbow lost, red win", "2 1 0 0 0 1 0 1 0 0")]
    [InlineData(true, "coins meteor coins coins win", "1 1 0 0 0 0 0 0 90 1")]
    [InlineData(false, "red rainbow coins meteor lost, red box try", "0 0 0 0 0 2 1 0 0 0")]
    public void QuestsCountWhatThePlayerDoes(bool isToured, string levels, string expected)
    {
        using var game = new WeeklyGame(null, isToured, EveryKind);
        // The comma between levels is only for the reader. It has to be split off together with
        // its space, or "hard," would match no case and fall through to the default as an ordinary
        // win.
        foreach (string word in levels.Split([", ", " "], StringSplitOptions.None))
            Do(word);

        Assert.Equal(expected, string.Join(' ', Progress));

        void Do(string word)
        {
            switch (word)
            {
                case "red" or "blue":
                    GameEvents.OnStickmanCollected.Raise(Enum.Parse<ColorType>(word, ignoreCase: true));
                    break;
                case "box":
                    GameEvents.OnTargetFilled.Raise(ColorType.LightBlue);
                    break;
                case "rainbow" or "ufo":
                    Quests.TriggerUseBooster(Enum.Parse<BoosterType>(word, ignoreCase: true));
                    break;
                case "coins":
                    // Three rounds of "coins" earn 120, which stops at the goal of 90. Were
                    // spending taken off, the quest would show only 3 * (40 - 30) = 30.
                    ServiceLocator.DataManager.SetMoney(40);
                    ServiceLocator.DataManager.SetMoney(-30);
                    break;
                case "meteor":
                    ServiceLocator.MeteorHuntManager.OnRewardClaimed.Raise(0);
                    break;
                case "lost":
                    // A loss breaks the run of wins and, in the toured case, drops what was
                    // collected in that level: "win, red box rainbow lost, red win" ends with 2
                    // wins, 1 in a row, 1 red and no box. The booster used in the lost level still
                    // counts.
                    GameplayEvents.PublishLevelFail();
                    LevelCommands.Start(game.Game.Driver, 1);
                    break;
                default:
                    // "win" gets here with all three flags false. So does a misspelt word, which
                    // therefore counts as a plain win instead of failing.
                    GameplayEvents.PublishLevelWin(new LevelWinData(word == "try", word == "hard", word == "very"));
                    break;
            }
        }
    }

    [Fact]
    public void AChestOpensOnceAllItsQuestsAreClaimed()
    {
        using var game = new WeeklyGame("EarnCoin  20, EarnCoin  10", "EarnCoin  100");
        int before = Player.Currency;
        Assert.False(Quests.ClaimStageRewards(0));
        // One payment of 20 finishes both quests of the first stage, since each counts the same
        // coins: 20 of 20 and 10 of 10.
        ServiceLocator.DataManager.SetMoney(20);
        Quests.ClaimQuestReward(Weekly.StageProgressList[0].QuestProgressList[1]);
        // Finished quests are not enough. With only the second one claimed, the chest stays shut
        // and the stage does not move on.
        Assert.Equal((false, 0), (Quests.ClaimStageRewards(0), Weekly.CurrentStageIndex));

        ClaimAll(0);
        // The tuple is evaluated from left to right, so the first claim opens the chest, the
        // second finds it open already, and the index is read after both.
        Assert.Equal((true, false, 1), (Quests.ClaimStageRewards(0), Quests.ClaimStageRewards(0), Weekly.CurrentStageIndex));
        // Of the 120 coins, 20 were paid in above and the other 100 came from claiming. Those 100
        // are just what the quest of the second stage asks for.
        Assert.Equal(before + 120, Player.Currency);

        // Its coins count for the next stage, which is the last.
        ClaimAll(1);
        Assert.Equal((1, true), (Weekly.CurrentStageIndex, Quests.ClaimStageRewards(1)));
        string day = "event_name_id: w1, completion_date: 05-01-2026 10:00";
        // Order matters here. The coins of the first chest finish the second stage before the
        // claim of that chest is itself reported, so stage_reward_claimed for stage 1 already
        // names current_stage 2. Stages are counted from 1 in reports but from 0 in code. From
        // Monday ten o'clock to the next midnight between Sunday and Monday is 6d 14h, and the
        // moments already played make it 6d 13h 59m.
        Assert.Equal(
            [
                "started, Level: 1, Parameters: event_name_id: w1, start_date: 2026-01-05 00:00:00, finish_date: 2026-01-12 00:00:00",
                "quest_completed, Level: 1, Parameters: event_name_id: w1, quest_type: EarnCoin, stage: 1, current_stage: 1",
                "quest_completed, Level: 1, Parameters: event_name_id: w1, quest_type: EarnCoin, stage: 1, current_stage: 1",
                $"stage_completed, Level: 1, Parameters: {day}, remaining_time: 6d 13h 59m, stage: 1",
                "stage_unlock, Level: 1, Parameters: event_name_id: w1, stage: 2",
                "quest_completed, Level: 1, Parameters: event_name_id: w1, quest_type: EarnCoin, stage: 2, current_stage: 2",
                $"stage_completed, Level: 1, Parameters: {day}, remaining_time: 6d 13h 59m, stage: 2",
                "stage_reward_claimed, Level: 1, Parameters: event_name_id: w1, stage: 1, current_stage: 2",
                $"completed, Level: 1, Parameters: {day}",
                "stage_reward_claimed, Level: 1, Parameters: event_name_id: w1, stage: 2, current_stage: 2",
            ],
            game.Reports);
    }

    [Fact]
    public void AShutChestOutlivesItsWeek()
    {
        using var game = new WeeklyGame("EarnCoin  20", "EarnCoin  999");
        ServiceLocator.DataManager.SetMoney(20);
        game.Pass(days: 7);
        ServiceLocator.DataManager.SetMoney(20);
        Assert.Equal((true, "2026-01-12 00:00:00"), (Quests.IsCurrentEventExpired, Weekly.EndDate));
        // The second quest could hold 40 of its 999 but shows 20, so only one of the two payments
        // has counted. The first is full at 20 either way.
        Assert.Equal([20, 20], Progress);
        ClaimAll(0);
        Assert.True(Quests.ClaimStageRewards(0));

        // The new week waits for this call, because the old one still had something to claim. Only
        // now do the dates move on and the progress return to zero.
        Quests.ClaimRewardsAndContinue();
        Assert.Equal((false, "2026-01-19 00:00:00"), (Quests.IsCurrentEventExpired, Weekly.EndDate));
        Assert.Equal([0, 0], Progress);
    }

    [Fact]
    public void WithAllChestsOpenTheNextWeekBeginsByItself()
    {
        using var game = new WeeklyGame("EarnCoin  20");
        ServiceLocator.DataManager.SetMoney(20);
        ClaimAll(0);
        // Opening the only chest leaves nothing to collect, so passing the end is enough to start
        // the next week without ClaimRewardsAndContinue.
        Quests.ClaimStageRewards(0);
        game.Pass(days: 7);
        Assert.Equal((false, "2026-01-19 00:00:00"), (Quests.IsCurrentEventExpired, Weekly.EndDate));
        Assert.Equal([0], Progress);
        Assert.Single(game.Reports, static report => report.StartsWith("finished"));
    }

    [Theory]
    [InlineData("red", "2026-01-12 00:00:00", 5, false)]
    [InlineData("red", "2026-01-04 00:00:00", 5, true)]
    [InlineData("teal", "2026-01-12 00:00:00", 0, false)]
    [InlineData("red", "12.1.2026", 0, false)]
    [InlineData(null, "2026-01-12 00:00:00", 0, false)]
    public void ASavedQuestGoesOnUnlessItIsDamaged(string? colour, string end, int progress, bool isExpired)
    {
        string folder = Directory.CreateTempSubdirectory("scurry-weekly-").FullName;
        using (new WeeklyGame(folder, true, "CollectPeople red 9"))
        {
            var quest = Weekly.StageProgressList[0].QuestProgressList[0];
            Assert.Equal(("Red", "red, 9 times"), (quest.Parameter, quest.Description));
            (quest.Parameter, quest.CurrentProgress, Weekly.EndDate) = (colour ?? "", 5, end);
            if (colour == null)
                Weekly.StageProgressList[0].QuestProgressList[0] = null!;

            // Written out by hand so that the altered quest, not the one from the start of the
            // game, is what the second game loads.
            ServiceLocator.DataManager.SaveStorage();
        }

        using (var game = new WeeklyGame(folder, true, "CollectPeople red 9"))
        {
            game.Game.ExpectError("(Handled Error) Failed to load saved event w1");
            Assert.Equal((progress, isExpired), (Progress[0], Quests.IsCurrentEventExpired));
        }

        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void AClockThatWasFarAheadMakesNoWeekLonger()
    {
        string folder = Directory.CreateTempSubdirectory("scurry-weekly-").FullName;
        using (var game = new WeeklyGame(folder, true, "EarnCoin  20"))
        {
            // 700 days are exactly 100 weeks, so the week begun next starts on 6 December 2027.
            // The second game opens back in January 2026, and must pull that week to the present
            // instead of letting it run for almost two years. The 5 coins show that progress
            // survives.
            game.Pass(days: 700);
            Quests.ClaimRewardsAndContinue();
            ServiceLocator.DataManager.SetMoney(5);
        }

        using (new WeeklyGame(folder, true, "EarnCoin  20"))
        {
            Assert.Equal(("2026-01-05 00:00:00", "2026-01-12 00:00:00"), (Weekly.StartDate, Weekly.EndDate));
            Assert.Equal([5], Progress);
        }

        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(10, 5, "second")]
    [InlineData(5, 5, "first")]
    public void TheLowestLevelsEventIsChosen(int first, int second, string chosen)
    {
        // "off" has the lowest level of all, so it would win both rows if isActive were
        // overlooked. On a tie the earlier entry is chosen, and the null entry has to be passed
        // over.
        var events = new[] { Event("first", first), Event("second", second), Event("off", 1, isActive: false), null };
        Assert.Equal(chosen, EventFactory.FindActiveEventForPlayer(events, DateTime.UnixEpoch)?.eventName);
        // Level 4 is one short of the lowest active entrance level, 5, in both rows.
        Assert.Null(EventFactory.TryCreateEventForPlayer(events, playerLevel: 4, DateTime.UnixEpoch, meteorRewards: 0));

        static EventData Event(string name, int level, bool isActive = true) => new()
        {
            eventName = name,
            entranceLevel = level,
            isActive = isActive,
            startDayOfWeek = "Monday",
            startTime = "00:00",
            endDayOfWeek = "Monday",
            endTime = "00:00",
        };
    }

    /// A player who joined a running meteor hunt first has its rewards counted.
    [Fact]
    public void TheShippedQuestCanBePlayed()
    {
        using var game = new TestGame(ScurryGame.FirstScene, liveEvents: true);
        LevelCommands.Start(game.Driver, 1);
        var weekly = EventFactory.TryCreateEventForPlayer(JsonController.WeeklyEventConfig.events, 12, ServerTimev2.NowUtc, meteorRewards: 2)!;
        Assert.Equal(4, weekly.StageProgressList.Count);
        // Single also demands that the shipped stages hold exactly one meteor hunt quest. It must
        // begin at the 2 rewards passed in, not at 0.
        Assert.Equal(2, weekly.StageProgressList.SelectMany(static stage => stage.QuestProgressList).Single(static quest => quest.QuestType == QuestKinds.CompleteMeteorHunt).CurrentProgress);
    }
}
