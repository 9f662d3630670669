/*
 * Checks the basics that other objects build on: which cells holes and groups cover, where they
 * appear in the world, and how a person's container and a hole's rainbow change state. The tests
 * of places build a level from a single object with Build and compare the grid with world
 * positions. The others call the state methods directly, with Box standing in for a container that
 * counts how often it is told of a release.
 */
using System.Numerics;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Objects;

public sealed class PeopleAndHolesTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(2, 0, 0)]
    [InlineData(4, 1, 2)]
    public void AHoleIsSeenAndTappedOverTheMiddleOfItsCells(int size, int x, int y)
    {
        var level = Build(new SimplePortalData { Size = size, GridPosition = new(x, y) });
        var hole = level.LevelStateQuery.AllPortals[0];

        // Walks the first six by six cells, row by row; index 8 is cell (2, 1). A hole of size 4
        // has to be found in 16 of them.
        Assert.Equal(size * size, Enumerable.Range(0, 36).Count(i => level.Grid.GetItemAt(new Vector2Int(i % 6, i / 6)) == hole));
        // Position has the same offset for both sizes, while Look follows the true middle. At size
        // 2 in (0, 0) these are (1.5, 0, -1.5) and (0.5, 0, -0.5); at size 4 they coincide. Grid
        // rows run towards negative Z.
        Assert.Equal(new Vector3(x + 1.5f, 0, -y - 1.5f), hole.Position);
        var middle = new Vector3(x + (size - 1) / 2f, 0, -y - (size - 1) / 2f);
        Assert.Equal(middle, hole.Look.Position);
        Assert.Same(hole.Object, Collider.Hit(new Ray(middle + Vector3.UnitY * 9, -Vector3.UnitY))?.Object);
    }

    [Fact]
    public void AGroupStandsTwoByTwo()
    {
        var level = Build(new StickmanGroupData { GridPosition = new(3, 2) });

        var group = level.LevelStateQuery.AllStickmanGroups[0];
        Assert.Equal([new(3, 2), new(4, 2), new(3, 3), new(4, 3)], group.Stickmen.Select(static stickman => stickman.GridPosition));
        Assert.All(group.Stickmen, stickman =>
        {
            Assert.Same(stickman, level.Grid.GetItemAt(stickman.GridPosition));
            Assert.Equal(level.Grid.GridToWorld(stickman.GridPosition), stickman.Position);
        });
    }

    [Fact]
    public void OnlyIdlePeopleCanBeShutIn()
    {
        var box = new Box();
        var stickman = new SimpleStickman(ColorType.Red);
        stickman.SetState(StickmanState.GoingToHole);
        stickman.EnterContainer(box);
        // Somebody already on the way to a hole ignores the container.
        Assert.Equal(StickmanState.GoingToHole, stickman.State);

        stickman.SetState(StickmanState.Idle);
        stickman.EnterContainer(box);
        Assert.False(stickman.IsAvailable() || stickman.CanBePickedByRainbow() || stickman.CanBePickedByUfo(default));

        stickman.ForceReleaseFromContainer();
        // The second release has no effect: the box hears of it just once.
        stickman.ForceReleaseFromContainer();
        Assert.Equal((StickmanState.Idle, 1), (stickman.State, box.Released));
    }

    [Fact]
    public void ARainbowShinesUntilTheLastOfItsPeopleIsIn()
    {
        var hole = Build(new SimplePortalData()).LevelStateQuery.AllPortals[0];
        var blue = new SimpleStickman(ColorType.Blue);
        hole.SetRainbowMode(true, fromBooster: true);
        Assert.True(hole.CheckSuitability(blue));

        hole.SetRainbowMode(false, fromBooster: false);
        // Deliveries add up: 2 and 1 make three arrivals to wait for. Meanwhile the hole only
        // looks like a rainbow and already refuses other colours again.
        hole.StartRainbowDelivery(2);
        hole.StartRainbowDelivery(1);
        Assert.False(hole.CheckSuitability(blue));
        hole.NotifyRainbowStickmanArrived();
        hole.NotifyRainbowStickmanArrived();
        Assert.True(hole.Look.IsRainbow);

        hole.NotifyRainbowStickmanArrived();
        Assert.False(hole.Look.IsRainbow);

        // The next one comes before the last is over.
        hole.StartRainbowDelivery(1);
        hole.SetRainbowMode(true, fromBooster: false);
        hole.NotifyRainbowStickmanArrived();
        // The delivery has run out, but the mode was switched on again in the meantime and keeps
        // the colours.
        Assert.True(hole.Look.IsRainbow);
    }

    private GameplayController Build(LevelObjectData data) =>
        LevelGenerator.Build(new LevelConfig { Objects = [data] }, _game.Loop.Scenes.Active).Game;

    private sealed class Box : IStickmanContainer
    {
        public int Released { get; private set; }

        public void OnStickmanForceReleased(Stickman stickman) => Released++;
    }
}
