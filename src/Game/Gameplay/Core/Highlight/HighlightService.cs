using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Darkens the board except for a few objects that the player should look at. It sits on the board's camera.
public sealed class HighlightService : Component
{
    private readonly Dictionary<SceneObject, string> _originalLayers = [];
    private readonly List<SceneObject> _highlighted = [];
    private readonly Dimmer _dimmer = new();
    private bool _isToggledOn;

    /// The one on the board's camera; null while there is no camera.
    public static HighlightService? Current => WorldCamera.Of(CameraRole.Board)?.Object.GetOrAdd<HighlightService>();

    /// How dark the rest gets.
    public float Intensity { get; set; } = 0.8f;

    public bool IsActive { get; private set; }

    /// A guided tour uses the highlight: toggles are only remembered.
    public bool IsToggleSuppressed { get; set; }

    public void ActivateHighlight(IEnumerable<SceneObject> objects)
    {
        DeactivateHighlight();
        IsActive = true;
        Highlight(objects);
    }

    public void DeactivateHighlight()
    {
        if (!IsActive)
            return;

        IsActive = false;
        Restore(_highlighted);
    }

    /// On at the first call, off at the next.
    public void ToggleHighlight(IEnumerable<SceneObject> objects)
    {
        _isToggledOn = !_isToggledOn;
        if (IsToggleSuppressed)
            return;

        IsActive = _isToggledOn;
        if (IsActive)
            Highlight(objects);
        else
            Restore(objects);
    }

    /// For a new level: what was highlighted before is gone.
    public void Reset()
    {
        _dimmer.Strength = 0;
        _highlighted.Clear();
        _originalLayers.Clear();
        IsActive = false;
        _isToggledOn = false;
        IsToggleSuppressed = false;
    }

    /// Lifts something more above the darkness.
    public void StoreAndChangeLayer(SceneObject target)
    {
        _originalLayers.TryAdd(target, target.Layer);
        target.Layer = Layers.Highlighted;
        foreach (var child in target.Children)
            StoreAndChangeLayer(child);
    }

    protected override void OnCreated() => Attach(_dimmer);

    private void Highlight(IEnumerable<SceneObject> objects)
    {
        _dimmer.Strength = Intensity;
        _highlighted.Clear();
        _highlighted.AddRange(objects);
        _highlighted.ForEach(StoreAndChangeLayer);
    }

    private void Restore(IEnumerable<SceneObject> objects)
    {
        _dimmer.Strength = 0;
        foreach (var target in objects)
            RestoreLayer(target);

        _originalLayers.Clear();
        _highlighted.Clear();
    }

    private void RestoreLayer(SceneObject target)
    {
        if (_originalLayers.TryGetValue(target, out string? layer))
            target.Layer = layer;

        foreach (var child in target.Children)
            RestoreLayer(child);
    }
}
