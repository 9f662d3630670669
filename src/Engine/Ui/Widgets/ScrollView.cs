using System.Numerics;

namespace Scurry.Engine;

/// A window onto content that is larger than itself. What is added to it stands in a column, or in a row when it
/// scrolls sideways, unless it gets a Content of another kind.
public sealed class ScrollView : UiElement
{
    /// What is left of the speed after a second.
    private const float Glide = 0.135f;
    private const float SpringSeconds = 0.1f;
    private const float WheelStep = 160;

    private readonly bool _isHorizontal;
    private UiElement _content;
    private Vector2 _position;
    private Vector2 _lastPosition;
    private Tween? _travel;
    private bool _isHeld;

    public ScrollView(bool isHorizontal = false)
    {
        _isHorizontal = isHorizontal;
        _content = isHorizontal ? new Row() : new Column();
        base.Add(_content);
    }

    /// The player or the list itself has moved it.
    public event Action<Vector2>? Scrolled;

    /// Its size is what its content needs, at least the whole window.
    public UiElement Content
    {
        get => _content;
        set
        {
            _content.Object.Destroy();
            _content = value;
            base.Add(value);
        }
    }

    /// How far the content is pushed away, in pixels from its beginning.
    public Vector2 ScrollPosition
    {
        get => _position;
        set
        {
            _travel?.Stop();
            Velocity = Vector2.Zero;
            MoveTo(value);
        }
    }

    /// How fast it glides, in pixels a second.
    public Vector2 Velocity { get; set; }

    /// 0 shows the beginning, 1 the end.
    public float NormalisedPosition
    {
        get => Along(Range) > 0 ? Math.Clamp(Along(_position) / Along(Range), 0, 1) : 0;
        set => ScrollPosition = Range * value;
    }

    /// How far it can scroll.
    public Vector2 Range => Vector2.Max(Vector2.Zero, _content.Size - Size);

    public bool Interactable { get; set; } = true;

    public override bool TakesTaps { get; set; } = true;

    public override bool Clips => true;

    /// Across its way nothing scrolls out, and shadows may reach beyond the edge.
    internal override Rect ClipRect
    {
        get
        {
            const float Shadow = 30;
            var window = LocalRect;
            return _isHorizontal
                ? window with { Y = window.Y - Shadow, Height = window.Height + 2 * Shadow }
                : window with { X = window.X - Shadow, Width = window.Width + 2 * Shadow };
        }
    }

    public override void Add(Component? part)
    {
        if (part is UiElement)
            _content.Add(part);
        else
            base.Add(part);
    }

    /// Brings an element of the content into the middle of the window, as far as the ends allow.
    public void ScrollTo(UiElement element, float seconds = 0, Ease ease = default)
    {
        LayoutNow();
        var there = _content.FromScreen(element.ScreenRect.Centre) - _content.LocalRect.Corner;
        var to = OnAxis(Vector2.Clamp(there - Size / 2, Vector2.Zero, Range));
        Velocity = Vector2.Zero;
        _travel?.Stop();
        if (seconds > 0)
            _travel = Tween.Run(this, seconds, Travel(_position, to), ease).Unscaled();
        else
            MoveTo(to);
    }

    protected internal override bool WantsDrag(Vector2 way) =>
        Interactable && (_isHorizontal ? MathF.Abs(way.X) > MathF.Abs(way.Y) : MathF.Abs(way.Y) >= MathF.Abs(way.X));

    protected internal override void OnPressed(Vector2 point) => Velocity = Vector2.Zero;

    protected internal override void OnDragStarted(Vector2 point)
    {
        _travel?.Stop();
        _isHeld = true;
        _lastPosition = _position;
        base.OnDragStarted(point);
    }

    protected internal override void OnDragged(Vector2 by, Vector2 point)
    {
        var scale = ScreenScale;
        var move = OnAxis(-by / Vector2.Max(scale, new Vector2(0.01f)));

        // Beyond its ends it follows ever more unwillingly.
        float beyond = Along(Beyond(_position + move)) / MathF.Max(1, Along(Size));
        MoveTo(_position + move * (1 - MathF.Min(0.9f, MathF.Abs(beyond) * 2.5f)));
        base.OnDragged(by, point);
    }

    protected internal override void OnDragEnded()
    {
        _isHeld = false;
        base.OnDragEnded();
    }

    protected override void OnFrame()
    {
        float seconds = Time.UnscaledDelta;
        if (seconds <= 0 || _travel is { IsRunning: true })
            return;

        if (_isHeld)
        {
            var speed = (_position - _lastPosition) / seconds;
            Velocity = Vector2.Lerp(Velocity, speed, MathF.Min(1, seconds * 12));
            _lastPosition = _position;
            return;
        }

        var beyond = Beyond(_position);
        if (beyond != Vector2.Zero)
        {
            Velocity = Vector2.Zero;
            var left = beyond * MathF.Exp(-seconds / SpringSeconds);
            MoveTo(_position - (left.Length() < 0.5f ? beyond : beyond - left));
        }
        else if (Velocity.Length() > 30)
        {
            MoveTo(_position + Velocity * seconds);
            Velocity *= MathF.Pow(Glide, seconds);
        }
    }

    protected override void OnLayout()
    {
        var natural = _content.NaturalSize(_isHorizontal ? new Vector2(float.PositiveInfinity, Height) : new Vector2(Width, float.PositiveInfinity));
        _content.GiveSlot(new Rect(0, 0, _isHorizontal ? MathF.Max(Width, natural.X) : Width, _isHorizontal ? Height : MathF.Max(Height, natural.Y)));
        _content.Offset = -_position;
    }

    internal void Turn(float turns)
    {
        if (!Interactable)
            return;

        _travel?.Stop();
        MoveTo(Vector2.Clamp(_position - OnAxis(new Vector2(turns * WheelStep)), Vector2.Zero, Range));
    }

    private Action<float> Travel(Vector2 from, Vector2 to) => t => MoveTo(Vector2.Lerp(from, to, t));

    private void MoveTo(Vector2 position)
    {
        if (position == _position)
            return;

        _position = position;
        _content.Offset = -position;
        Scrolled?.Invoke(position);
    }

    /// How far a position lies beyond either end.
    private Vector2 Beyond(Vector2 position) => position - Vector2.Clamp(position, Vector2.Zero, Range);

    private float Along(Vector2 vector) => _isHorizontal ? vector.X : vector.Y;

    private Vector2 OnAxis(Vector2 vector) => _isHorizontal ? vector with { Y = 0 } : vector with { X = 0 };
}
