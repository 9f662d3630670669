using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// How much good a rainbow does at a hole: simple ones first, then those with the fewest things in their way, then
/// those with the most people around. The best is the least.
internal readonly record struct PortalScore(int PriorityTier, int SubPenalty, int StickmanDensity) : IComparable<PortalScore>
{
    /// How far around a hole the cells count.
    private const int PortalSearchRadius = 2;

    public static PortalScore Of(Portal hole, GridSystem grid)
    {
        int tier = TierOf(hole);
        var radius = new Vector2Int(PortalSearchRadius, PortalSearchRadius);
        GridItem[] around =
        [
            .. grid.GetCells(hole.GridPosition - radius, hole.GridSize + radius + radius)
                .Where(cell => !hole.Covers(cell.GridPosition))
                .Select(static cell => cell.OccupyingItem)
                .OfType<GridItem>(),
        ];
        return new PortalScore(
            tier,
            tier == 1 ? around.Count(IsInTheWay) : 0,
            around.Count(static item => item is Stickman stickman && stickman.CanBePickedByRainbow()));
    }

    public int CompareTo(PortalScore other) =>
        (PriorityTier, SubPenalty, -StickmanDensity).CompareTo((other.PriorityTier, other.SubPenalty, -other.StickmanDensity));

    private static int TierOf(Portal hole) => hole switch
    {
        { KeyModifier: not null } => 3,
        { LockModifier: not null } => 9,
        SimplePortal => 1,
        BombPortal => 2,
        LockdownPortal => 4,
        DuoPortal => 5,
        MultiColorPortal => 6,
        LayeredPortal => 7,
        ClosedPortal => 8,
        _ => 12,
    };

    private static bool IsInTheWay(GridItem item) => item is BoxOut or RedLights or Stickman { Group: FrozenStickmanGroup { IsFrozen: true } };
}
