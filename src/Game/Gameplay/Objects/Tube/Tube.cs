using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A glass wall around four people. It opens and closes in turn with the moves, and goes when they have left.
public sealed class Tube : Obstacle, IBlocker
{
    /// Of several tubes, so many open for good as soon as they are the last.
    private const int RemainingThreshold = 1;

    private readonly TubeLook _look;
    private readonly StickmanGroup _people = new();
    private bool _isOpenForGood;

    public Tube(ColorType color, bool startOpen)
    {
        IsOpen = startOpen;
        _look = new TubeLook(color, startOpen);
        _people.AddFour(() => new TubeStickman(color, this));
    }

    public bool IsOpen { get; private set; }

    public int Priority => 18;

    public bool IsInTheWay => !_isOpenForGood;

    /// Only its people block the way.
    public override void TakePlace() => _people.TakePlace();

    public void Simulate() => IsOpen = !IsOpen;

    public void RevertSimulation() => IsOpen = !IsOpen;

    public void MakeWay() => Toggle();

    protected override void OnCreated()
    {
        Attach(_look);
        Attach(_people);
        _people.StandAt(GridPosition);
        Listen(GameEvents.OnPortalAcceptStickmen, OnMove);
        Listen(GameEvents.OnStickmanPickedByUfo, OpenForGoodIfEmpty);
    }

    private void OnMove()
    {
        OpenForGoodIfEmpty();
        if (!_isOpenForGood)
            Toggle();
    }

    private void Toggle()
    {
        IsOpen = !IsOpen;
        _look.MoveTo(IsOpen);
    }

    private void OpenForGoodIfEmpty()
    {
        if (_people.HasLeft)
            OpenForGood();
    }

    private void OpenForGood()
    {
        if (_isOpenForGood)
            return;

        _isOpenForGood = IsOpen = true;
        _look.Leave();
        var tubes = LevelState.AllObstacles.OfType<Tube>().ToList();
        var last = tubes.FindAll(static tube => !tube._isOpenForGood);
        if (tubes.Count > RemainingThreshold && last.Count <= RemainingThreshold)
            last.ForEach(static tube => tube.OpenForGood());
    }
}
