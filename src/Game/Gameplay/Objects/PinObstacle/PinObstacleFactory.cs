namespace Scurry.Game.Gameplay;

/// Head, box and the rest of the body lie one behind the other. Up and Left have the head at the far end, Down and
/// Right at the cell with the lowest x and y.
public sealed class PinObstacleData : LevelObjectData
{
    /// As long as the box; the head comes on top.
    private const int ShortestBody = 2;

    public FacingDirection Facing { get; set; }

    public int BodyLength { get; set => field = Math.Max(value, ShortestBody); } = ShortestBody;

    public override Vector2Int GridSize => IsUpright ? new(2, BodyLength + 2) : new(BodyLength + 2, 2);

    internal Vector2Int BoxPosition
    {
        get
        {
            int before = Facing is FacingDirection.Up or FacingDirection.Left ? BodyLength - 2 : 2;
            return GridPosition + (IsUpright ? new Vector2Int(0, before) : new Vector2Int(before, 0));
        }
    }

    private bool IsUpright => Facing is FacingDirection.Up or FacingDirection.Down;
}

public sealed class PinObstacleFactory : ItemFactory<PinObstacleData>
{
    protected override GridItem Make(PinObstacleData data) => new PinObstacle(data);
}
