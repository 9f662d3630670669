using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Frees a board on which nobody can move: with one obstacle's remedy if that is enough, else with all of them in
/// turn, else by taking people away, the rarest colour first.
public sealed class NoPossibleMoveHandler(
    ILevelStateQuery levelState, IEnumerable<IBlockerRemedy> remedies, GridSystem grid, BoardPickupService pickup)
{
    private readonly IBlockerRemedy[] _remedies = [.. remedies.OrderBy(static remedy => remedy.Priority)];

    public bool HasAvailableRemedies() => Array.Exists(_remedies, remedy => remedy.IsCurrentlyBlocking(levelState));

    public IReadOnlyList<string> GetBlockingRemedyNames() =>
        [.. _remedies.Where(remedy => remedy.IsCurrentlyBlocking(levelState)).Select(static remedy => remedy.BlockerName)];

    public void Handle()
    {
        if (Array.Find(_remedies, WouldHelp) is { } enough)
        {
            Log.Info($"[NoPossibleMoveHandler] {enough.BlockerName} remedy would fix the problem - committing");
            enough.Commit();
            return;
        }

        foreach (var remedy in _remedies)
        {
            Log.Info($"[NoPossibleMoveHandler] Committing {remedy.BlockerName} remedy cumulatively");
            remedy.Commit();
            if (levelState.HasPossibleMove())
                return;
        }

        RemoveColors();
    }

    private bool WouldHelp(IBlockerRemedy remedy)
    {
        remedy.Simulate();
        bool helps = levelState.HasPossibleMove();
        remedy.RevertSimulation();
        return helps;
    }

    private void RemoveColors()
    {
        var colors = levelState.AllStickmen
            .Where(static stickman => stickman.State == StickmanState.Idle && stickman.ColorProperty.GetColor() != ColorType.None)
            .GroupBy(static stickman => stickman.ColorProperty.GetColor())
            .OrderBy(static color => color.Count())
            .Select(static color => color.ToArray())
            .ToArray();
        if (Array.Find(colors, WouldHelpWithout) is { } enough)
        {
            TakeAway(enough);
            return;
        }

        foreach (var color in colors)
        {
            TakeAway(color);
            if (levelState.HasPossibleMove())
                return;
        }

        Log.Warning("[NoPossibleMoveHandler] All steps exhausted but HasPossibleMove is still false");
    }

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
