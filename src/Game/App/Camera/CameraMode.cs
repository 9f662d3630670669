namespace Scurry.Game.App;

public enum CameraMode
{
    /// Looks at the board.
    Base,

    /// Draws the screens.
    CanvasCamera,

    /// Shows the scene behind the main menu.
    RenderCamera,
}
