/*
 * Checks when a locked hole opens and how its key travels there. The constructor builds a small
 * level in which the red hole names the blue one as the hole its key fits, and each test case gets
 * a fresh instance with its own game, which Dispose ends. The tests mostly skip the running and
 * report jumps or pickups directly, then ask the locked hole whether it accepts people. Only the
 * last one lets time pass to watch the key fly.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Objects;

/// A red hole holds the key to a blue one. Red, blue and green people stand around; a green hole is there too.
public sealed class KeyTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly GameplayController _level;

    public KeyTests()
    {
        LevelObjectData[] objects =
        [
            new SimplePortalData { Id = "key", IsKey = true, ReferenceIds = ["locked"], Color = ColorType.Red, Size = 2 },
            new SimplePortalData { Id = "locked", IsLocked = true, Color = ColorType.Blue, Size = 2, GridPosition = new(2, 0) },
            new StickmanGroupData { Color = ColorType.Red, GridPosition = new(0, 2) },
            new StickmanGroupData { Color = ColorType.Blue, GridPosition = new(2, 2) },
        ];
        _level = LevelGenerator.Build(new LevelConfig { Objects = [.. objects] }, _game.Loop.Scenes.Active).Game;
    }

    /// <summary>
    /// Holes are found by their order in the constructor's list, so the key hole has to stay ahead
    /// of the locked one.
    /// </summary>
    private Portal KeyHole => _level.LevelStateQuery.AllPortals[0];

    private Portal LockedHole => _level.LevelStateQuery.AllPortals[1];

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(ColorType.Red, false, true)]
    [InlineData(ColorType.Blue, false, false)]
    [InlineData(ColorType.Red, true, true)]
    [InlineData(ColorType.Blue, true, false)]
    public void ComesWithTheFirstOfItsColour(ColorType color, bool byUfo, bool opens)
    {
        var stickman = _level.LevelStateQuery.GetStickmenByColor(color)[0];
        if (byUfo)
            _level.BoardPickup.DetachFromBoard(stickman);
        else
            KeyHole.OnStickmanJumped(stickman);

        // The colour of the person decides, not the hole: a blue one reported at the red hole
        // opens nothing. The lock gives way at once, without waiting for the key's flight.
        Assert.Equal((opens, opens), (LockedHole.IsAccepting(), LockedHole.CanBeSelectedByRainbow()));
    }

    [Fact]
    public void ComesByItselfWhenNobodyOfItsColourIsLeftToCome()
    {
        var red = _level.LevelStateQuery.GetStickmenByColor(ColorType.Red);
        foreach (var stickman in red)
        {
            Assert.False(LockedHole.IsAccepting());
            // The state changes before the event is raised, so that whoever hears it no longer
            // finds this person waiting. They go into the other hole, and the key is released only
            // with the last of the four.
            stickman.SetState(StickmanState.AwaitingGroup);
            GameEvents.OnStickmanJumpedIntoPortal.Raise(stickman, LockedHole);
        }

        Assert.True(LockedHole.IsAccepting());
    }

    [Fact]
    public void FliesToThePadlockWhichThenVanishes()
    {
        KeyHole.OnStickmanJumped(_level.LevelStateQuery.GetStickmenByColor(ColorType.Red)[0]);

        _game.Driver.Wait(0.9f);
        Assert.True(LockedHole.Object.Find("Padlock")!.Active);
        _game.Driver.Wait(0.7f);
        // By now 1.6 seconds have passed since the jump; at 0.9 the padlock was still there.
        Assert.False(LockedHole.Object.Find("Padlock")!.Active);
        Assert.False(LockedHole.Object.Find("Key")!.Active);
    }
}
