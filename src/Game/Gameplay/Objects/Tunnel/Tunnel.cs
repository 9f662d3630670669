using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Lets groups out one after another, each when the one before it has gone. The next one already waits in its mouth.
public sealed class Tunnel(TunnelData data) : Obstacle, IStickmanContainer
{
    private const float SlideSeconds = 0.3f;
    private const float RiseSeconds = 0.25f;
    private const float RiseHeight = 1.5f;

    private readonly List<StickmanGroup> _inside = [.. data.GroupColors.Select(StickmanGroup.Of)];
    private readonly TunnelLook _look = new(data.Facing);
    private StickmanGroup? _outside;

    /// The last group has left.
    public Signal OnEmpty { get; } = new();

    /// Where groups come out to, from this cell on.
    public Vector2Int ReleaseAreaAnchor => data.ExitPosition;

    private IEnumerable<GridCell> ReleaseArea => Grid.GetCells(ReleaseAreaAnchor, new(2, 2));

    public override void OnLevelReady()
    {
        if (_inside is [var first, ..])
            first.Active = true;

        LetNextOut();
    }

    public void OnStickmanForceReleased(Stickman stickman)
    {
        if (stickman.Group is not { } group || group.Stickmen.Any(static member => member.State == StickmanState.InContainer) || !_inside.Remove(group))
            return;

        BringUpNext();
        LetNextOut();
        TellIfEmpty();
    }

    protected override void OnCreated()
    {
        (GridPosition, GridSize) = (data.TunnelPosition, new(2, 2));
        Position = Grid.MiddleOf(this);
        Attach(_look);
        foreach (var group in _inside)
        {
            Attach(group);
            group.StandAt(GridPosition);
            group.Active = false;
            foreach (var stickman in group.Stickmen)
                stickman.EnterContainer(this);
        }

        Listen(GameEvents.OnPeopleLeft, LookOut);

        // What opens during a move may have stood before the exit.
        Listen(GameEvents.OnStickmanJumpedIntoPortal, LookOut);
    }

    private void LookOut()
    {
        if (_outside is { HasLeft: false })
            return;

        bool hasLeft = _outside != null;
        _outside = null;
        LetNextOut();
        if (hasLeft)
            TellIfEmpty();
    }

    private void LetNextOut()
    {
        if (_outside == null && _inside is [var next, ..] && ReleaseArea.All(static cell => !cell.IsOccupied))
        {
            _inside.RemoveAt(0);
            _outside = next;
            next.StandAt(ReleaseAreaAnchor);
            next.TakePlace();
            next.ComeFrom(Grid.GridToWorld(GridPosition) - Grid.GridToWorld(ReleaseAreaAnchor), SlideSeconds);
            foreach (var stickman in next.Stickmen)
                stickman.LeaveContainer();

            BringUpNext();
            _look.LetOut();
        }

        // As long as more are to come, nobody takes a short cut past the exit.
        foreach (var cell in ReleaseArea)
            cell.CascadeBlockId = _inside.Count > 0 ? Object.Id : 0;

        _look.Groups = _inside.Count;
    }

    private void BringUpNext()
    {
        if (_inside is not [{ Active: false } next, ..])
            return;

        next.Active = true;
        next.ComeFrom(new Vector3(0, -RiseHeight, 0), RiseSeconds);
    }

    private void TellIfEmpty()
    {
        if (_outside == null && _inside.Count == 0)
            OnEmpty.Raise();
    }
}
