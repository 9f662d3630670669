using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A bench in front of the board, where people of one colour wait for their target.
public sealed class Slot : Component
{
    private readonly List<SlotPoint> _points = [];

    public IReadOnlyList<SlotPoint> Points => _points;

    public SlotColor Color { get; } = new();

    public bool HasEmptyPoint => _points.Exists(static point => !point.IsOccupied);

    public int OccupiedCount => _points.Count(static point => point.IsOccupied);

    public bool IsEmpty => OccupiedCount == 0;

    public bool IsRainbowSlot { get; private set; }

    public int RainbowRemaining { get; private set; }

    public void ClearColor() => Color.ClearColor();

    public void UpdateCountText()
    {
    }

    public void CompactSlotPoints()
    {
    }
}

/// One seat. It is taken from the moment somebody is sent there.
public sealed class SlotPoint : Component
{
    public Stickman? OccupyingStickman { get; private set; }

    public bool IsOccupied => OccupyingStickman != null;

    public void SetOccupyingStickman(Stickman stickman) => OccupyingStickman = stickman;

    public void ClearOccupyingStickman() => OccupyingStickman = null;
}

public sealed class SlotColor : IColorProperty
{
    private ColorType _color;

    public ColorType GetColor() => _color;

    public bool IsColor(ColorType color) => _color == color;

    public bool IsEmpty() => _color == ColorType.None;

    public void SetColor(ColorType color) => _color = color;

    public void ClearColor() => _color = ColorType.None;
}
