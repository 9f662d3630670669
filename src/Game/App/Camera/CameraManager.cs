using Scurry.Engine;

namespace Scurry.Game.App;

/// Knows the cameras by what they are for, and frames the board when a level starts.
public sealed class CameraManager : IManager
{
    private readonly Dictionary<CameraMode, CameraController> _cameras = [];

    public bool IsReady => true;

    public void Initialize(GameInstaller installer, Action onReady)
    {
        foreach (var camera in GameLoop.Current.Scenes.All<CameraController>().ToArray())
        {
            _cameras[camera.Mode] = camera;
            camera.Object.Parent = GameLoop.Current.Scenes.Kept;
        }

        onReady();
    }

    public CameraController? GetCamera(CameraMode mode) => _cameras.GetValueOrDefault(mode);
}
