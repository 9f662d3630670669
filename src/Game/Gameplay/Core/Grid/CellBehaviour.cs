namespace Scurry.Game.Gameplay;

/// How a board cell answers to what stands on it and who walks across.
public interface ICellBehaviour
{
    /// Stays with the cell after its item has gone.
    bool Persists { get; }

    void OnOccupied(GridCell cell);

    void OnStickmanEnter(GridCell cell);

    void OnStickmanExit(GridCell cell);

    void OnReleased(GridCell cell);
}

/// Sinks under feet and rises behind them.
public sealed class DefaultCellBehaviour : ICellBehaviour
{
    public bool Persists => false;

    public void OnOccupied(GridCell cell) => cell.RestoreNormalColor();

    public void OnStickmanEnter(GridCell cell) => cell.AnimateDown();

    public void OnStickmanExit(GridCell cell) => cell.AnimateUp();

    public void OnReleased(GridCell cell)
    {
    }
}

/// Stays put under an obstacle.
public sealed class InertCellBehaviour : ICellBehaviour
{
    public bool Persists => false;

    public void OnOccupied(GridCell cell) => cell.RestoreNormalColor();

    public void OnStickmanEnter(GridCell cell)
    {
    }

    /// Somebody may have stepped on it before the obstacle came.
    public void OnStickmanExit(GridCell cell) => cell.AnimateUp();

    public void OnReleased(GridCell cell) => cell.RestoreNormalColor();
}

/// Stays put and darkens under something that never moves.
public sealed class StaticCellBehaviour(bool persists) : ICellBehaviour
{
    public bool Persists => persists;

    public void OnOccupied(GridCell cell) => cell.ApplyOccupiedColor();

    public void OnStickmanEnter(GridCell cell)
    {
    }

    public void OnStickmanExit(GridCell cell)
    {
    }

    public void OnReleased(GridCell cell)
    {
        if (!persists)
            cell.RestoreNormalColor();
    }
}
