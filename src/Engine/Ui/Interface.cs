using System.Numerics;

namespace Scurry.Engine;

/// Everything the running game shows on top of its world: the layers in their order, and what lies where.
public sealed class Interface
{
    private static readonly PerGame<Interface> _current = new(static () => new Interface());

    private readonly List<Canvas> _canvases = [];

    private Interface()
    {
        Input = new UiInput(this, Platform.Current.Input);
        GameLoop.Current.LayingOut += Layout;
    }

    public static Interface Current => _current.Value;

    public UiInput Input { get; }

    /// What is drawn, one after another, lowest first.
    public IReadOnlyList<Canvas> Layers =>
        [.. _canvases.Where(static canvas => canvas.IsLayer && canvas.IsShown && IsVisible(canvas)).OrderBy(static canvas => canvas.Order)];

    /// Settles all canvases at once, instead of at the end of the frame.
    public void Layout()
    {
        foreach (var canvas in _canvases.ToArray())
        {
            if (canvas.IsRunning && canvas.ParentElement == null && Root(canvas) == canvas)
                canvas.Settle();
        }
    }

    /// Everything under a point of the screen, topmost first, whether it takes taps or not.
    public IReadOnlyList<UiElement> ElementsAt(Vector2 point)
    {
        var found = new List<UiElement>();
        foreach (var layer in Layers.Reverse())
            Collect(Root(layer), layer, point, found);

        return found;
    }

    /// The topmost element under a point that stops taps. None: the tap belongs to the world.
    public UiElement? TopmostAt(Vector2 point) => ElementsAt(point).FirstOrDefault(TakesTap);

    /// What can be read now, from back to front. What is covered or scrolled away is left out.
    public IReadOnlyList<ScreenText> Read()
    {
        var found = new List<ScreenText>();
        foreach (var layer in Layers.ToArray())
            Read(Root(layer).Object, layer, new Rect(Vector2.Zero, PlayerInput.DesignSize), found);

        return found;
    }

    /// How much of an element is left after all fading above it.
    internal static float ShownAlpha(UiElement element)
    {
        float alpha = 1;
        bool groupsCount = true;
        for (var at = element.Object; at != null; at = at.Parent)
        {
            alpha *= at.Get<UiElement>()?.Alpha ?? 1;
            if (groupsCount && at.Get<FadeGroup>() is { Enabled: true } group)
            {
                alpha *= group.Alpha;
                groupsCount = !group.IgnoresParents;
            }
        }

        return alpha;
    }

    internal static bool IsInteractable(UiElement element) => GroupsAllow(element, static group => group.Interactable);

    /// The element that a canvas shows: itself, or the one it was added to.
    internal static UiElement Root(Canvas canvas) => canvas.Object.Get<UiElement>() ?? canvas;

    internal void Add(Canvas canvas) => _canvases.Add(canvas);

    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    private static bool IsVisible(Canvas canvas) => ShownAlpha(Root(canvas)) > 0;

    private static bool TakesTap(UiElement element) =>
        (element.TakesTaps || element.IsTappable || element.IsDraggable) && GroupsAllow(element, static group => group.TakesTaps);

    private static bool GroupsAllow(UiElement element, Func<FadeGroup, bool> allows)
    {
        for (var at = element.Object; at != null; at = at.Parent)
        {
            if (at.Get<FadeGroup>() is not { Enabled: true } group)
                continue;

            if (!allows(group))
                return false;

            if (group.IgnoresParents)
                break;
        }

        return true;
    }

    private void Read(SceneObject at, Canvas layer, Rect window, List<ScreenText> found)
    {
        if (!at.Active || at.Get<Canvas>() is { IsLayer: true } other && other != layer)
            return;

        var element = at.Get<UiElement>();
        if (element is { Clips: true })
            window = window.Within(element.ScreenRect);

        if (element is { IsRunning: true, ReadableText: not "" } && ShownAlpha(element) > 0.05f)
        {
            var button = element.Object.InParents<Button>();
            var rect = (button ?? element).ScreenRect.Within(window);
            if (rect is { Width: > 1, Height: > 1 } && !IsCovered(element, rect.Centre))
                found.Add(new ScreenText(element.ReadableText, rect.Corner, rect.Size, button != null));
        }

        foreach (var child in at.Children)
            Read(child, layer, window, found);
    }

    /// Something in front takes the taps there, and it is no part of the same thing.
    private bool IsCovered(UiElement element, Vector2 point)
    {
        if (TopmostAt(point) is not { } top)
            return false;

        return !UiInput.IsOn(top, element) && !UiInput.IsOn(element, top) && IsAbove(top, element);
    }

    private bool IsAbove(UiElement one, UiElement other)
    {
        var at = ElementsAt(other.ScreenRect.Centre);
        for (int i = 0; i < at.Count; i++)
        {
            if (at[i] == one)
                return true;

            if (at[i] == other)
                return false;
        }

        return true;
    }

    private static void Collect(UiElement element, Canvas layer, Vector2 point, List<UiElement> found)
    {
        if (!element.IsRunning || element.Object.Get<Canvas>() is { IsLayer: true } other && other != layer)
            return;

        bool inside = element.LocalRect.Contains(element.FromScreen(point));
        if (element.Clips && !inside)
            return;

        CollectChildren(element.Object, layer, point, found);
        if (inside)
            found.Add(element);
    }

    private static void CollectChildren(SceneObject parent, Canvas layer, Vector2 point, List<UiElement> found)
    {
        for (int i = parent.Children.Count - 1; i >= 0; i--)
        {
            var child = parent.Children[i];
            if (child.Get<UiElement>() is { } element)
                Collect(element, layer, point, found);
            else if (child.Active)
                CollectChildren(child, layer, point, found);
        }
    }
}
