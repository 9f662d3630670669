/*
 * Keeps one highlight at a time on the board. HighlightObjects undoes the one before, lights the
 * targets through the service and notes what it changed: the intensity, the outlined holes and the
 * darkened panels. ClearHighlights uses these notes to undo it, and does nothing if no highlight
 * is active.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tutorials;

/// Lights things on the board. The rest of it darkens, and so do the counters and buttons around it.
public sealed class Tutorial3DHighlightController(HighlightService service)
{
    private const float DarkInterface = 0.25f;
    private const float FadeSeconds = 0.3f;
    private const float HoleOutline = 0.07f;

    private readonly List<UIBase> _darkened = [];
    private readonly List<Portal> _outlined = [];
    private float? _savedIntensity;

    public bool IsActive { get; private set; }

    /// What is bright just now, as it lies on the screen.
    public IReadOnlyList<Rect> Lit { get; private set; } = [];

    public void HighlightObjects(IReadOnlyList<SceneObject> objects, float intensityOverride = -1)
    {
        // An empty list leaves an earlier highlight as it is.
        if (objects.Count == 0)
            return;

        // Must come before the intensity is saved. Otherwise a second override would save the
        // first one as the value to go back to.
        ClearHighlights();
        IsActive = true;
        // Negative means no override, while 0 is a valid one. The right side is read first, so the
        // old intensity is saved before it is replaced.
        if (intensityOverride >= 0)
            (_savedIntensity, service.Intensity) = (service.Intensity, intensityOverride);

        SceneObject[] lit = [.. objects, .. objects.SelectMany(PeopleOf)];
        Lit = [.. lit.Select(ScreenPlace.Of)];
        service.ActivateHighlight(lit);
        service.IsToggleSuppressed = true;
        _outlined.AddRange(objects.Select(static target => target.Get<Portal>()).OfType<Portal>());
        _outlined.ForEach(static hole => hole.Look.Rim.Outline = HoleOutline);
        _darkened.AddRange(GameLoop.Current.Scenes.All<UIBase>().Where(static screen => screen.BaseUIType == BaseUITypes.Panel));
        _darkened.ForEach(static screen => Tween.Fade(screen, DarkInterface, FadeSeconds));
    }

    public void ClearHighlights()
    {
        if (!IsActive)
            return;

        IsActive = false;
        Lit = [];
        service.DeactivateHighlight();
        service.IsToggleSuppressed = false;
        service.Intensity = _savedIntensity ?? service.Intensity;
        _savedIntensity = null;
        _outlined.ForEach(static hole => hole.Look.Rim.Outline = 0);
        _outlined.Clear();
        foreach (var screen in _darkened)
        {
            // The darkening may still be under way and would work against the fade back.
            Tween.StopAll(screen);
            Tween.Fade(screen, 1, FadeSeconds);
        }

        _darkened.Clear();
    }

    /// A hole is shown together with those it calls.
    private static IEnumerable<SceneObject> PeopleOf(SceneObject target) =>
        target.Get<Portal>() is not { } hole
            ? []
            : hole.LevelState.GetStickmenByState(StickmanState.Idle).Where(hole.CheckSuitability).Select(static person => person.Object);
}
