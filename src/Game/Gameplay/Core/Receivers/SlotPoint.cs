using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// One seat on a slot. It is taken from the moment somebody sets off for it.
public sealed class SlotPoint : Component
{
    public Stickman? OccupyingStickman { get; private set; }

    public bool IsOccupied => OccupyingStickman != null;

    public void SetOccupyingStickman(Stickman stickman) => OccupyingStickman = stickman;

    public void ClearOccupyingStickman() => OccupyingStickman = null;
}

/// The colour of whoever sat down first; none while the slot is empty.
public sealed class SlotColor : IColorProperty
{
    private ColorType _color;

    public bool IsEmpty() => _color == ColorType.None;

    public ColorType GetColor() => _color;

    public bool IsColor(ColorType color) => _color == color;

    public void SetColor(ColorType color) => _color = color;

    public void ClearColor() => _color = ColorType.None;
}
