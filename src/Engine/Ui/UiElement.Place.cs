using System.Numerics;

namespace Scurry.Engine;

public partial class UiElement
{
    private static readonly Vector2 _middle = new(0.5f);

    private Anchor? _anchor;
    private Vector2? _pivot;
    private Vector2 _offset;

    /// As asked for; not a number where nobody asked.
    private Vector2 _wanted = new(float.NaN);
    private Vector2 _size;

    /// What layout wrote last. A different local position means that somebody moved the element since.
    private Vector2 _placed;

    /// Where the anchor holds the pivot, before the offset.
    private Vector2 _held;

    /// The place a layout group gives it, counted from the group's top left corner.
    private Rect? _slot;

    public Anchor Anchor
    {
        get => _anchor ?? DefaultAnchor;
        set => _anchor = value;
    }

    /// The point, from 0 to 1, that lies on the anchor and about which it turns and scales. Left alone, the element
    /// lies inside its parent, edge to edge with the anchor, and turns about its middle.
    public Vector2 Pivot
    {
        get => _pivot ?? _middle;
        set => _pivot = value;
    }

    /// From where the anchor puts it. Follows when the element is moved by its Position.
    public Vector2 Offset
    {
        get
        {
            NoticeMove();
            return _offset;
        }
        set
        {
            NoticeMove();
            PutAt(_placed + value - _offset);
            _offset = value;
        }
    }

    /// Its extent. Where it isn't set, an element takes what its content needs; where it stretches, what there is.
    public Vector2 Size
    {
        get => _size;
        set => _size = _wanted = value;
    }

    public float Width
    {
        get => _size.X;
        set => _size.X = _wanted.X = value;
    }

    public float Height
    {
        get => _size.Y;
        set => _size.Y = _wanted.Y = value;
    }

    /// Room between it and the edges it stretches to, or that its content may not take.
    public Insets Insets { get; set; }

    /// A layout group leaves it alone.
    public bool IgnoresLayout { get; set; }

    /// The size its content would like to have.
    public Vector2 PreferredSize => Measure(new Vector2(float.IsNaN(_wanted.X) ? float.PositiveInfinity : _wanted.X, float.PositiveInfinity));

    /// Around the element as it lies on the screen, turned and scaled.
    public Rect ScreenRect => ToScreen(LocalRect);

    public Vector2 ScreenScale
    {
        get
        {
            var place = Object.ToWorld;
            return new Vector2(new Vector2(place.M11, place.M12).Length(), new Vector2(place.M21, place.M22).Length());
        }
    }

    /// Counted from its pivot, like the places of its children's pivots.
    public Rect LocalRect => new(-Pivot.X * _size.X, -Pivot.Y * _size.Y, _size.X, _size.Y);

    /// What is seen of its children when it clips them.
    internal virtual Rect ClipRect => LocalRect;

    protected virtual Anchor DefaultAnchor => float.IsNaN(_wanted.X) && float.IsNaN(_wanted.Y) ? Anchor.Stretch : Anchor.Centre;

    public Vector2 ToScreen(Vector2 local) => Vector2.Transform(local, Object.ToWorld);

    public Vector2 FromScreen(Vector2 point)
    {
        // Only the flat part: an element that is turned edge-on has no inside.
        var place = Object.ToWorld;
        var flat = new Matrix3x2(place.M11, place.M12, place.M21, place.M22, place.M41, place.M42);
        return Matrix3x2.Invert(flat, out var back) ? Vector2.Transform(point, back) : new Vector2(float.NaN);
    }

    public Rect ToScreen(Rect local)
    {
        Vector2 a = ToScreen(local.Corner), b = ToScreen(new Vector2(local.Right, local.Y));
        Vector2 c = ToScreen(new Vector2(local.X, local.Bottom)), d = ToScreen(local.Corner + local.Size);
        return Rect.Between(
            Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)),
            Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    /// Settles it and all that stands on it at once, instead of at the end of the frame.
    public void LayoutNow()
    {
        if (ParentElement is LayoutGroup group)
            group.LayoutNow();
        else
            Settle();
    }

    /// What the content needs when there is so much room. Infinite room is open-ended.
    protected virtual Vector2 Measure(Vector2 room) => new(float.IsNaN(_wanted.X) ? 0 : _wanted.X, float.IsNaN(_wanted.Y) ? 0 : _wanted.Y);

    /// Called when the element's own size is known, before its children are settled.
    protected virtual void OnLayout()
    {
    }

    /// The size the element would take in a group: as asked for, else as its content needs.
    internal Vector2 NaturalSize(Vector2 room)
    {
        if (!float.IsNaN(_wanted.X) && !float.IsNaN(_wanted.Y))
            return _wanted;

        var content = Measure(new Vector2(float.IsNaN(_wanted.X) ? room.X : _wanted.X, float.IsNaN(_wanted.Y) ? room.Y : _wanted.Y));
        return new Vector2(float.IsNaN(_wanted.X) ? content.X : _wanted.X, float.IsNaN(_wanted.Y) ? content.Y : _wanted.Y);
    }

    internal void Settle()
    {
        SettleSelf();
        OnLayout();
        SettleChildren(Object);
    }

    private static void SettleChildren(SceneObject parent)
    {
        // Each frame, for everything on the screen: an enumerator for each would be a lot of rubbish.
        for (int i = 0; i < parent.Children.Count; i++)
        {
            var child = parent.Children[i];
            if (!child.Active)
                continue;

            if (child.Get<UiElement>() is { } element)
                element.Settle();
            else
                SettleChildren(child);
        }
    }

    internal void GiveSlot(Rect slot) => _slot = slot;

    /// Keeps its size wherever it goes, until it resumes what it was told before.
    internal Placing HoldSize()
    {
        var placing = new Placing(_anchor, Offset, _wanted, Insets, _slot);
        (_anchor, _wanted, Insets) = (Anchor.Centre, _size, default);

        // Its place on the new parent counts, even where that is the same number as before.
        _placed = new Vector2(float.NaN);
        return placing;
    }

    internal void Resume(Placing placing)
    {
        (_anchor, _wanted, Insets, _slot) = (placing.Anchor, placing.Wanted, placing.Insets, placing.Slot);

        // Where it is now says nothing about its old place.
        PutAt(_held + placing.Offset);
        _offset = placing.Offset;
        SettleSelf();
    }

    internal readonly record struct Placing(Anchor? Anchor, Vector2 Offset, Vector2 Wanted, Insets Insets, Rect? Slot);

    /// Knows its place from the first moment on, so that it can be moved before the first layout.
    private protected override void OnEntering() => SettleSelf();

    private void SettleSelf()
    {
        // A canvas that was added to another element only lifts it.
        if (Object.Get<UiElement>() != this)
            return;

        var parent = ParentElement;
        var room = parent?._size ?? PlayerInput.DesignSize;
        Vector2 corner;
        if (parent is LayoutGroup or ScrollView && !IgnoresLayout && _slot is { } slot)
        {
            _size = slot.Size;
            corner = slot.Corner;
        }
        else
        {
            corner = SettleByAnchor(room);
        }

        bool moved = WasMoved;
        var pivot = corner + Pivot * _size - (parent?.Pivot * room ?? Vector2.Zero);
        if (moved)
        {
            _placed = new Vector2(LocalPosition.X, LocalPosition.Y);
            _offset = _placed - pivot;
        }
        else if (pivot != _held)
        {
            // Only then: adding up again could differ in the last digit, and the element would never hold still.
            PutAt(pivot + _offset);
        }

        _held = pivot;
    }

    private Vector2 SettleByAnchor(Vector2 room)
    {
        var anchor = Anchor;
        var from = anchor.Min * room + Insets.Corner;
        var area = (anchor.Max - anchor.Min) * room - Insets.Total;
        var natural = anchor is { StretchesX: true, StretchesY: true }
            ? area
            : NaturalSize(new Vector2(anchor.StretchesX ? area.X : room.X - Insets.Total.X, anchor.StretchesY ? area.Y : room.Y - Insets.Total.Y));
        _size = new Vector2(anchor.StretchesX ? area.X : natural.X, anchor.StretchesY ? area.Y : natural.Y);

        var held = anchor.Middle * room - (_pivot ?? anchor.Middle) * _size;
        return new Vector2(anchor.StretchesX ? from.X : held.X, anchor.StretchesY ? from.Y : held.Y);
    }

    private bool WasMoved => LocalPosition.X != _placed.X || LocalPosition.Y != _placed.Y;

    private void NoticeMove()
    {
        if (WasMoved)
            SettleSelf();
    }

    private void PutAt(Vector2 place)
    {
        _placed = place;
        LocalPosition = new Vector3(place, LocalPosition.Z);
    }
}
