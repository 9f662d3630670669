using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Keeps the cameras through all scenes, and frames the board when a level starts.
public sealed class CameraManager : IManager
{
    private const float ShakesPerSecond = 10;

    private readonly Dictionary<CameraRole, WorldCamera> _cameras = [];
    private Tween? _shake;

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

        Tween.StopAll(camera);
        camera.CentreOn(centre);
        camera.Zoom(ZoomMultiplier * size, size, ZoomDuration, Ease.OutCubic);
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
}
