using Scurry.Game.App;
using Scurry.Game.Events.MeteorHunt;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Events;

/// A player of level 18 with a hunt from Monday to Monday, on small boards. It begins on one at ten.
internal sealed class HuntGame : IDisposable
{
    private const string Stages =
        """
        {
          "NormalStages": [
            { "StageID": 7, "StageSize": [3, 2], "Difficulty": 1, "StageGems": [0, 1, 0, 1, 0, 1] },
            { "StageID": 8, "StageSize": [3, 2], "StageGems": [0, 1, 0] },
            { "StageID": 9, "StageSize": [2, 2], "StageGems": [0, 1, 0, 1] },
            null
          ],
          "BonusStages": [{ "StageID": 3, "StageSize": [3, 1], "StageItems": [{ "ItemType": 40, "Quantity": 2 }, { "ItemType": 40, "Quantity": 2 }, { "ItemType": 40, "Quantity": 2 }] }]
        }
        """;

    private static readonly DateTimeOffset _monday = new(2026, 3, 2, 10, 0, 0, TimeSpan.Zero);

    private readonly OwnAssets _assets = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-hunt-").FullName;

    public HuntGame()
    {
        _assets.Write("RemoteConfig/meteor_hunt_stage_config.json", Stages);
        _assets.Write("RemoteConfig/meteor_hunt_event_config.json",
            """
            {
              "IsActive": true,
              "Events": [
                { "IsActive": true, "EventName": "Free", "GemMultipliers": [0] },
                {
                  "IsActive": true, "EventName": "Hunt", "EntranceLevel": 18, "RevealLevel": 15, "StartDayOfWeek": "Monday", "EndDayOfWeek": "Monday",
                  "BonusStageFrequency": 2, "GemMultipliers": [1, 3], "StackSizes": [10, 20],
                  "RewardList": [
                    { "TargetGems": 20, "Items": [{ "ItemType": 10, "Quantity": 50 }] },
                    { "TargetGems": 30, "Items": [{ "ItemType": 10, "Quantity": 70 }, { "ItemType": 110, "Quantity": 4 }] },
                    { "TargetGems": 90, "Items": [] }
                  ]
                }
              ]
            }
            """);
        Open(_monday);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(18);
    }

    public static MeteorHuntManager Manager => ServiceLocator.MeteorHuntManager;

    public static MeteorHuntSaveData Hunt => Manager.Mediator.SaveData;

    public TestGame Game { get; private set; } = null!;

    public static void Win(int times = 1)
    {
        for (int i = 0; i < times; i++)
            GameplayEvents.PublishLevelWin(new LevelWinData(true, false, false));
    }

    public static MeteorHuntMediator Begin(int tokens)
    {
        Manager.TryInitializeEvent();
        Manager.Mediator.AddTokens(tokens);
        return Manager.Mediator;
    }

    public static void Play(params int[] cells)
    {
        Manager.Mediator.ShuffleStage();
        Assert.All(cells, static cell => Assert.True(Manager.Mediator.TryRevealMeteor(cell)));
        Manager.Mediator.ConfirmMatch();
    }

    public void OpenMenu(bool isToured = true)
    {
        var player = ServiceLocator.DataManager.PlayerSaveDataStorage;
        (player.IsDSTutorialShown, player.MeteorHuntTutorial) = (true, isToured);
        Home.Open().Forget();
        Assert.True(Game.Driver.WaitUntil(static () => MenuManager.instance != null && ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel), seconds: 2));
        Game.Driver.Wait(1.5f);
    }

    /// Days are counted from the first Monday.
    public void Restart(double day)
    {
        Game.Dispose();
        Open(_monday.AddDays(day));
    }

    public void Pass(double days)
    {
        Game.Clock.Advance(TimeSpan.FromDays(days));
        Game.Driver.Wait(2);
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
