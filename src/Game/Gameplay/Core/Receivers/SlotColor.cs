namespace Scurry.Game.Gameplay;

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
