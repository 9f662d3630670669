/*
 * Turns taps into people running. HandleHoleClicked asks Call who can reach the hole, settles the
 * rainbow or the forecast of a loss, and lets Send take each person off the grid and hand them to
 * Movement, which reports the jump to Homecoming. A group that follows another comes in through
 * RequestGroupSelection, which sends people the same way but counts no move and makes no forecast.
 * Taps on people or on nothing go to the boosters alone.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// What taps do.
public sealed partial class GameplayController
{
    private const float WrongMoveSwell = 0.1f;
    private const float WrongMoveSeconds = 0.3f;

    private Tween? _wrongMove;

    public void HandleHoleClicked(Portal portal)
    {
        // The state is asked first because IsFreeForBoosters does more than answer: it may hand
        // the hole to a waiting booster or show a wrong move.
        if (State is not (GameState.NotStarted or GameState.Playing) || !IsFreeForBoosters(portal))
            return;

        // Kept now because UseUpRainbow switches the mode off, and the steps after it still have
        // to know what kind of move this was.
        bool isRainbow = portal.IsRainbow;
        // Comes before the search, so even a first tap that calls nobody starts the level and its
        // clock.
        SetState(GameState.Playing);
        var move = Call(portal);
        if (move.Count == 0)
        {
            ShowWrongMove(portal);
            return;
        }

        if (isRainbow)
            UseUpRainbow(portal, move.Count);
        else
            PredictFail(move);

        Feedback.Sound(SoundType.Tap);
        // Reached only when somebody comes. A counted move also ends the series of automatic
        // rescues, since IsRescueUnfinished compares this number with the one at the last rescue.
        LevelStateQuery.MoveCount++;
        LevelStateQuery.IsRainbowMove = isRainbow;
        if (isRainbow)
            TellRainbowUsed(portal, move);

        // Asks for places by colour: three people of one colour and two of another give one entry
        // of 3 and one of 2.
        if (portal.ReservesTargets)
            TargetSystem.ReserveForIncoming(move.CountBy(static result => result.Stickman.ColorProperty.GetColor()).ToDictionary());

        var groups = move.Select(static result => result.Stickman.Group).OfType<StickmanGroup>().Distinct().ToArray();
        foreach (var result in move)
            Send(result.Stickman, result.Path, portal);

        // Groups hear of it only after everybody has been sent, so one that calls
        // RequestGroupSelection from here searches a grid which these people have already left.
        foreach (var group in groups)
            group.OnGroupSelected(portal, this, [.. move.Where(result => result.Stickman.Group == group).Select(static result => result.Path)]);

        GameEvents.OnPeopleLeft.Raise();
        GameEvents.OnPortalAcceptStickmen.Raise(portal);
        StopTimerOnEmptyBoard();
    }

    public void RequestGroupSelection(StickmanGroup group, Portal portal, IReadOnlyList<IReadOnlyList<Vector3>> fallbackPaths)
    {
        // Narrows the hole to this one group for a single search. It has to be cleared right
        // after, or later taps on the hole would still call nobody else.
        portal.SetSuitabilityOverride((_, stickman) => stickman.Group == group);
        var move = Call(portal);
        portal.ClearSuitabilityOverride();

        var paths = new List<IReadOnlyList<Vector3>>();
        foreach (var result in move)
        {
            Send(result.Stickman, result.Path, portal);
            paths.Add(result.Path);
        }

        // Borrowed paths are used only when the search brought nobody at all.
        if (move.Count == 0 && fallbackPaths.Count > 0)
        {
            foreach (var stickman in group.Stickmen)
            {
                if (!stickman.Exists || !stickman.IsAvailable())
                    continue;

                // Squared distance ranks the starts just as distance does. For somebody 3 from one
                // start and 5 from another, 9 beats 25, and their own position is put in front of
                // that path.
                var nearest = fallbackPaths.MinBy(path => Vector3.DistanceSquared(path[0], stickman.Position))!;
                Vector3[] path = [stickman.Position, .. nearest];
                Send(stickman, path, portal);
                paths.Add(path);
            }
        }

        if (paths.Count == 0)
        {
            group.OnSelectionFailed();
            return;
        }

        group.OnGroupSelected(portal, this, paths);
        GameEvents.OnPeopleLeft.Raise();
        StopTimerOnEmptyBoard();
    }

    private void HandleStickmanClicked(Stickman stickman)
    {
        // Relies on the order of GameState: NotStarted, Playing and StopInput pass, so a booster
        // may still pick a person while a losing move runs.
        if (State < GameState.AwaitingCompletion && Boosters is { OnPortalTargetSelected: null } boosters)
            boosters.OnStickmanTargetSelected?.Invoke(stickman);
    }

    private void HandleEmptyClicked() => Boosters?.CancelActiveBooster();

    /// False when a booster wants something else than this hole. One that wants it gets it, and the move goes on.
    private bool IsFreeForBoosters(Portal portal)
    {
        if (Boosters is not { } boosters)
            return true;

        if (boosters.OnStickmanTargetSelected != null)
            return false;

        if (boosters.OnPortalTargetSelected is not { } select)
            return true;

        if (portal.IsRainbow || !portal.CanBeSelectedByRainbow())
        {
            ShowWrongMove(portal);
            return false;
        }

        // The caller reads IsRainbow only after this, so a mode that the booster sets here already
        // counts for the same tap.
        select(portal);
        return true;
    }

    private void UseUpRainbow(Portal portal, int count)
    {
        // Read before the mode is reset. The booster is paid for here and not when the hole is
        // chosen, so a tap that calls nobody does not use it up.
        bool fromBooster = portal.IsRainbowFromBooster;
        portal.SetRainbowMode(false, fromBooster: false);
        if (fromBooster)
            Boosters?.ConsumeBooster(BoosterType.Rainbow);

        portal.StartRainbowDelivery(count);
    }

    private void TellRainbowUsed(Portal portal, List<StickmanPathResult> move)
    {
        Stickman[] picked = [.. move.Select(static result => result.Stickman)];
        var context = new RainbowContext(portal, picked);
        // A loop of its own, so that everybody picked is marked before the first of them reacts.
        foreach (var stickman in picked)
            stickman.UseDirectTargeting = true;

        foreach (var stickman in picked)
            stickman.OnRainbowUsed(context);

        portal.OnRainbowUsed(context);
    }

    /// The move is made all the same, but no other can make things worse.
    private void PredictFail(List<StickmanPathResult> move)
    {
        if (!_prediction.IsAnybodyComing)
            TargetSystem.ForgetReservations();

        // The set grows over several moves. One doomed person left from an earlier move is enough
        // to block input, even if this move dooms nobody.
        _homecoming!.PredictedDead.UnionWith(_prediction.FindDoomed(move));
        if (_homecoming.PredictedDead.Count == 0)
            return;

        Log.Info("[GameplayController] Early fail predicted. Blocking input.");
        SetState(GameState.StopInput);
    }

    /// Whoever has a place promised behind a front target that fills up may go there.
    private List<StickmanPathResult> Call(Portal portal)
    {
        var move = Pathfinding.FindSuitableStickmen(portal);
        // Only ever adds the permission: a hole that reserves nothing does not take away one given
        // before.
        foreach (var result in move)
            result.Stickman.BypassFrontRowCheck |= portal.ReservesTargets;

        return move;
    }

    /// <summary>
    /// The path was found before anybody was removed, so emptying cells here does not change it.
    /// Listeners to OnStickmanStartedMoving are told while the person is still on the grid.
    /// </summary>
    private void Send(Stickman stickman, IReadOnlyList<Vector3> path, Portal portal)
    {
        stickman.SetState(StickmanState.GoingToHole);
        stickman.TargetPortal = portal;
        stickman.LetTapsThrough();
        stickman.StandStill();
        GameEvents.OnStickmanStartedMoving.Raise(stickman);
        Grid.RemoveItem(stickman);
        Movement.RequestMovement(stickman, path, portal, _homecoming!.OnStickmanJumpedIntoHole);
    }

    /// There is nothing left to hurry for.
    private void StopTimerOnEmptyBoard()
    {
        if (!TimerManager.IsLevelTimerActive)
            return;

        foreach (var stickman in LevelStateQuery.AllStickmen)
        {
            if (!stickman.HasLeft)
                return;
        }

        TimerManager.StopTimer();
    }

    /// Those whom it calls in vain say so. Who hides or is frozen keeps still.
    private void ShowWrongMove(Portal portal)
    {
        foreach (var stickman in LevelStateQuery.GetStickmenByState(StickmanState.Idle))
        {
            if (stickman.Figure is { } figure && stickman.IsAvailable() && portal.CheckSuitability(stickman))
                Dismay.ShakeHead(figure);
        }

        Feedback.Sound(SoundType.WrongMove);
        Feedback.Light();
        // Ends the running punch first, so that quick taps do not start a new swell from a hole
        // that is already swollen.
        _wrongMove?.Stop(complete: true);
        _wrongMove = Tween.PunchScale(portal.Look, WrongMoveSwell, WrongMoveSeconds);
    }
}
