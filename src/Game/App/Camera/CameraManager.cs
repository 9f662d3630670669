using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Keeps the cameras through all scenes, and frames the board when a level starts.
public sealed class CameraManager : IManager
{
    private const float ShakesPerSecond = 10;

    private readonly Dictionary<CameraRole, WorldCamera> _cameras = [];
    private Tween? _shake;
    private (Vector2 Centre, float Size) _level;
    private float _foot;

    /// A level begins this much closer and draws back.
    public float ZoomMultiplier { get; set; } = 0.7f;

    public float ZoomDuration { get; set; } = 0.8f;

    public bool IsReady => true;

    public void Initialize(GameInstaller installer, Action onReady)
    {
        foreach (var camera in GameLoop.Current.Scenes.All<WorldCamera>().ToArray())
        {
            _cameras[camera.Role] = camera;
            camera.Object.Parent = GameLoop.Current.Scenes.Kept;
        }

        onReady();
    }

    public WorldCamera? GetCamera(CameraRole role) => _cameras.GetValueOrDefault(role);

    /// What a camera carries is seen only while it is on.
    public void SetEnableCamera(CameraRole role, bool isEnable)
    {
        if (GetCamera(role) is { } camera)
            camera.Enabled = isEnable;
    }

    /// Looks at a place on the picture of the world, given by x and its height there, and shows so much around it.
    public void SetupForLevel(Vector2 centre, float size)
    {
        if (GetCamera(CameraRole.Board) is not { } camera)
        {
            Log.Warning("[CameraManager] Base camera not found!");
            return;
        }

        _level = (centre, size);
        float whole = Frame(camera);
        camera.Zoom(ZoomMultiplier * whole, whole, ZoomDuration, Ease.OutCubic);
    }

    /// Something covers the foot of the screen: the whole level is seen above it.
    public void LeaveFoot(float height)
    {
        _foot = height;
        if (GetCamera(CameraRole.Board) is { } camera && _level.Size > 0)
            camera.SettledSize = camera.Size = Frame(camera);
    }

    public void ShakeActiveCamera(float seconds, float strength)
    {
        // Back to its place first, or it would stay where the last shake had it.
        _shake?.Stop(complete: true);
        if (GetCamera(CameraRole.Board) is { } camera)
            _shake = Tween.Shake(camera, new Vector3(strength), seconds, (int)MathF.Ceiling(seconds * ShakesPerSecond)).Unscaled();
        else
            Log.Warning("No active camera to shake.");
    }

    /// The camera's size once it stands still.
    private float Frame(WorldCamera camera)
    {
        Tween.StopAll(camera);
        float size = _level.Size * WorldCamera.DesignHeight / (WorldCamera.DesignHeight - _foot);
        camera.CentreOn(_level.Centre + new Vector2(0, _level.Size - size));
        return size;
    }
}
