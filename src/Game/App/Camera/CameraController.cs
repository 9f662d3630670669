using Scurry.Engine;

namespace Scurry.Game.App;

/// Gives a camera its part in the game.
public sealed class CameraController(CameraMode mode) : Component
{
    public CameraMode Mode => mode;
}
