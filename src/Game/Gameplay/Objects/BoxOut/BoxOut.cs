/*
 * Goes one way, from Tray through Crate to Gone. OnPeopleLeft brings the crate once the guests
 * have left, and MakeWay takes it away. The grid cells are taken or freed at once, and the look
 * follows.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Four people stand in a tray. When they have left, a crate rises out of it and stands in the way.
public sealed class BoxOut(ColorType color) : Obstacle, IBlocker
{
    private enum Box
    {
        Tray,
        Crate,
        Gone,
    }

    private readonly BoxOutLook _look = new();
    private readonly StickmanGroup _guests = StickmanGroup.Of(color);
    private Box _box;
    private bool _isSimulatedGone;

    public int Priority => 22;

    public bool IsInTheWay => _box == Box.Crate;

    public override bool IsBlocking() => IsInTheWay && !_isSimulatedGone;

    /// Its cells are its guests' until they leave.
    public override void TakePlace() => _guests.TakePlace();

    public void Simulate() => _isSimulatedGone = true;

    public void RevertSimulation() => _isSimulatedGone = false;

    public void MakeWay()
    {
        _box = Box.Gone;
        Grid.RemoveItem(this);
        _look.Leave();
    }

    protected override void OnCreated()
    {
        Attach(_look);
        Attach(_guests);
        _guests.StandAt(GridPosition);
        Listen(GameEvents.OnPeopleLeft, CloseBehindGuests);
    }

    private void CloseBehindGuests()
    {
        // The event may come again, or before these guests have left; the crate must take its
        // cells just once.
        if (_box != Box.Tray || !_guests.HasLeft)
            return;

        _box = Box.Crate;
        Grid.PlaceItem(this, GridPosition);
        Log.Info($"[BoxOut] Triggered at {GridPosition}");
        // The cells are blocked already, but people may still be crossing them, so the crate waits
        // to be seen.
        RiseBehindWalkers().Forget();
    }

    private async Task RiseBehindWalkers()
    {
        await Wait.Until(() => !IsWalkedOver, Lifetime);
        // MakeWay may have come during the wait, and a box that is gone must not rise.
        if (_box == Box.Crate)
            _look.Rise();
    }
}
