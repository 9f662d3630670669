namespace Scurry.Game.Gameplay;

/// Shows its colour when somebody next to it leaves who stood there from the beginning, or when the UFO lifts people
/// of the same colour from beside it.
public sealed class HiddenStickmanGroup(ColorType color) : StickmanGroup
{
    private readonly HashSet<Vector2Int> _neighboursAtStart = [];

    public bool IsRevealed { get; private set; }

    private IEnumerable<GridCell> CellsBeside => Stickmen.SelectMany(stickman => Grid.GetNeighbors(stickman.GridPosition));

    public override void OnStickmanPickedByUfo(Stickman stickman) => (stickman as HiddenStickman)?.Reveal();

    protected override void OnCreated()
    {
        Listen(GameEvents.OnLevelLoaded, RememberNeighbours);
        Listen(GameEvents.OnPeopleLeft, RevealIfSomebodyLeft);
        Listen(GameEvents.OnStickmanPickedByUfo, OnSomebodyLifted);
    }

    /// They know each other, too. Whoever is locked up with the group comes out with it.
    private void RememberNeighbours()
    {
        var people = LevelState.AllStickmen
            .Where(stickman => stickman.State == StickmanState.Idle || stickman.State == Stickmen[0].State)
            .Select(static stickman => stickman.GridPosition)
            .ToHashSet();
        _neighboursAtStart.UnionWith(CellsBeside.Select(static cell => cell.GridPosition).Where(people.Contains));
    }

    private void OnSomebodyLifted(Stickman stickman)
    {
        if (stickman.Group != this && stickman.ColorProperty.IsColor(color) && CellsBeside.Any(cell => cell.GridPosition == stickman.GridPosition))
            Reveal();
        else
            RevealIfSomebodyLeft();
    }

    private void RevealIfSomebodyLeft()
    {
        if (!IsRevealed && CellsBeside.Any(cell => !cell.IsOccupied && _neighboursAtStart.Contains(cell.GridPosition)))
            Reveal();
    }

    private void Reveal()
    {
        IsRevealed = true;
        foreach (var stickman in Stickmen.OfType<HiddenStickman>())
            stickman.Reveal();
    }
}
