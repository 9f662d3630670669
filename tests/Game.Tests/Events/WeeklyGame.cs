/*
 * Runs a game whose only weekly quest is described by a few short texts. The constructor turns
 * them into a config, writes it to an asset folder, makes the game and enters level 1; after that
 * the static members read the running game's services. Tests earn progress through the game, move
 * the clock with Pass, and look at the menu, the progress or the logged reports. Dispose closes
 * the game before its folder goes.
 */
using Newtonsoft.Json;
using Scurry.Game.App;
using Scurry.Game.Events;
using Scurry.Game.Events.WeeklyQuest;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Events;

/// A game with a weekly quest of its own, from Monday to Monday. It begins on one at ten.
internal sealed class WeeklyGame : IDisposable
{
    private readonly OwnAssets _assets = new();

    /// Each text is a stage, such as "WinLevel Normal 3, EarnCoin  50"; a chest holds 100 coins.
    public WeeklyGame(string? data, bool isToured, params string[] stages)
    {
        // The config has to be there before the game is made. Start and end are the same moment of
        // the week, so one event follows the other without a gap.
        _assets.Write("RemoteConfig/weekly_quest_data.json", JsonConvert.SerializeObject(new WeeklyEventConfig
        {
            isActive = true,
            events =
            [
                new EventData
                {
                    eventName = "w1", displayName = "Chests!", isActive = true, entranceLevel = 1,
                    startDayOfWeek = "Monday", startTime = "00:00", endDayOfWeek = "Monday", endTime = "00:00",
                    stages = [.. stages.Select(ReadStage)],
                },
            ],
        }));
        Game = new TestGame(ScurryGame.FirstScene, data: data, assets: _assets.Folder);
        LevelCommands.Start(Game.Driver, 1);
        // Set only now, because the player's record is reached through the services of the started
        // game.
        Player.WeeklyQuestTutorial = isToured;
    }

    public WeeklyGame(params string[] stages)
        : this(null, true, stages)
    {
    }

    public TestGame Game { get; }

    public static RarodoSaveData Player => ServiceLocator.DataManager.PlayerSaveDataStorage;

    public static QuestMediator Quests => ServiceLocator.QuestMediator;

    /// <summary>
    /// Must only be read while an event is running, as there is nothing to fall back on.
    /// </summary>
    public static WeeklyEventStorageData Weekly => Quests.CurrentEvent!;

    /// Of all quests, in order.
    public static int[] Progress => [.. Weekly.StageProgressList.SelectMany(static stage => stage.QuestProgressList).Select(static quest => quest.CurrentProgress)];

    /// <summary>
    /// Picks the weekly quest's events out of the log and cuts off their common beginning, so that
    /// a test compares just the name and the parameters.
    /// </summary>
    public string[] Reports => [.. Game.LogLines.Select(static line => line.Text).Where(static text => text.StartsWith("<EVENT> Event: weekly_quest_")).Select(static text => text["<EVENT> Event: weekly_quest_".Length..])];

    /// <summary>
    /// Claims straight from the mediator, without the page and its stars.
    /// </summary>
    public static void ClaimAll(int stage)
    {
        foreach (var quest in Weekly.StageProgressList[stage].QuestProgressList)
            Quests.ClaimQuestReward(quest);
    }

    public void OpenMenu()
    {
        Home.Open().Forget();
        Assert.True(Game.Driver.WaitUntil(static () => MenuManager.instance != null && ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel), seconds: 2));
        // Gives the menu time for whatever comes up by itself, such as news or a tour.
        Game.Driver.Wait(1.5f);
    }

    /// Nothing holds the player in the menu.
    public bool CanPlay()
    {
        Game.Driver.Wait(1);
        Game.Driver.Tap("Play");
        // Answers false instead of failing when something covers the button or the level doesn't
        // come, so the test decides what that means.
        return Game.Driver.WaitUntil(static () => ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel), seconds: 2);
    }

    /// <summary>
    /// The clock jumps at once, but the game notices only while it runs, hence the three seconds.
    /// </summary>
    public void Pass(double days)
    {
        Game.Clock.Advance(TimeSpan.FromDays(days));
        Game.Driver.Wait(3);
    }

    public void Dispose()
    {
        Game.Dispose();
        _assets.Dispose();
    }

    /// <summary>
    /// Quests are parted by a comma and a space, their words by single spaces. "EarnCoin  50" has
    /// two spaces, so its middle word is empty and the parameter is too. The description is plain
    /// text whose marks the game fills in: "EarnCoin a 20" is shown as "a, 20 times", which is what
    /// tests look for.
    /// </summary>
    private static StageData ReadStage(string text) => new()
    {
        stageName = text,
        quests = [.. text.Split(", ").Select(static quest => quest.Split(' ')).Select(static words => new QuestData
        {
            questType = words[0],
            parameter = words[1],
            targetProgress = int.Parse(words[2]),
            description = "${parameter}, ${targetProgress} times",
        })],
        rewards = [new RewardData { rewardType = "currency", amount = 100 }],
    };
}
