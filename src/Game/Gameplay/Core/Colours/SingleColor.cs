namespace Scurry.Game.Gameplay;

/// The colour of most things.
public sealed class SingleColor(ColorType color) : IColorProperty
{
    public ColorType Color { get; set; } = color;

    public ColorType GetColor() => Color;

    public bool IsColor(ColorType color) => Color == color;
}

/// Several colours at once; the first real one speaks for all.
public sealed class SeveralColors(params ColorType[] colors) : IColorProperty
{
    public IReadOnlyList<ColorType> Colors { get; } = colors;

    public ColorType GetColor() => Colors.First(static color => color != ColorType.None);

    public bool IsColor(ColorType color) => Colors.Contains(color);
}
