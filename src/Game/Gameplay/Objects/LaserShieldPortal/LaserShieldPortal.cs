/*
 * Shuts a hole while idle people stand beside it, and shows this with posts and beams. IsAccepting
 * asks the neighbours afresh each time, while the look is redrawn only when Grid.Changes differs
 * from the value last seen.
 */
namespace Scurry.Game.Gameplay;

/// Takes nobody while anybody stands beside it, whatever their colour.
public sealed class LaserShieldPortal(ColorType color, LaserSide[] laserSides) : SingleColorPortal(color)
{
    /// <summary>
    /// Drops values that LaserSide does not name, for which the look has no beam.
    /// </summary>
    private readonly LaserSide[] _laserSides = Array.FindAll(laserSides, Enum.IsDefined);
    private readonly LaserShieldPortalLook _lasers = new();
    private int _seenChanges;

    public override bool IsAccepting() => base.IsAccepting() && !HasIdleNeighbour();

    public override bool CanBeSelectedByRainbow() => base.CanBeSelectedByRainbow() && !HasIdleNeighbour();

    protected override void OnCreated()
    {
        base.OnCreated();
        Look.Attach(_lasers);
        _lasers.LocalScale = new(GridSize.X / 2f);
        Listen(GameEvents.OnLevelLoaded, () => ShowLasers(atOnce: true));
    }

    /// People may also come to stand here, out of a tunnel or from below a platform.
    protected override void OnFrame()
    {
        if (_seenChanges != Grid.Changes)
            ShowLasers(atOnce: false);
    }

    private void ShowLasers(bool atOnce)
    {
        _seenChanges = Grid.Changes;
        // The posts go by all sides, the beams only by those listed, so a hole can be shut without
        // a beam.
        _lasers.IsShut = HasIdleNeighbour();
        foreach (var side in _laserSides)
            _lasers.ShowBeam(side, HasIdleNeighbour(StepTo(side)), atOnce);
    }

    private static Vector2Int StepTo(LaserSide side) => side switch
    {
        LaserSide.Left => new(-1, 0),
        LaserSide.Right => new(1, 0),
        LaserSide.Top => new(0, -1),
        _ => new(0, 1),
    };
}
