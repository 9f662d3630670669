/*
 * Uses the boosters the way a player does, by request and by tap, and checks what each costs, when
 * it is paid for and what it does to the board. The constructor writes a level file, starts the
 * game on it and raises the player's level so that the boosters are unlocked. Two of each booster
 * used here are in stock at first, so a count of 1 means paid and 2 means not yet.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Boosters;

/// The whole game on a board where a red hole reaches nobody red: blue people shut it in;
/// a blue hole keeps the level going. Two red groups touch, a third only meets them at a corner.
public sealed class BoosterTests : IDisposable
{
    /// <summary>
    /// Names the level file and is the number the tests start, so both must come from here.
    /// </summary>
    private const int Level = 900;

    private readonly OwnAssets _assets = new();
    private readonly TestGame _game;

    public BoosterTests()
    {
        (char, int, int)[] groups = [('b', 2, 0), ('b', 0, 2), ('b', 2, 2), ('r', 4, 0), ('r', 6, 0), ('r', 8, 2), ('b', 8, 0), ('b', 6, 2), ('b', 4, 2)];
        var level = new LevelConfig { GridWidth = 10, GridHeight = 6 };
        // The red hole goes in first, because Hole takes the first portal of the board.
        level.Objects.Add(new SimplePortalData { Size = 2 });
        level.Objects.Add(new SimplePortalData { Size = 2, Color = ColorType.Blue, GridPosition = new(8, 4) });
        level.Objects.AddRange(groups.Select(static group => new StickmanGroupData
        {
            Color = group.Item1 == 'r' ? ColorType.Red : ColorType.Blue,
            GridPosition = new(group.Item2, group.Item3),
        }));
        // A group is four people on two by two cells, so three red groups fill the 12 places and
        // six blue ones the 24.
        level.Targets = [[new SimpleTargetData { Capacity = 12 }], [new SimpleTargetData { Column = 1, Color = ColorType.Blue, Capacity = 24 }]];
        _assets.Write($"Levels/level_{Level}.json", LevelJson.Write(level));

        _game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        LevelCommands.Start(_game.Driver, Level);
        // Comes after the start and only lifts the player's level; the board stays the same. At
        // level 1 the rainbow would still be locked.
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(50);
    }

    private static BoosterManager Boosters => ServiceLocator.BoosterManager;

    /// <summary>
    /// Looked up at each use, since a test may start the level again.
    /// </summary>
    private GameplayController Board => _game.Loop.Scenes.First<GameplayController>()!;

    private Portal Hole => Board.LevelStateQuery.AllPortals[0];

    public void Dispose()
    {
        _game.Dispose();
        _assets.Dispose();
    }

    [Fact]
    public void TheExtraSlotComesOnceALevel()
    {
        int slots = Board.SlotSystem.SlotCount;

        Assert.Equal(BoosterRequestResult.Success, Boosters.RequestUseBooster(BoosterType.ExtraSlot));
        Assert.Equal(BoosterRequestResult.LevelLimitReached, Boosters.RequestUseBooster(BoosterType.ExtraSlot));
        // The refused second request costs nothing: one of two is left. The slot is added at once,
        // so no booster remains active.
        Assert.Equal((slots + 1, 1, false), (Board.SlotSystem.SlotCount, Boosters.GetBoosterCount(BoosterType.ExtraSlot), Boosters.IsBoosterActive));

        LevelCommands.Start(_game.Driver, Level);
        // Starting the same level again lifts the limit, and the last one in stock can be used.
        Assert.Equal(BoosterRequestResult.Success, Boosters.RequestUseBooster(BoosterType.ExtraSlot));
    }

    [Fact]
    public void WhatIsLockedOrUsedUpCannotBeUsed()
    {
        // Takes away both in stock, so the request finds none and the offer opens instead.
        ServiceLocator.DataManager.AddUfoBooster(-2, "test");
        Assert.Equal(BoosterRequestResult.InsufficientCount, Boosters.RequestUseBooster(BoosterType.Ufo));
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.InGameOfferBoosterPopup));

        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(1);
        Assert.Equal(BoosterRequestResult.NotUnlocked, Boosters.RequestUseBooster(BoosterType.Rainbow));
        Assert.False(Boosters.IsBoosterActive);
    }

    [Theory]
    [InlineData(499, 499, 0)]
    [InlineData(500, 0, 3)]
    public void MoreCanBeBoughtForCoins(int coins, int left, int stock)
    {
        ServiceLocator.DataManager.AddUfoBooster(-2, "test");
        // Sets the sum itself, where SetMoney adds to it. Three cost 500 coins: with 499 nothing
        // is bought and the offer stays open, with 500 nothing is left over.
        ServiceLocator.DataManager.SetMoneyGM(coins);
        Boosters.RequestUseBooster(BoosterType.Ufo);
        _game.Driver.Wait(0.5f);
        _game.Driver.Tap("Buy");
        _game.Driver.Wait(0.5f);

        Assert.Equal((left, stock), (ServiceLocator.DataManager.Money, Boosters.GetBoosterCount(BoosterType.Ufo)));
        Assert.Equal(stock == 0, _game.Driver.Find("Best offer") != null);
    }

    [Fact]
    public void TheRainbowIsPaidForByTheMoveItMakes()
    {
        Boosters.RequestUseBooster(BoosterType.Rainbow);
        LevelCommands.TapHole(_game.Driver, Hole.GridPosition);

        // All but four of the 36 people set off, whatever their colour, and only now does the
        // stock fall from 2 to 1.
        Assert.Equal((32, 1), (Board.LevelStateQuery.GetStickmanCountByState(StickmanState.GoingToHole), Boosters.GetBoosterCount(BoosterType.Rainbow)));
    }

    [Fact]
    public void AWaitingRainbowIsTheOnlyOne()
    {
        // A forbidden hole cannot move when tapped, so the rainbow stays on it unpaid.
        Hole.IsForbidden = true;
        Boosters.RequestUseBooster(BoosterType.Rainbow);
        LevelCommands.TapHole(_game.Driver, Hole.GridPosition);
        Assert.Equal((true, 2), (Hole.IsRainbowFromBooster, Boosters.GetBoosterCount(BoosterType.Rainbow)));

        Assert.Equal(BoosterRequestResult.AlreadyActive, Boosters.RequestUseBooster(BoosterType.Rainbow));
        // The waiting rainbow bars a second rainbow, but no other kind.
        Assert.Equal(BoosterRequestResult.Success, Boosters.RequestUseBooster(BoosterType.Ufo));
    }

    [Fact]
    public void TheUfoTakesAPatchOfOneColourToItsTarget()
    {
        int completed = 0;
        Boosters.OnBoosterCompleted += () => completed++;
        Boosters.RequestUseBooster(BoosterType.Ufo);
        LevelCommands.TapPerson(_game.Driver, new Vector2Int(5, 1));
        Assert.Equal(1, Boosters.GetBoosterCount(BoosterType.Ufo));

        // Once the ufo is paid for, cancelling has no effect; it stays active until it completes.
        Boosters.CancelActiveBooster();
        Assert.True(Boosters.IsBoosterActive);

        Assert.True(_game.Driver.WaitUntil(() => completed == 1));
        // The tapped person stands in the group at (4, 0), which touches the one at (6, 0): eight
        // people go. The four at (8, 2) meet them only at a corner and stay idle.
        Assert.Equal(8, Board.TargetSystem.Columns[0][0].ArrivedCount);
        Assert.Equal(4, Board.LevelStateQuery.GetStickmenByColor(ColorType.Red).Count(static stickman => stickman.State == StickmanState.Idle));
        Assert.Null(Board.Result);
    }

    [Fact]
    public void ATapInTheGapsOfACrowdCallsTheUfoToo()
    {
        Boosters.RequestUseBooster(BoosterType.Ufo);
        // Halfway between two red neighbours. The check below makes sure that the ray hits nobody
        // there, so the tap has to find the crowd without a direct hit.
        var between = (Board.Grid.GetItemAt(new(5, 1))!.Position + Board.Grid.GetItemAt(new(6, 1))!.Position) / 2;
        var place = WorldCamera.Of(CameraRole.Board)!.ToScreen(between);
        Assert.Null(Collider.Hit(WorldCamera.Of(CameraRole.Board)!.RayThrough(place)));

        _game.Driver.Tap(place.X, place.Y);

        Assert.Equal(1, Boosters.GetBoosterCount(BoosterType.Ufo));
    }

    [Fact]
    public void TheUfoIsNotSpentOnALostLevel()
    {
        LevelCommands.TapHole(_game.Driver, new(8, 4));
        Boosters.RequestUseBooster(BoosterType.Ufo);
        GameEvents.OnTimerExpired.Raise();
        // The ufo was requested while the level still ran; the tap comes only after it is lost,
        // and the stock must stay at 2.
        Assert.True(_game.Driver.WaitUntil(() => Board.State == GameState.AwaitingCompletion));

        LevelCommands.TapPerson(_game.Driver, new(5, 1));

        Assert.Equal(2, Boosters.GetBoosterCount(BoosterType.Ufo));
    }

    [Fact]
    public void ATapBesideEverythingCallsItOff()
    {
        Boosters.RequestUseBooster(BoosterType.Ufo);
        Assert.True(HighlightService.Current!.IsActive);

        _game.Driver.Tap(540, 1500);

        // The tap ends both the request and the highlight, and costs nothing.
        Assert.Equal((false, false, 2), (Boosters.IsBoosterActive, HighlightService.Current.IsActive, Boosters.GetBoosterCount(BoosterType.Ufo)));
    }
}
