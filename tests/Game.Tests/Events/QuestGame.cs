using Scurry.Game.App;
using Scurry.Game.Events.DynamicQuest;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Events;

/// A player of level 26 with two short quests, from Monday to Friday and over the weekend. It begins on a Monday at ten.
internal sealed class QuestGame : IDisposable
{
    private const string Calendar =
        """
        {
          "isEnabled": true,
          "multiplierTiers": [{ "streakThreshold": 5, "multiplier": 2 }, null, { "streakThreshold": 3, "multiplier": 1.5 }],
          "eventDefinitions": [
            null,
            {
              "eventId": "week", "eventName": "Star Week", "entranceLevel": 26, "revealLevel": 23, "themeId": "stars",
              "startDayOfWeek": "Monday", "startTime": "10:00", "endDayOfWeek": "Friday", "endTime": "10:00",
              "rewardSteps": [
                { "requiredProgress": 5, "rewardData": { "rewardType": "Currency", "amount": 50 } },
                { "requiredProgress": 10, "rewardData": { "rewardType": "HeartMinutes", "amount": 15 } },
                { "requiredProgress": 20, "rewardData": { "rewardType": "currency", "amount": 30 } }
              ]
            },
            {
              "eventId": "end", "entranceLevel": 26, "themeId": "chips",
              "startDayOfWeek": "Friday", "startTime": "10:00", "endDayOfWeek": "Monday", "endTime": "10:00",
              "rewardSteps": [null, { "requiredProgress": 1, "rewardData": { "rewardType": "UfoBooster", "amount": 2 } }, { "requiredProgress": 2, "rewardData": { "amount": -1 } }, { "requiredProgress": 9 }]
            }
          ]
        }
        """;

    private static readonly DateTimeOffset _monday = new(2026, 3, 2, 10, 0, 0, TimeSpan.Zero);

    private readonly OwnAssets _assets = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-quest-").FullName;

    public QuestGame(string quests = Calendar)
    {
        _assets.Write("RemoteConfig/dynamic_quest_data.json", quests);
        Open(_monday);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(26);
        (Player.PlayerSaveDataStorage.IsDSTutorialShown, Player.PlayerSaveDataStorage.DQTutorial) = (true, true);
        Player.SaveStorage();
    }

    public static DynamicQuestSystem Quests => ServiceLocator.DynamicQuestSystem;

    public static DynamicQuestStorageData Quest => Quests.State;

    public static DataManager Player => ServiceLocator.DataManager;

    public TestGame Game { get; private set; } = null!;

    public static void Win(int times = 1)
    {
        for (int i = 0; i < times; i++)
            GameplayEvents.PublishLevelWin(new LevelWinData(true, false, false));
    }

    public static void Lose() => GameplayEvents.OnLevelFail.Raise();

    public void OpenMenu()
    {
        Home.Open().Forget();
        Assert.True(Game.Driver.WaitUntil(static () => MenuManager.instance != null && ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel), seconds: 3));
    }

    /// As soon as it can be tapped.
    public void Tap(string text, float within = 12)
    {
        Assert.True(Game.Driver.WaitUntil(() => Game.Driver.Find(text) != null, within), $"\"{text}\" is not among {string.Join(" / ", Game.Driver.Texts.Select(static seen => seen.Text))}");
        Game.Driver.Wait(1);
        Game.Driver.Tap(text);
        Game.Driver.Wait(0.5f);
    }

    /// As if it had been killed. Days are counted from the first Monday.
    public void Restart(double day)
    {
        Game.Dispose();
        Open(_monday.AddDays(day));
    }

    public void Pass(double days)
    {
        Game.Clock.Advance(TimeSpan.FromDays(days));
        Game.Driver.Wait(6);
    }

    public void Dispose()
    {
        Game.Dispose();
        _assets.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private void Open(DateTimeOffset now)
    {
        Game = new TestGame(ScurryGame.FirstScene, data: _folder, assets: _assets.Folder, start: now);
        LevelCommands.Start(Game.Driver, 1);
    }
}
