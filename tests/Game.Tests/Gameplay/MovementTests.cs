/*
 * Checks how people move: along a path, into a hole, to a seat, and away from a blast and back.
 * The path tests make their own MovementService and tick it by hand, so they know the exact time
 * that has passed. Tiles, seats and blasts run with the game loop instead, and are given time
 * through the driver. Person puts everybody into the active scene, which the loop steps.
 */
using System.Numerics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class MovementTests : TestGame
{
    private const float Frame = 1 / 60f;

    /// <summary>
    /// At speed 15 a frame of 1/60 second covers 0.25, so one unit takes 4 frames; at 30 it takes
    /// 2, and at 7.5 it takes 8.
    /// </summary>
    [Theory]
    [InlineData(15, 4)]
    [InlineData(30, 2)]
    [InlineData(7.5f, 8)]
    public void WalksAtItsSpeedAndArrivesExactly(float speed, int frames)
    {
        DebugOptions.Current.StickmanMoveSpeed = speed;
        var movement = new MovementService();
        var person = Person();
        int arrivals = 0;
        movement.RequestMovement(person, [Vector3.Zero, Vector3.UnitX], null, _ => arrivals++);

        for (int i = 1; i < frames; i++)
            movement.Tick(Frame);

        Assert.Equal(0, arrivals);
        movement.Tick(Frame);
        // One tick more than needed allows for rounding, and shows that the arrival is reported
        // once and the end is not overrun.
        movement.Tick(Frame);
        Assert.Equal((1, Vector3.UnitX), (arrivals, person.Position));
    }

    [Fact]
    public void ANewWayReplacesTheOldOneAndFreesItsCell()
    {
        var grid = Loop.Scenes.Active.Add(new GridSystem());
        grid.SpawnCells(4, 4);
        var movement = new MovementService(grid);
        var person = Person();
        var arrived = new List<string>();
        movement.RequestMovement(person, [Vector3.Zero, new(3, 0, 0)], null, _ => arrived.Add("first"));
        movement.Tick(0.1f);
        Assert.True(grid.GetCell(2, 0)!.HasStickman);

        movement.RequestMovement(person, [person.Position, new(0, 0, -3)], null, _ => arrived.Add("second"));
        // The new request alone does not free the cell; that happens when the person walks out of
        // it.
        Assert.True(grid.GetCell(2, 0)!.HasStickman);
        for (int i = 0; i < 60; i++)
            movement.Tick(Frame);

        // The callback of the replaced way is never called, not even late.
        Assert.Equal(["second"], arrived);
        // The index runs through all 16 cells, 6 being column 2 in row 1. None may stay taken, or
        // it would block others for good.
        Assert.All(Enumerable.Range(0, 16), i => Assert.False(grid.GetCell(i % 4, i / 4)!.HasStickman));
    }

    [Fact]
    public void ATileRisesBehindPeopleWhoWereThereBeforeTheObstacle()
    {
        var grid = Loop.Scenes.Active.Add(new GridSystem());
        grid.SpawnCells(2, 2);
        var cell = grid.GetCell(0, 0)!;
        cell.OnStickmanEnter();
        Driver.Wait(1);
        Assert.Equal(-GridCell.LowerOffset, cell.Tile!.LocalPosition.Y, 3);

        // The obstacle comes while the tile is still lowered, and the tile must rise all the same
        // once the person leaves.
        cell.SetOccupyingItem(new BoxOut(ColorType.Red));
        cell.OnStickmanExit();
        Driver.Wait(1);
        Assert.Equal(0, cell.Tile.LocalPosition.Y, 3);
    }

    [Fact]
    public void PeopleWhoComeTheSameWayJumpInFromAllAroundTheHole()
    {
        var hole = new SimplePortal(ColorType.Red) { GridSize = new(2, 2) };
        hole.Object.Parent = Loop.Scenes.Active;
        var movement = new MovementService();
        var people = Enumerable.Range(0, 8).Select(_ => Person()).ToArray();
        var middle = hole.Look.Position;
        // All eight share one path, which comes from positive z and a little to the right, so any
        // spread around the hole is the work of the service.
        foreach (var person in people)
            movement.RequestMovement(person, [middle + new Vector3(0.5f, 0, 4), middle + new Vector3(0.5f, 0, 1.5f), middle], hole, null);

        var starts = new Dictionary<SimpleStickman, Vector3>();
        for (int i = 0; i < 120; i++)
        {
            // This service is not part of the loop, so both are moved on by the same frame.
            movement.Tick(Frame);
            // TryAdd keeps the first position in the jump pose, which is where the jump began.
            foreach (var person in people.Where(static person => person.Get<Figure>()!.Pose == Pose.Jump))
                starts.TryAdd(person, person.Position - middle);

            Loop.Step(Frame);
        }

        Assert.Equal(people.Length, starts.Count);
        // The single match is the start itself, so no two jumps begin within 0.3 of each other.
        Assert.All(starts.Values, start => Assert.Single(starts.Values, other => Vector3.Distance(start, other) < 0.3f));
        Assert.Contains(starts.Values, static start => start.X < -0.5f);
        Assert.Contains(starts.Values, static start => start.X > 0.5f);
        // Somebody has even walked round to the side away from where they all came from.
        Assert.Contains(starts.Values, static start => start.Z < -0.3f);
    }

    /// <summary>
    /// Ten units are five times as far as two but take only twice as long, which shows the upper
    /// limit.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0.05f)]
    [InlineData(2, 0.25f)]
    [InlineData(10, 0.5f)]
    public void FartherSeatsTakeLongerUpToALimit(float distance, float seconds)
    {
        var person = Person();
        var (door, seat) = (new SceneObject("Door", Loop.Scenes.Active), new SceneObject("Seat", Loop.Scenes.Active));
        door.Position = new Vector3(distance, 0, 0);
        bool seated = false;
        MovementService.RequestSlotMovement(person, door, seat, static () => true, static _ => { }, _ => seated = true).Forget();

        // The arrival has to fall within two frames: not yet one frame before the expected time,
        // but surely one frame after it.
        Driver.Wait(seconds - Frame);
        Assert.False(seated);
        Driver.Wait(2 * Frame);
        Assert.True(seated);
    }

    [Fact]
    public void ABlastThrowsIdlePeopleAndCanBeTakenBack()
    {
        // Only the first is both idle and near. The second is as near but on its way to a hole,
        // and the third is too far off.
        SimpleStickman idle = Person(), walking = Person(), far = Person();
        (idle.Position, walking.Position, far.Position) = (new(3, 0, 0), new(0, 0, 3), new(9, 0, 0));
        walking.SetState(StickmanState.GoingToHole);

        var blast = ExplosionService.Explode(Vector3.Zero);
        // Taking it back at once has no effect, as the people are still flying; the blast ends up
        // scattered all the same.
        ExplosionService.RewindAll();
        Driver.Wait(0.6f);
        Assert.Equal((1, ExplosionState.Scattered), (blast.AffectedCount, blast.State));
        Assert.Equal(3 + 9.58f, idle.Position.X, 2);
        Assert.Equal((new(0, 0, 3), new(9, 0, 0)), (walking.Position, far.Position));

        ExplosionService.RewindAll();
        Driver.Wait(1.5f);
        // The place is compared exactly, so going back must end on the old position and not just
        // near it.
        Assert.Equal((new Vector3(3, 0, 0), StickmanState.Idle), (idle.Position, idle.State));
        Assert.Equal(0, ExplosionService.ActiveCount);
    }

    private SimpleStickman Person()
    {
        var person = new SimpleStickman(ColorType.Red);
        person.Object.Parent = Loop.Scenes.Active;
        return person;
    }
}
