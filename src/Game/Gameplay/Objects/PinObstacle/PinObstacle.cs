using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A pin stuck through a box. It is pulled out when the group that it refers to has left; the box stays. If that group
/// stands before a tunnel, all who are still to come out count too.
public sealed class PinObstacle(PinObstacleData data) : Obstacle
{
    private readonly BoxObstacle _box = new() { GridPosition = data.BoxPosition, GridSize = new(2, 2) };
    private readonly PinObstacleLook _look = new(data.BodyLength, data.Facing);
    private StickmanGroup? _group;
    private bool _isVanished;

    public override bool IsBlocking() => !_isVanished;

    public override void TakePlace()
    {
        base.TakePlace();
        _box.TakePlace();
    }

    public override void LinkTo(LevelPart other)
    {
        if (_group != null)
            return;

        if (other is not StickmanGroup group)
        {
            Log.Error($"[PinObstacleFactory] Reference '{data.ReferenceIds![0]}' is not a StickmanGroup!");
            return;
        }

        _group = group;
        _look.Colour = Palette.Of(group.Stickmen[0].ColorProperty.GetColor());
    }

    public override void OnLevelReady()
    {
        if (_group == null)
        {
            Log.Warning("[PinObstacleFactory] No reference IDs for linked stickman group.");
            return;
        }

        var place = _group.Stickmen[0].GridPosition;
        if (LevelState.AllObstacles.OfType<Tunnel>().FirstOrDefault(tunnel => tunnel.ReleaseAreaAnchor == place) is { } tunnel)
            Listen(tunnel.OnEmpty, Vanish);
        else
            Listen(GameEvents.OnPeopleLeft, VanishBehindGroup);
    }

    protected override void OnCreated()
    {
        Attach(_box);
        _box.Position = Grid.MiddleOf(_box);
        _box.Attach(_look);
    }

    private void VanishBehindGroup()
    {
        if (_group is { HasLeft: true })
            Vanish();
    }

    private void Vanish()
    {
        if (_isVanished)
            return;

        _isVanished = true;
        Grid.RemoveItem(this);
        _look.PullOut();
    }
}
