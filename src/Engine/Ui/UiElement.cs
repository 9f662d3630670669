using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Scurry.Engine;

/// A rectangle of the interface, written down together with what stands on it:
///   new Panel { new Label("Hi"), new Button("Play", Play) { Anchor = Anchor.Bottom } }
/// or, where it has settings of its own: new Panel { Size = new(400, 300), Children = { ... } }.
///
/// Its scale and rotation are those of its scene object, so the tweens for them serve here too; its Position is
/// that of its pivot on the screen, in design pixels. Alone, a plain element is as large as its parent.
public partial class UiElement : Component, IEnumerable<UiElement>, IHasAlpha
{
    /// For object initialisers that also set properties.
    public UiElement Children => this;

    /// What it stands on. Objects between them that are no elements don't matter.
    public UiElement? ParentElement => Object.Parent?.InParents<UiElement>();

    /// Fades the element with everything on it.
    public float Alpha { get; set; } = 1;

    /// Stops taps from reaching what is behind it. Buttons and panels do, texts and pictures let them through.
    public virtual bool TakesTaps { get; set; }

    /// Raised by a tap on it, or on something on it that has no use for taps.
    public event Action? Tapped;

    /// The finger moved by so much while it held the element; the interface then asks nobody else.
    public event Action<Vector2>? Dragged;

    public event Action? DragStarted;

    public event Action? DragEnded;

    /// What a person would read on it.
    public virtual string ReadableText => "";

    internal virtual bool IsTappable => Tapped != null;

    /// Takes the finger from the first touch on, so that a list below it doesn't scroll.
    public virtual bool DragsAtOnce { get; set; }

    /// Nothing on it is seen or touched outside its rectangle.
    public virtual bool Clips { get; set; }

    internal bool IsDraggable => Dragged != null || DragStarted != null || DragEnded != null;

    /// Grows whenever the element itself has to be painted anew.
    internal int PaintVersion { get; private set; }

    /// Belongs to whoever draws the interface.
    internal object? Drawn { get; set; }

    /// Puts an element on this one. A component of another kind becomes part of this element itself.
    public virtual void Add(Component? part)
    {
        if (part is UiElement element)
            element.Object.Parent = Object;
        else if (part != null)
            Object.Add(part);
    }

    /// Several at once: new Column { offers.Select(offer => new OfferCard(offer)) }.
    [OverloadResolutionPriority(-1)]
    public void Add(IEnumerable<UiElement> elements)
    {
        foreach (var element in elements.ToArray())
            Add(element);
    }

    /// Destroys everything that stands on it.
    public void Clear()
    {
        foreach (var child in Object.Children.ToArray())
            child.Destroy();
    }

    /// Above its brothers and sisters.
    public void BringToFront() => Object.SiblingIndex = int.MaxValue;

    public void SendToBack() => Object.SiblingIndex = 0;

    /// Moves it to another parent. It stays where it is on the screen.
    public void MoveOnto(SceneObject parent)
    {
        var place = Position;
        var rotation = Object.Rotation;
        var scale = ScreenScale;
        Object.Parent = parent;
        Object.Rotation = rotation;
        var above = parent.Get<UiElement>()?.ScreenScale ?? Vector2.One;
        if (above.X != 0 && above.Y != 0)
            LocalScale = new Vector3(scale / above, LocalScale.Z);

        Position = place;
    }

    public IEnumerator<UiElement> GetEnumerator()
    {
        foreach (var child in Object.Children)
        {
            if (child.Get<UiElement>() is { } element)
                yield return element;
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected internal virtual void OnTapped() => Tapped?.Invoke();

    /// The finger went down on it; a drag or a lifted finger releases it.
    protected internal virtual void OnPressed(Vector2 point)
    {
    }

    protected internal virtual void OnReleased()
    {
    }

    /// Whether a drag that sets out this way is for it.
    protected internal virtual bool WantsDrag(Vector2 way) => IsDraggable;

    protected internal virtual void OnDragStarted(Vector2 point) => DragStarted?.Invoke();

    protected internal virtual void OnDragged(Vector2 by, Vector2 point) => Dragged?.Invoke(by);

    protected internal virtual void OnDragEnded() => DragEnded?.Invoke();

    /// Changes what the element looks like.
    protected void Show<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Repaint();
    }

    protected internal void Repaint() => PaintVersion++;
}
