/*
 * Darkens the interface with the canvas's overlay and lifts chosen elements above it. Each
 * HighlightElement call adds an object that has already changed its target and knows how to undo
 * that: MovedElement takes the target onto another layer, RaisedElement changes its drawing order.
 * ClearAllHighlights restores them all, while the overlay is shown and hidden separately, with one
 * fade at a time.
 */
using Scurry.Engine;

namespace Scurry.Game.Tutorials;

/// Lights things of the interface: everything else darkens, and they are lifted above the darkness.
public sealed class TutorialHighlightController(TutorialCanvasView canvas)
{
    private readonly List<HighlightedElement> _highlighted = [];
    private Tween? _fade;

    /// <summary>
    /// Starts from fully clear even if the overlay was already dark. The task ends with the fade,
    /// or as cancelled when the token is.
    /// </summary>
    public Task ShowOverlay(float alpha, float duration = 0.3f, CancellationToken token = default)
    {
        canvas.Overlay.Active = true;
        canvas.Overlay.Alpha = 0;
        return Fade(alpha, duration, token);
    }

    public async Task HideOverlay(float duration = 0.3f, CancellationToken token = default)
    {
        if (!canvas.Overlay.Active)
            return;

        // Cancelling the wait throws, so the next line is skipped and the overlay stays active
        // until the canvas itself is hidden.
        await Fade(0, duration, token);
        canvas.Overlay.Active = false;
    }

    public void HighlightElement(SceneObject target, HighlightMethod method, bool preserveInteractivity)
    {
        if (target.Get<UiElement>() is not { } element)
        {
            Log.Warning($"[TutorialSystem] '{target.Name}' is no part of the interface and can't be highlighted there");
            return;
        }

        // Undoes what OnTapped switched off, so newly lit elements can be used again.
        canvas.HighlightTaps.Interactable = true;
        _highlighted.Add(method == HighlightMethod.SortingOrder
            ? new RaisedElement(element, canvas.Order + 1)
            : new MovedElement(element, canvas.HighlightCanvas, preserveInteractivity));
    }

    /// The second click of a double click must not open the same page again, and that page must not darken.
    public void OnTapped()
    {
        canvas.HighlightTaps.Interactable = false;
        _fade?.Stop();
    }

    /// Everything is as it was before.
    public void ClearAllHighlights()
    {
        _highlighted.ForEach(static element => element.Restore());
        _highlighted.Clear();
    }

    /// <summary>
    /// Elements destroyed since they were lit, for example along with their page, are left out.
    /// </summary>
    public IReadOnlyList<UiElement> GetHighlightedTargets() => [.. _highlighted.Select(static element => element.Target).Where(static target => target.Exists)];

    private Task Fade(float alpha, float duration, CancellationToken token)
    {
        // Two fades at once would both write the overlay's alpha.
        _fade?.Stop();
        _fade = Tween.Fade(canvas.Overlay, alpha, duration);
        return _fade.AsTask().WaitAsync(token);
    }
}

/// A thing of the interface that is lit for a while.
internal abstract class HighlightedElement(UiElement target)
{
    public UiElement Target => target;

    public abstract void Restore();
}

/// Taken onto the tour's own layer.
internal sealed class MovedElement : HighlightedElement
{
    private readonly Lift _lift;
    private readonly FadeGroup? _group;
    private readonly bool _tookTaps;

    public MovedElement(UiElement target, UiElement layer, bool preserveInteractivity)
        : base(target)
    {
        _group = target.Get<FadeGroup>();
        // Read before the next line overwrites it, so that Restore can put it back. Without a
        // FadeGroup on the target, preserveInteractivity changes nothing.
        _tookTaps = _group is { TakesTaps: true };
        _group?.TakesTaps = preserveInteractivity;
        _lift = new Lift(target, onto: layer);
    }

    public override void Restore()
    {
        _group?.TakesTaps = _tookTaps;
        _lift.Dispose();
    }
}

/// Left where it is, and drawn above everything.
internal sealed class RaisedElement : HighlightedElement
{
    private readonly Canvas? _own;
    private readonly Canvas _canvas;
    private readonly int _order;

    public RaisedElement(UiElement target, int order)
        : base(target)
    {
        _own = target.Get<Canvas>();
        // An element with a canvas of its own only borrows the new order and gets the old one
        // back. Otherwise a canvas is added here and destroyed by Restore.
        _canvas = _own ?? target.Object.Add(new Canvas());
        _order = _canvas.Order;
        _canvas.Override = true;
        _canvas.Order = order;
    }

    public override void Restore()
    {
        if (_own == null)
            _canvas.Destroy();
        else
            _own.Order = _order;
    }
}
