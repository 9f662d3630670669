/*
 * Gets a stuck board moving by trying out remedies and asking HasPossibleMove after each. Handle
 * simulates every kind of blocker alone, in ascending priority, and really clears only the first
 * that would help; failing that, it clears kind after kind until there is a move. RemoveColors
 * then follows the same pattern with idle people grouped by colour. The trials work on the real
 * blockers and the real grid and are undone before they return, so nothing else may act on the
 * board in between.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Frees a board on which nobody can move: with one kind of blocker if that is enough, else with all of them in
/// turn, else by taking people away, the rarest colour first.
public sealed class NoPossibleMoveHandler(
    ILevelStateQuery levelState, GridSystem grid, BoardPickupService pickup)
{
    public void Handle()
    {
        // Portals and obstacles share one scale of priorities, so blockers of both with equal
        // priority form one kind. GroupBy yields no empty groups, which is why MakeWay can read
        // kind[0].
        var kinds = levelState.AllPortals.OfType<IBlocker>()
            .Concat(levelState.AllObstacles.OfType<IBlocker>())
            .GroupBy(static blocker => blocker.Priority)
            .OrderBy(static kind => kind.Key)
            .Select(static kind => kind.ToArray())
            .ToArray();
        if (Array.Find(kinds, WouldHelp) is { } enough)
        {
            MakeWay(enough);
            return;
        }

        foreach (var kind in kinds)
        {
            MakeWay(kind);
            if (levelState.HasPossibleMove())
                return;
        }

        RemoveColors();
    }

    private bool WouldHelp(IBlocker[] kind)
    {
        // The selection is made once and kept, as IsInTheWay may answer differently during the
        // simulation, and exactly those simulated must be reverted.
        var simulated = Array.FindAll(kind, static blocker => blocker.IsInTheWay);
        foreach (var blocker in simulated)
            blocker.Simulate();

        bool helps = levelState.HasPossibleMove();
        foreach (var blocker in simulated)
            blocker.RevertSimulation();

        return helps;
    }

    private static void MakeWay(IBlocker[] kind)
    {
        Log.Info($"[NoPossibleMoveHandler] {kind[0].GetType().Name} makes way");
        foreach (var blocker in Array.FindAll(kind, static blocker => blocker.IsInTheWay))
            blocker.MakeWay();
    }

    private void RemoveColors()
    {
        var colors = levelState.AllStickmen
            .Where(static stickman => stickman.State == StickmanState.Idle && stickman.ColorProperty.GetColor() != ColorType.None)
            .GroupBy(static stickman => stickman.ColorProperty.GetColor())
            .OrderBy(static color => color.Count())
            .Select(static color => color.ToArray())
            .ToArray();
        // With 2 red, 5 blue and 9 green people, where red alone does not help but blue does, the
        // five blue ones go and the red ones stay.
        if (Array.Find(colors, WouldHelpWithout) is { } enough)
        {
            TakeAway(enough);

            // Something may have risen where they stood.
            if (!levelState.HasPossibleMove() && !levelState.IsBoardBusy)
                Handle();

            return;
        }

        // No colour is enough alone, so they go one after another. A board that has become busy
        // ends this too, even while there is no move yet.
        foreach (var color in colors)
        {
            TakeAway(color);
            if (levelState.HasPossibleMove() || levelState.IsBoardBusy)
                return;
        }

        Log.Warning("[NoPossibleMoveHandler] All steps exhausted but HasPossibleMove is still false");
    }

    /// <summary>
    /// Lifts the people off the grid for one search. Putting them back relies on GridPosition still
    /// naming their cell after RemoveItem.
    /// </summary>
    private bool WouldHelpWithout(Stickman[] stickmen)
    {
        foreach (var stickman in stickmen)
            grid.RemoveItem(stickman);

        bool helps = levelState.HasPossibleMove();
        foreach (var stickman in stickmen)
            grid.PlaceItem(stickman, stickman.GridPosition);

        return helps;
    }

    private void TakeAway(Stickman[] stickmen)
    {
        Log.Info($"[NoPossibleMoveHandler] Removing {stickmen.Length} {stickmen[0].ColorProperty.GetColor()} stickmen");
        foreach (var stickman in stickmen)
            pickup.PickupAndJumpToTarget(stickman);
    }
}
