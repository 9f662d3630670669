using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Turns yellow when nobody waits beside it any more. Lights that touch each other open together.
public sealed class RedLights : Obstacle
{
    public enum LightState
    {
        Red,
        Yellow,

        /// Gone from the board.
        Green,
    }

    private readonly RedLightsLook _look = new();
    private Vector2Int[] _openSides = [];
    private bool _isCorner;

    public LightState State { get; private set; }

    public override bool IsBlocking() => State != LightState.Green;

    public override ICellBehaviour? GetCellBehaviour() => new StaticCellBehaviour(persists: false);

    /// People are expected only where nothing else stands when the level begins.
    public void LookAround(IReadOnlyCollection<RedLights> group)
    {
        var inner = Array.FindAll(Vector2Int.Steps, side => Grid.GetCellsBeside(this, side).Any(cell => group.Any(light => light.Covers(cell.GridPosition))));
        _openSides = [.. Vector2Int.Steps.Except(inner).Where(IsOpenSide)];
        _isCorner = inner is [var one, var other] && one.X * other.X + one.Y * other.Y == 0;
        Log.Info($"[RedLights] Light at {GridPosition}: IsCorner={_isCorner} ExternalSides=[{string.Join(", ", _openSides)}]");
    }

    /// A corner needs all its sides free, any other light only one.
    public void TurnYellowIfFree()
    {
        if (State != LightState.Red || !(_isCorner ? _openSides.Length > 0 && Array.TrueForAll(_openSides, IsFree) : Array.Exists(_openSides, IsFree)))
            return;

        State = LightState.Yellow;
        _look.TurnYellow();
    }

    public void Open()
    {
        State = LightState.Green;
        Grid.RemoveItem(this);
        _look.Open();
    }

    protected override void OnCreated() => Attach(_look);

    private bool IsOpenSide(Vector2Int side)
    {
        var cells = Grid.GetCellsBeside(this, side).ToArray();
        return cells.Length > 0 && Array.TrueForAll(cells, static cell => cell.OccupyingItem is null or Stickman);
    }

    private bool IsFree(Vector2Int side) =>
        Grid.GetCellsBeside(this, side).All(static cell => cell.OccupyingItem is not Stickman { State: StickmanState.Idle });
}
