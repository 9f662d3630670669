using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Darkens the board except for a few objects that the player should look at. It sits on the board's camera.
public sealed class HighlightService : Component
{
    private const float FadeSeconds = 0.2f;

    private readonly Dictionary<SceneObject, string> _originalLayers = [];
    private readonly Dimmer _dimmer = new();
    private SceneObject[] _toggled = [];
    private bool _isToggledOn;

    /// The one on the board's camera; null while there is no camera.
    public static HighlightService? Current => WorldCamera.Of(CameraRole.Board)?.Object.GetOrAdd<HighlightService>();

    /// How dark the rest gets.
    public float Intensity { get; set; } = 0.8f;

    public bool IsActive { get; private set; }

    /// A guided tour uses the highlight: toggles are remembered until it is over.
    public bool IsToggleSuppressed
    {
        get;
        set
        {
            bool isOver = field && !value;
            field = value;
            if (isOver && _isToggledOn)
                ActivateHighlight(_toggled);
        }
    }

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
        Restore();
    }

    /// On at the first call, off at the next.
    public void ToggleHighlight(IEnumerable<SceneObject> objects)
    {
        _isToggledOn = !_isToggledOn;
        _toggled = [.. objects];
        if (IsToggleSuppressed)
            return;

        IsActive = _isToggledOn;
        if (IsActive)
            Highlight(_toggled);
        else
            Restore();
    }

    /// For a new level: what was highlighted before is gone.
    public void Reset()
    {
        Tween.StopAll(_dimmer);
        _dimmer.Strength = 0;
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

    /// What is added to a lit thing shines with it.
    public void Join(SceneObject part, SceneObject whole)
    {
        if (_originalLayers.ContainsKey(whole))
            StoreAndChangeLayer(part);
    }

    protected override void OnCreated() => Attach(_dimmer);

    private void Highlight(IEnumerable<SceneObject> objects)
    {
        Tween.StopAll(_dimmer);
        RestoreLayers();
        foreach (var target in objects)
            StoreAndChangeLayer(target);

        Fade(Intensity);
    }

    /// They stay bright until the others are bright again.
    private void Restore()
    {
        Tween.StopAll(_dimmer);
        Fade(0).Then(RestoreLayers);
    }

    private Tween Fade(float to) => Tween.Value(_dimmer.Strength, to, FadeSeconds, strength => _dimmer.Strength = strength, Ease.OutQuad, _dimmer);

    private void RestoreLayers()
    {
        foreach (var (target, layer) in _originalLayers)
            target.Layer = layer;

        _originalLayers.Clear();
    }
}
