using Scurry.Game.App;
using Scurry.Game.Events.MeteorHunt;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Events;

/// Weeks of hunting, with games that are closed in the middle.
public sealed class MeteorHuntTests : IDisposable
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
    private TestGame _game = null!;

    public MeteorHuntTests()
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

    private static MeteorHuntManager Manager => ServiceLocator.MeteorHuntManager;

    private static MeteorHuntSaveData Hunt => ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntSaveData;

    public void Dispose()
    {
        _game.Dispose();
        _assets.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void WinsInARowBringTokensUntilALoss()
    {
        Assert.False(Manager.IsEventActive);
        Win();
        Assert.Equal((true, "Hunt_02032026", 0), (Manager.IsEventActive, Hunt.EventID, Hunt.PendingTokens));

        Win(3);
        Assert.Equal((6, 0, "x5"), (Hunt.PendingTokens, Hunt.CurrentTokenCount, Manager.AtStake?.Amount));
        GameplayEvents.PublishLevelFail();
        Win();
        Restart(after: TimeSpan.FromHours(1));
        Assert.Equal((0, 7), (Hunt.PendingTokens, Hunt.CurrentTokenCount));
    }

    [Fact]
    public void NobodyJoinsOfflineOrTooEarly()
    {
        _game.Network.IsOnline = false;
        Win();
        Assert.Null(Manager.Mediator);

        _game.Network.IsOnline = true;
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(17);
        Win();
        Assert.Equal((null, 18), (Manager.Mediator, Manager.GetNextEventEntranceLevel(17)));
    }

    /// A match is paid once, even if the game ends before the player has seen it, with all it leads to.
    [Fact]
    public void AMatchIsPaidOnceAndLeadsOn()
    {
        var play = Begin(tokens: 12);
        int coins = ServiceLocator.DataManager.Money;
        play.CycleGemMultiplier();
        Assert.False(play.TryRevealMeteor(0));
        play.ShuffleStage();
        play.CycleGemMultiplier();
        Assert.Equal([true, false, false, true, true, false], new[] { 0, 0, 6, 2, 4, 1 }.Select(play.TryRevealMeteor));
        Assert.Equal((3, 0), (Hunt.CurrentTokenCount, Hunt.CurrentGemCount));

        Restart(after: TimeSpan.FromDays(8));
        Assert.True(Hunt.IsExpired);
        Manager.Mediator!.ConfirmMatch();
        Manager.Mediator.ConfirmMatch();
        Assert.Equal((30, 7, coins + 120), (Hunt.CurrentGemCount, Hunt.CurrentTokenCount, ServiceLocator.DataManager.Money));
        Assert.Equal([0, 1], Hunt.ClaimedRewardIndices);
        Assert.Equal((7, true, false), (Hunt.CompletedStageIDs.Single(), Hunt.IsBonusStage, Hunt.IsStageShuffled));

        int ufos = ServiceLocator.DataManager.GetUfoBoosterCount;
        Play(0, 1, 2);
        Assert.Equal((4, 30, ufos + 2, false), (Hunt.CurrentTokenCount, Hunt.CurrentGemCount, ServiceLocator.DataManager.GetUfoBoosterCount, Hunt.IsBonusStage));
    }

    [Fact]
    public void WhoWinsEverythingWaitsForTheNextWeek()
    {
        Begin(tokens: 100).CycleGemMultiplier();
        Play(1, 3, 5);
        Play(0, 1, 2);
        Assert.False(Hunt.IsCompleted);
        Play(0, 2, 4);
        Assert.Equal((true, false), (Hunt.IsCompleted, Manager.IsEventActive));

        Manager.CompleteEvent();
        Win();
        Restart(after: TimeSpan.FromDays(1));
        Win();
        Assert.Equal(("Hunt_02032026", true), (Hunt.EventID, Hunt.IsCompleted));
        _game.Clock.Advance(TimeSpan.FromDays(7));
        _game.Driver.Wait(2);
        Win();
        Assert.Equal(("Hunt_09032026", 0, true), (Hunt.EventID, Hunt.CurrentGemCount, Manager.IsEventActive));
    }

    [Fact]
    public void AHuntThatIsOverWaitsForThePlayer()
    {
        Begin(tokens: 5).ShuffleStage();
        Manager.Mediator!.TryRevealMeteor(0);
        _game.Clock.Advance(TimeSpan.FromDays(7));
        _game.Driver.Wait(2);
        Win();
        Assert.Equal((true, 0, "Hunt_02032026"), (Hunt.IsExpired, Hunt.PendingTokens, Hunt.EventID));

        // A clock that was wrong, and then the true end.
        Restart(after: TimeSpan.FromDays(1));
        Assert.Equal((true, 1), (Manager.IsEventActive, Hunt.RevealedItemIndices.Count));
        Restart(after: TimeSpan.FromDays(9));
        Assert.Equal((true, 0), (Hunt.IsExpired, Hunt.RevealedItemIndices.Count));
        Manager.FinalizeExpiredEvent();
        Assert.Equal(("Hunt_09032026", 0, true), (Hunt.EventID, Hunt.CurrentTokenCount, Manager.IsEventActive));
    }

    private static void Win(int times = 1)
    {
        for (int i = 0; i < times; i++)
            GameplayEvents.PublishLevelWin(new LevelWinData(true, false, false));
    }

    private static MeteorHuntMediator Begin(int tokens)
    {
        Manager.TryInitializeEvent();
        Manager.Mediator!.AddTokens(tokens);
        return Manager.Mediator;
    }

    private static void Play(params int[] cells)
    {
        Manager.Mediator!.ShuffleStage();
        Assert.All(cells, static cell => Assert.True(Manager.Mediator!.TryRevealMeteor(cell)));
        Manager.Mediator.ConfirmMatch();
    }

    /// Counted from the first Monday.
    private void Restart(TimeSpan after)
    {
        _game.Dispose();
        Open(_monday + after);
    }

    private void Open(DateTimeOffset now)
    {
        _game = new TestGame(ScurryGame.FirstScene, data: _folder, assets: _assets.Folder, start: now, liveEvents: true);
        LevelCommands.Start(_game.Driver, 1);
    }
}
