using Newtonsoft.Json;

namespace Scurry.Game.Gameplay;

/// Covers the tunnel and the cells that it lets people out to. Up and Down say where they go; Left lets them out to
/// the right and Right to the left.
public sealed class TunnelData : LevelObjectData
{
    public FacingDirection Facing { get; set; }

    /// The first comes out first.
    [JsonProperty("groups")]
    public ColorType[] GroupColors { get; set; } = [];

    public override Vector2Int GridSize => Facing is FacingDirection.Left or FacingDirection.Right ? new(4, 2) : new(2, 4);

    internal Vector2Int TunnelPosition => GridPosition + Facing switch
    {
        FacingDirection.Up => new(0, 2),
        FacingDirection.Right => new(2, 0),
        _ => Vector2Int.Zero,
    };

    internal Vector2Int ExitPosition => GridPosition + Facing switch
    {
        FacingDirection.Down => new(0, 2),
        FacingDirection.Left => new(2, 0),
        _ => Vector2Int.Zero,
    };
}

public sealed class TunnelFactory : ItemFactory<TunnelData>
{
    protected override GridItem Make(TunnelData data) => new Tunnel(data);
}
