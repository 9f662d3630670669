namespace Scurry.Game.Gameplay;

/// The side of the board that something faces. Its kind says which of its ends that is.
public enum FacingDirection
{
    Up,
    Down,
    Left,
    Right,
}
