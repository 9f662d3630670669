/*
 * Keeps a barrier's place in the grid and its look in step. BarrierGroup calls SetOpen at each
 * turn and LeaveForGood at the end; the cells change hands at once, while the look follows by
 * tween. Simulate merely sets a flag that IsBlocking reads, so grid and look stay as they are
 * during a trial.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A block that sinks into the floor and rises again, together with all barriers that it touches.
public sealed class Barrier(bool startOpen) : Obstacle, IBlocker
{
    private readonly BarrierLook _look = new() { IsOpen = startOpen };
    private bool _isSimulatedOpen;

    public bool IsOpen { get; private set; } = startOpen;

    /// Those that move together with it.
    public BarrierGroup? Group { get; set; }

    public int Priority => 20;

    /// <summary>
    /// An open barrier still counts as long as its group may close it again.
    /// </summary>
    public bool IsInTheWay => Group is { IsOpenForGood: false };

    public override bool IsBlocking() => !IsOpen && !_isSimulatedOpen;

    public override ICellBehaviour GetCellBehaviour() => new StaticCellBehaviour(persists: true);

    public override void TakePlace()
    {
        base.TakePlace();
        if (IsOpen)
            Grid.RemoveItem(this);
    }

    public void SetOpen(bool open)
    {
        if (IsOpen == open)
            return;

        IsOpen = open;
        if (open)
        {
            Grid.RemoveItem(this);
            _look.MoveTo(open);
        }
        else
        {
            Grid.PlaceItem(this, GridPosition);
            RiseBehindWalkers().Forget();
        }
    }

    public void LeaveForGood()
    {
        SetOpen(true);
        _look.Leave();
    }

    public void Simulate() => _isSimulatedOpen = true;

    public void RevertSimulation() => _isSimulatedOpen = false;

    public void MakeWay() => Group?.OpenForGood();

    protected override void OnCreated() => Attach(_look);

    private async Task RiseBehindWalkers()
    {
        await Wait.Until(() => !IsWalkedOver, Lifetime);
        // IsOpen is read after the wait: if the barrier opened again meanwhile, its block stays
        // sunk.
        _look.MoveTo(IsOpen);
    }
}
