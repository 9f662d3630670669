/*
 * Runs a hole that shuts when it is neglected. CountMove hears of every portal that accepts
 * people: a move into this hole clears the count, a move elsewhere raises it while the door is
 * open and lowers the reopen counter while it is closed. A finished UFO pickup also lowers that
 * counter. IsClosed decides at once who may enter, but the lid in LockdownPortalLook falls only
 * when the last person already on the way has jumped in.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Shuts its door when four moves in a row went elsewhere, and opens it again after some more of them.
public sealed class LockdownPortal(ColorType color, int movesToOpen) : SingleColorPortal(color), IBlocker
{
    /// <summary>
    /// Equal to the number of lamps in LockdownPortalLook, so that all of them are lit when the
    /// door shuts.
    /// </summary>
    private const int InactivityThreshold = 4;

    private readonly LockdownPortalLook _look = new();
    private int _inactivityCount;
    private int _reopenCounter;
    /// <summary>
    /// Lets people in for a trial without touching IsClosed, the counters or the look, so reverting
    /// only has to clear this flag.
    /// </summary>
    private bool _simulatedOpen;

    public bool IsClosed { get; private set; }

    public int Priority => 12;

    public bool IsInTheWay => IsClosed;

    private bool LetsIn => !IsClosed || _simulatedOpen;

    public override bool IsAccepting() => base.IsAccepting() && LetsIn;

    public override bool CanBeSelectedByRainbow() => LetsIn;

    public void Simulate() => _simulatedOpen = true;

    public void RevertSimulation() => _simulatedOpen = false;

    public void MakeWay() => OpenDoor();

    public override void OnStickmanJumped(Stickman stickman)
    {
        base.OnStickmanJumped(stickman);
        if (IsClosed)
            ShutBehindTheLast();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Look.Attach(_look);
        _look.Fit(GridSize.X, Look.RimRadius);
        Listen(GameEvents.OnPortalAcceptStickmen, CountMove);
        Listen(GameEvents.OnUfoPickupAnimationCompleted, CountDown);
    }

    private void CountMove(Portal portal)
    {
        // With the door open, three moves elsewhere light three lamps and the fourth shuts it. If
        // the fourth finds that only this hole is needed, the lamps go dark but the count stays at
        // 4, so the next move elsewhere asks again at once.
        if (portal == this)
            _look.Progress = _inactivityCount = 0;
        else if (IsClosed)
            CountDown();
        else if (++_inactivityCount < InactivityThreshold)
            _look.Progress = _inactivityCount;
        else if (IsOnlyOneNeeded())
            _look.Progress = 0;
        else
            CloseDoor();
    }

    /// Everybody who is left must go in here.
    private bool IsOnlyOneNeeded()
    {
        // TrueForAll is true for an empty list, so the count is checked too: with nobody waiting,
        // the door may shut.
        var waiting = LevelState.GetStickmenByState(StickmanState.Idle);
        return waiting.Count > 0 && waiting.TrueForAll(IsSuitable);
    }

    private void CountDown()
    {
        // The UFO event arrives here whether the door is open or not, and must not count while it
        // is open.
        if (!IsClosed)
            return;

        // With 3 moves to open, the plate shows 2, then 1, and the third move opens the door.
        _look.MovesToOpen = --_reopenCounter;
        if (_reopenCounter <= 0)
            OpenDoor();
    }

    private void CloseDoor()
    {
        IsClosed = true;
        _look.Progress = _inactivityCount;
        _look.MovesToOpen = _reopenCounter = movesToOpen;
        ShutBehindTheLast();
        Log.Info($"[LockdownPortal] Door closed. Will reopen in {_reopenCounter} moves.");
    }

    /// Whoever was called earlier still gets in.
    private void ShutBehindTheLast()
    {
        // Runs when the door closes and again after each jump while it is closed, so the lid waits
        // for the last one called.
        if (!LevelState.AllStickmen.Any(stickman => stickman.State == StickmanState.GoingToHole && stickman.TargetPortal == this))
            _look.Close();
    }

    private void OpenDoor()
    {
        IsClosed = false;
        _look.Progress = _inactivityCount = 0;
        _look.Open();
        Log.Info("[LockdownPortal] Door opened.");
    }
}
