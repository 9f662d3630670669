/*
 * Calls the reporting methods of the live events directly and compares the line that each leaves
 * in the game's log. The constructor starts level 1, which is the level in all expected texts.
 * Some reports take their values from the player's save data, so those tests fill it before they
 * call; the weekly quest is handed over as an argument instead. Told runs one call and picks its
 * event out of the log.
 */
using Scurry.Game.App;
using Scurry.Game.Events.DynamicQuest;
using Scurry.Game.Events.MeteorHunt;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Events.WeeklyQuest;
using Scurry.Game.Gameplay;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Tests.Reports;

/// What is told of live events.
public sealed class LiveEventReportTests : IDisposable
{
    private readonly TestGame _game = new(ScurryGame.FirstScene);

    public LiveEventReportTests() => LevelCommands.Start(_game.Driver, 1);

    private static RarodoSaveData Player => ServiceLocator.DataManager.PlayerSaveDataStorage;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AQuestIsToldWithItsFirstDay()
    {
        long start = new DateTime(2025, 3, 14, 8, 0, 0).Ticks;
        // The day in the event id comes from these stored ticks, not from an argument: 14 March
        // 2025 turns q7 into q7_20250314.
        Player.DynamicQuest.activeEventWindowStartUtcTicks = start;

        Assert.Equal("dynamic_quest_started, Level: 1, Parameters: event_id: q7_20250314", Told(() => DynamicQuestTavrinEvents.EventStarted("q7", 0)));
        // Here the id stays plain, without the day, unlike in the start and the progress.
        Assert.Equal("dynamic_quest_finished, Level: 1, Parameters: event_id: q7, last_step: 3", Told(() => DynamicQuestTavrinEvents.EventFinished("q7", 3, 0)));
        Assert.Equal("dynamic_quest_progress, Level: 1, Parameters: event_id: q7_20250314, step: 1, amount: 40", Told(() => DynamicQuestTavrinEvents.Progress("q7", 1, 40)));
        // An empty id must leave no event at all.
        Assert.Equal("nothing", Told(() => DynamicQuestTavrinEvents.PlayTapped("")));
        Assert.Contains(_game.LogLines, static line => line.Text == "[DQAnalytics] dynamic_quest_progress | level=1, event_id=q7_20250314, step=1, amount=40");
    }

    /// <summary>
    /// The difficulty rises at 5 and at 10 rewards reached: 4 still gives 1, 5 gives 2 and 10 gives
    /// 3. The multiplier is chosen separately for each row.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(4, 1, 1)]
    [InlineData(5, 2, 2)]
    [InlineData(10, 3, 10)]
    public void AHuntGrowsHarderWithTheRewardsReached(int reached, int difficulty, int multiplier)
    {
        // As long as no hunt is stored, all three values are zero instead of failing.
        Assert.Equal((0, 0, "0"), (MeteorHuntTavrinEvents.GetCurrentStageDifficulty, MeteorHuntTavrinEvents.GetCurrentMultiplier, MeteorHuntTavrinEvents.GetCurrentRewardStep));
        var hunt = Player.MeteorHuntSaveData;
        (hunt.EventID, hunt.CurrentGemCount, hunt.CurrentGemMultiplierIndex, hunt.ClaimedRewardIndices) = ("m1", reached, multiplier == 10 ? 9 : multiplier - 1, [0, 1]);
        // The targets are 1 to 12 gems, so a gem count of 5 reaches exactly five rewards. The
        // multiplier is stored by index, 9 for 10, and the two claimed rewards make the reward
        // step 3.
        hunt.CurrentEventData = new MeteorHuntEventData { RewardList = [.. Enumerable.Range(1, 12).Select(static gems => new MeteorRewardData { TargetGems = gems })] };

        Assert.Equal(
            $"meteor_hunt_stage_completed, Level: 1, Parameters: event_id: m1, reward_step: 3, stage_id: 0, token_amount: 0, selected_multiplier: {multiplier}, stage_difficulty: {difficulty}, move_count: 6, gem_count: 20",
            Told(static () => MeteorHuntTavrinEvents.MeteorHuntStageCompleted(6, 20)));
    }

    /// <summary>
    /// Days are named only when there are some, and hours are left out below one hour. An end that
    /// has passed gives 0h 0m, not a negative time.
    /// </summary>
    [Theory]
    [InlineData("1.02:03:30", "1d 2h 3m")]
    [InlineData("03:04:30", "3h 4m")]
    [InlineData("00:59:30", "59m")]
    [InlineData("-00:01:00", "0h 0m")]
    public void AStageIsToldWithTheTimeThatWasLeft(string left, string told)
    {
        var now = ServerTimev2.NowUtc;
        var weekly = Weekly(completed: 1);
        // The end is written in whole seconds and time goes on until the report. The 30 odd
        // seconds in the rows absorb both, so the minutes stay the same.
        weekly.EndDate = (now + TimeSpan.Parse(left)).ToString("yyyy-MM-dd HH:mm:ss");
        Assert.Equal(
            $"weekly_quest_stage_completed, Level: 1, Parameters: event_name_id: w1, completion_date: {now:dd-MM-yyyy HH:mm}, remaining_time: {told}, stage: 1",
            Told(() => WeeklyEventTavrinEvents.WeeklyQuestStageCompleted(weekly, 0)));
    }

    [Fact]
    public void AWeeklyQuestKnowsItsStage()
    {
        var weekly = Weekly(completed: 3);
        // Three stages are complete and one of them is claimed, which leaves the two unclaimed
        // rewards expected below.
        weekly.StageProgressList[0].StageRewardsClaimed = true;
        var quest = weekly.StageProgressList[2].QuestProgressList[0];
        (quest.QuestType, quest.Parameter) = ("collect", "red");

        // Stages are passed from zero and told from one, so index 2 becomes stage 3. The type and
        // its parameter are joined to collect_red.
        Assert.Equal("weekly_quest_quest_completed, Level: 1, Parameters: event_name_id: w1, quest_type: collect_red, stage: 3, current_stage: 3", Told(() => WeeklyEventTavrinEvents.WeeklyQuestQuestCompleted(weekly, quest, 2)));
        // With three stages complete the current one is told as 4, although the reward belongs to
        // stage 3.
        Assert.Equal("weekly_quest_stage_reward_claimed, Level: 1, Parameters: event_name_id: w1, stage: 3, current_stage: 4", Told(() => WeeklyEventTavrinEvents.StageRewardClaimed(weekly, 2)));
        Assert.Equal("weekly_quest_lastchance_rejected, Level: 1, Parameters: event_name_id: w1, unclaimed_reward_count: 2", Told(() => WeeklyEventTavrinEvents.WeeklyQuestLastChanceRejected(weekly)));
        Assert.Equal("rainbow_orb_used, Level: 1, Parameters: collected_stickman: 4", Told(static () => RainbowOrbTavrinEvents.Used(4)));
    }

    /// <summary>
    /// Five stages of one quest each, with a target of 1. The first ones, as many as asked for,
    /// have reached it and the others stand at 0.
    /// </summary>
    private static WeeklyEventStorageData Weekly(int completed) => new()
    {
        EventId = "w1",
        StageProgressList = [.. Enumerable.Range(0, 5).Select(stage =>
            new StageProgress { QuestProgressList = [new QuestProgress { TargetProgress = 1, CurrentProgress = stage < completed ? 1 : 0 }] })],
    };

    /// <summary>
    /// Only lines logged during the call are looked at, and the last event among them is returned
    /// without its prefix. If there was none, the answer is the word "nothing", so a test can also
    /// expect silence.
    /// </summary>
    private string Told(Action tell)
    {
        const string Start = "<EVENT> Event: ";
        int before = _game.LogLines.Count;
        tell();
        return _game.LogLines.Skip(before).Select(static line => line.Text).LastOrDefault(static text => text.StartsWith(Start))?[Start.Length..] ?? "nothing";
    }
}
