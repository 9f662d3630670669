/*
 * Keeps two sets of people on the same cells, one standing and one hidden upside down below, and
 * swaps them once. OnCreated fills both lists from the data's places. Each OnPeopleLeft event
 * leads to FlipWhenLeft, which waits until all the upper groups have left, then lets the look
 * clear its tiles and calls BringUpOthers. People pulled out early through OnStickmanForceReleased
 * drop out of the swap.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Turns over when everybody on it has left: others hang below.
public sealed class PlatformObstacle(PlatformData data) : Obstacle, IStickmanContainer
{
    /// From the first to the last of those who turn.
    private const float SpreadSeconds = 0.3f;
    private const float TurnSeconds = 0.3f;
    private const float Depth = 0.2f;

    private readonly List<StickmanGroup> _above = [];
    private readonly List<StickmanGroup> _below = [];
    private readonly PlatformLook _look = new(data.Size);
    private Tween? _opening;

    public bool IsFlipped { get; private set; }

    public override bool IsBusy => _opening is { IsRunning: true };

    /// Its cells are free for whoever stands on it.
    public override void TakePlace() => _above.ForEach(static group => group.TakePlace());

    /// <summary>
    /// Acts when the last member of a group is out of the container. The group then leaves _below,
    /// so BringUpOthers will not raise it a second time, and its people are turned upright.
    /// </summary>
    public void OnStickmanForceReleased(Stickman stickman)
    {
        if (stickman.Group is not { } group || group.Stickmen.Any(static member => member.State == StickmanState.InContainer))
            return;

        _below.Remove(group);
        foreach (var member in group.Stickmen)
            member.Object.Rotation = Turn.Degrees(0, 180, 0);
    }

    protected override void OnCreated()
    {
        Attach(_look);
        foreach (var (position, top, bottom) in data.Places)
        {
            _above.Add(AddGroup(top, position));
            _below.Add(AddGroup(bottom, position));
            foreach (var stickman in _below[^1].Stickmen)
            {
                // People below count as contained until the flip, and TakePlace leaves them out,
                // so the cells belong to those above.
                stickman.EnterContainer(this);
                stickman.LocalRotation = Turn.Degrees(180, 180, 0);
            }

            _below[^1].Active = false;
        }

        // Comes after the loop because the tiles copy the positions of people who must already
        // stand there.
        _look.Cover(_above.SelectMany(static group => group.Stickmen));
        Listen(GameEvents.OnPeopleLeft, FlipWhenLeft);
    }

    private StickmanGroup AddGroup(ColorType color, Vector2Int position)
    {
        var group = Attach(StickmanGroup.Of(color));
        group.StandAt(position);
        return group;
    }

    private void FlipWhenLeft()
    {
        // The event does not say who left, so all groups are checked each time. TrueForAll is true
        // for an empty list, hence the test for a platform without places.
        if (IsFlipped || _above.Count == 0 || !_above.TrueForAll(static group => group.HasLeft))
            return;

        IsFlipped = true;
        _opening = _look.Uncover(SpreadSeconds, TurnSeconds).Then(BringUpOthers);
        Log.Info($"[Platform] Flipped at {GridPosition}");
    }

    private void BringUpOthers()
    {
        var risers = _below.SelectMany(static group => group.Stickmen).OrderBy(static stickman => (stickman.GridPosition.Y, stickman.GridPosition.X)).ToArray();
        _below.ForEach(static group => group.Active = true);
        for (int i = 0; i < risers.Length; i++)
        {
            // The delay grows evenly with the order: four people start at 0, 0.1, 0.2 and 0.3
            // seconds.
            var (riser, place, delay) = (risers[i], Grid.GridToWorld(risers[i].GridPosition), SpreadSeconds * i / (risers.Length - 1));
            riser.LeaveContainer();
            riser.TakePlace();
            riser.Position = place - new Vector3(0, Depth, 0);
            riser.LocalScale = Vector3.Zero;
            Tween.Scale(riser, 1, TurnSeconds, Ease.OutBack).After(delay);
            // The half turn about X answers the one given in OnCreated.
            Tween.Spin(riser, new Vector3(180, 0, 0), TurnSeconds, Ease.OutBack).After(delay);
            Tween.Move(riser, place, TurnSeconds, Ease.OutBack).After(delay);
        }
    }
}
