/*
 * Plays one level to its win with random actions and checks its rules on the way. Play draws the
 * board, and the constructor then does the whole game: it acts, waits for a moment or until all is
 * still, and goes on after a lost verdict. Whatever breaks a rule is thrown as a GameFault with
 * the state of the level. The state after each turn goes into a hash, so that two runs of one seed
 * can be compared.
 */
using System.Numerics;
using Scurry.Game.Events;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.ManyGames;

/// One game with hasty taps, boosters, UFO drops and a rainbow orb. A lost game goes on.
internal sealed class RandomGame
{
    private const int MostTaps = 600;
    private const float LongestMove = 30;

    private readonly Random _random;
    private readonly PlayedLevel _level;
    private readonly UfoPickupService _ufo;
    private readonly RainbowOrbService _orb;
    /// <summary>
    /// Not readonly, since Add changes the struct itself and would then work on a copy. HashCode is
    /// seeded anew in each process, so its numbers compare only within one run of the tests.
    /// </summary>
    private HashCode _course;

    private RandomGame(Random random, PlayedLevel level)
    {
        (_random, _level) = (random, level);
        _ufo = new UfoPickupService(level.Game);
        _orb = new RainbowOrbService(new() { clearSlotCount = random.Next(1, 4) }, Game.SlotSystem, Game.TargetingService, Game.TargetSystem);
        _orb.StartLevel();
        BringRainbows();
        for (int taps = 0; level.Result != AdjudicationResultType.Success; taps++)
        {
            if (taps == MostTaps)
                throw Fault($"Not won after {taps} taps");

            if (level.Game.State == GameState.GameOver)
                GoOn();

            // Going on may already have won the level while everybody arrived, and then no tap
            // should follow.
            if (level.Result == AdjudicationResultType.Success)
                break;

            Act();
            if (random.Next(4) == 0)
                Settle();
            else
                level.Wait(0.4f * random.NextSingle());

            _course.Add(LevelCommands.DescribeState());
        }

        CheckPeople();
    }

    private GameplayController Game => _level.Game;

    /// Gives a number that stands for all that happened.
    public static int Play(int seed, string[] kinds)
    {
        // Board and taps draw from the same Random, so an additional draw changes all that follows
        // for a seed.
        var random = new Random(seed);
        using var level = new PlayedLevel(random.Next(4) == 0 ? RandomLevel.Shipped(random) : RandomLevel.Invent(random, kinds));
        return new RandomGame(random, level)._course.ToHashCode();
    }

    private void GoOn()
    {
        if (_level.Result == AdjudicationResultType.NoPossibleMoveFail && !Game.IsSettled)
            throw Fault("Called stuck while people are still on their way");

        Game.KeepPlaying();
        if (_random.Next(2) == 0)
            return;

        Settle();
        // No result means that the game runs on, and a win is welcome too.
        if (_level.Result is { } result and not AdjudicationResultType.Success)
            throw Fault($"Lost again without a tap: {result}");
    }

    private void Act()
    {
        var people = Game.LevelStateQuery.AllStickmen;
        // Each special action has one chance in sixteen. When its condition does not hold, the
        // turn falls to the default, so at least twelve of sixteen are taps on a hole.
        switch (_random.Next(16))
        {
            case 0:
                AnyHole().SetRainbowMode(true, fromBooster: false);
                break;
            case 1 when !_ufo.IsBusy && Game.State < GameState.AwaitingCompletion:
                _ufo.PickupStickmen(people[_random.Next(people.Count)], static () => { });
                break;
            case 2 when Game.SlotSystem.SlotCount < 5:
                Game.SlotSystem.AddSlot();
                break;
            case 3 when Game.State < GameState.AwaitingCompletion:
                _orb.TryUse();
                break;
            default:
                Game.HandleHoleClicked(AnyHole());
                break;
        }
    }

    /// What UFOs have left before the first tap, in half of all games.
    private void BringRainbows()
    {
        int count = _random.Next(1, 4);
        // Two of the four draws do nothing. As count is one to three, a slot gets 16, 32 or 48.
        switch (_random.Next(4))
        {
            case 0:
                AlienDeliveryService.SelectBestPortals(Game, count).ForEach(static hole => hole.SetRainbowMode(true, fromBooster: false));
                break;
            case 1:
                Game.SlotSystem.GetFirstSlot()!.SetRainbowMode(16 * count);
                break;
        }
    }

    private Portal AnyHole() => Game.LevelStateQuery.AllPortals[_random.Next(Game.LevelStateQuery.AllPortals.Count)];

    /// Lets everybody arrive. Then the level is over, or somebody can be called.
    private void Settle()
    {
        // The UFO is asked on its own, so a pickup under way also counts as motion.
        for (float waited = 0; Game.State != GameState.GameOver && !(Game.IsSettled && !_ufo.IsBusy); waited += 0.2f)
        {
            if (waited > LongestMove)
                throw Fault($"Not settled after {LongestMove} seconds");

            _level.Wait(0.2f);
        }

        // Some still shake their heads or fly back from a blast.
        _level.Wait(1.5f);
        // The extra wait may have brought a verdict or set somebody moving, and the checks below
        // hold only at rest.
        if (Game.State == GameState.GameOver || !Game.IsSettled)
            return;

        CheckPeople();
        if (Game.State != GameState.NotStarted && !Game.LevelStateQuery.HasPossibleMove())
            throw Fault("Nobody can be called, and there is no verdict");
    }

    /// Everybody is where the rules think they are.
    private void CheckPeople()
    {
        var seated = Game.LevelStateQuery.AllSlots.SelectMany(static slot => slot.Points).Select(static point => point.OccupyingStickman).ToHashSet();
        foreach (var stickman in Game.LevelStateQuery.AllStickmen)
        {
            // People in a container or finished have no place to compare. A state that is not
            // named counts as lost, so this may be called only at rest or after the win.
            bool isThere = stickman.State switch
            {
                StickmanState.Idle => Game.Grid.GetItemAt(stickman.GridPosition) == stickman && StandsThere(stickman),
                StickmanState.OnSlot => seated.Contains(stickman),
                StickmanState.InContainer or StickmanState.Finished => true,
                _ => false,
            };
            // The "and" binds first: a misplaced person is a fault at any time, an unfinished one
            // only after the win.
            if (!isThere || Game.Result is { IsSuccess: true } && stickman.State != StickmanState.Finished)
                throw Fault($"Somebody {stickman.ColorProperty.GetColor()} from {stickman.GridPosition} is lost, {stickman.State}");
        }
    }

    /// On its feet, and looking at the player.
    private bool StandsThere(Stickman stickman) =>
        Vector3.Distance(stickman.Object.PointToWorld(new(0, 1, 1)), Game.Grid.GridToWorld(stickman.GridPosition) + new Vector3(0, 1, -1)) < 0.01f;

    private static GameFault Fault(string what) => new($"{what}. {LevelCommands.DescribeState()}");
}
