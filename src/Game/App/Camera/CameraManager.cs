using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Keeps the cameras through all scenes, and frames the board when a level starts.
public sealed class CameraManager : IManager
{
    private const float Height = 20;
    private const float ShakesPerSecond = 10;

    /// In design pixels: the board and its targets stand between the two bars.
    private const float TopBarBottom = 180;
    private const float BoosterBarTop = 1680;

    /// In world units: what stands out beyond the cells and the middle of the last targets.
    private const float BoardEdge = 0.65f;
    private const float TargetEdge = 0.75f;
    private const float TargetHeight = 0.8f;
    private const float Margin = 0.5f;

    private readonly Dictionary<CameraRole, WorldCamera> _cameras = [];
    private float _levelSize;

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

    /// Shows the whole board and the targets behind it, of which the farthest lie at the depth targetCentre.
    public void SetupForLevel(int gridWidth, int gridHeight, float targetCentre)
    {
        if (GetCamera(CameraRole.Board) is not { } camera)
        {
            Log.Warning("[CameraManager] Base camera not found!");
            return;
        }

        float top = (targetCentre + TargetEdge) * WorldCamera.Sin + TargetHeight * WorldCamera.Cos;
        float bottom = (0.5f - gridHeight - BoardEdge) * WorldCamera.Sin - BoardEdge * WorldCamera.Cos;
        float toFitWidth = (gridWidth + 2 * BoardEdge + Margin) / (2 * WorldCamera.Aspect);
        float toFitHeight = (top - bottom) * WorldCamera.DesignHeight / (2 * (BoosterBarTop - TopBarBottom));
        _levelSize = MathF.Max(toFitWidth, toFitHeight);

        float above = (WorldCamera.DesignHeight - BoosterBarTop - TopBarBottom) / WorldCamera.DesignHeight * _levelSize;
        float behind = (Height * WorldCamera.Cos + above) / WorldCamera.Sin;
        Tween.StopAll(camera);
        camera.Position = new Vector3((gridWidth - 1) / 2f, Height, (top + bottom) / (2 * WorldCamera.Sin) - behind);
        camera.Zoom(ZoomMultiplier * _levelSize, _levelSize, ZoomDuration, Ease.OutCubic);
    }

    public void ShakeActiveCamera(float seconds, float strength)
    {
        if (GetCamera(CameraRole.Board) is { } camera)
            Tween.Shake(camera, new Vector3(strength), seconds, (int)MathF.Ceiling(seconds * ShakesPerSecond)).Unscaled();
        else
            Log.Warning("No active camera to shake.");
    }

    /// How much of the world fits across the screen.
    public float GetVisibleWidth() => GetCamera(CameraRole.Board)?.VisibleWidth ?? 15;

    /// The same once the level has been framed, whatever the zoom shows now.
    public float GetTargetVisibleWidth() => GetCamera(CameraRole.Board) == null ? 15 : 2 * _levelSize * WorldCamera.Aspect;
}
