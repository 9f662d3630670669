using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Whatever stands on the board: it covers a rectangle of cells.
public abstract class GridItem : Component
{
    /// The covered cell with the lowest x and y.
    public Vector2Int GridPosition { get; set; }

    public Vector2Int GridSize { get; set; } = Vector2Int.One;

    /// Nobody can walk across it.
    public abstract bool IsBlocking();

    /// How the cells under it look and give way; none leaves them as they are.
    public virtual ICellBehaviour? GetCellBehaviour() => null;

    /// A rainbow hole took it, or was it.
    public virtual void OnRainbowUsed(in RainbowContext context)
    {
    }

    /// The UFO lifts it.
    public virtual void OnUfoUsed(in UfoContext context)
    {
    }
}
