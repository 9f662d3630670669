using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Locks up all that stands on its cells, until enough people of its colour have left the board.
public sealed class ForbiddenZone(ForbiddenZoneData data) : Obstacle, IStickmanContainer
{
    private readonly ForbiddenZoneLook _look = new(data.Size, data.Color);
    private readonly List<GridItem> _locked = [];
    private Tween? _opening;
    private int _count;

    public int RemainingCount => data.RequiredCount - _count;

    public override bool IsBlocking() => _opening is not { IsRunning: false };

    public override bool IsBusy => _opening is { IsRunning: true };

    /// Not before all others stand.
    public override void TakePlace()
    {
    }

    public override void OnLevelReady()
    {
        _locked.AddRange(Grid.GetItemCells(this).Select(static cell => cell.OccupyingItem).OfType<GridItem>().Distinct());
        foreach (var item in _locked)
        {
            (item as Stickman)?.EnterContainer(this);
            (item as Portal)?.IsForbidden = true;
            Grid.RemoveItem(item);
        }

        base.TakePlace();
        _look.Hide(_locked);
        Log.Info($"[ForbiddenZone] Detected and claimed {_locked.Count} items");
    }

    public void OnStickmanForceReleased(Stickman stickman) => _locked.Remove(stickman);

    protected override void OnCreated()
    {
        Attach(_look);
        _look.CountTo(RemainingCount);
        Listen(GameEvents.OnStickmanJumpedIntoPortal, (stickman, _) => Count(stickman));
        Listen(GameEvents.OnStickmanPickedByUfo, Count);
    }

    private void Count(Stickman stickman)
    {
        if (_opening != null || !stickman.ColorProperty.IsColor(data.Color))
            return;

        _count++;
        _look.CountTo(RemainingCount);
        if (RemainingCount <= 0)
            Open();
    }

    private void Open()
    {
        Log.Info($"[ForbiddenZone] Opening! Required {data.RequiredCount} {data.Color} stickmen reached.");
        _opening = _look.Open().Then(Release);
    }

    /// Not before the walls are gone: people would run through them.
    private void Release()
    {
        Grid.RemoveItem(this);
        foreach (var item in _locked)
        {
            // The UFO may have taken somebody with friends outside, and some things vanish wherever they are.
            if (item is Stickman ? item is Stickman { State: StickmanState.InContainer } : item.IsBlocking())
                Grid.PlaceItem(item, item.GridPosition);

            (item as Stickman)?.LeaveContainer();
            (item as Portal)?.IsForbidden = false;
        }
    }
}
