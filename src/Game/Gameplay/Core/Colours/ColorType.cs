namespace Scurry.Game.Gameplay;

/// Level files hold the numbers.
public enum ColorType
{
    None = 0,
    Red = 1,
    Green = 2,
    Blue = 3,
    Yellow = 4,
    Purple = 5,
    Orange = 6,
    Pink = 7,
    LightBlue = 8,
    Hidden = 9,
    GridLight = 10,
    GridDark = 11,
    HoleMask = 12,
}

/// What decides whether people and holes, targets or slots match.
public interface IColorProperty
{
    ColorType GetColor();

    bool IsColor(ColorType color);
}
