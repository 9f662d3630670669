/*
 * Keeps one raw number and shows it as a knob over a FillBar. Drags arrive in Follow, which turns
 * the screen point into a share of the way, stores it through Fill and raises Changed only if the
 * visible Value differs. Setting Value or Fill from code takes the same path to ShowValue but
 * tells nobody. Layout runs ShowValue again, since knob and bar depend on the width.
 */
using System.Numerics;

namespace Scurry.Engine;

/// A value between two ends, set by dragging or tapping.
public sealed class Slider : UiElement, IHasFill
{
    private readonly FillBar _bar;
    private readonly Panel _knob;
    /// <summary>
    /// Kept as given, neither rounded nor clamped, so that ends set after the constructor still
    /// apply: new Slider(5) { Highest = 10 } reads 5, though Highest was 1 when the 5 came in.
    /// </summary>
    private float _value;

    public Slider(float value = 0, Action<float>? changed = null)
    {
        Size = new Vector2(520, 80);
        Add(_bar = new FillBar { Anchor = Anchor.StretchMiddle, Height = 44 });
        Add(_knob = new Panel(PanelStyle.Card with { Depth = 6, Radius = 60 }) { Anchor = Anchor.Left, Size = new Vector2(80), TakesTaps = false });
        if (changed != null)
            Changed += changed;

        SetWithoutNotify(value);
    }

    /// The player has moved it.
    public event Action<float>? Changed;

    public float Lowest { get; set; }

    public float Highest { get; set; } = 1;

    public bool WholeNumbers { get; set; }

    public float Value
    {
        // Rounds first and clamps after, so the ends hold even when they are no whole numbers: 2.7
        // with Highest 2.7 rounds to 3 and comes back as 2.7. The inner Max keeps Math.Clamp from
        // throwing when Highest lies below Lowest.
        get => Math.Clamp(WholeNumbers ? MathF.Round(_value) : _value, Lowest, MathF.Max(Lowest, Highest));
        set => SetWithoutNotify(value);
    }

    /// Off: it only shows its value.
    public bool Interactable { get; set; } = true;

    public float Fill
    {
        get => Highest > Lowest ? (Value - Lowest) / (Highest - Lowest) : 0;
        set => SetWithoutNotify(float.Lerp(Lowest, Highest, value));
    }

    public override bool TakesTaps => Interactable;

    public override bool DragsAtOnce => Interactable;

    protected override Anchor DefaultAnchor => Anchor.Centre;

    public void SetWithoutNotify(float value)
    {
        _value = value;
        ShowValue();
    }

    protected internal override void OnDragStarted(Vector2 point) => Follow(point);

    protected internal override void OnDragged(Vector2 by, Vector2 point) => Follow(point);

    protected override void OnLayout() => ShowValue();

    private void Follow(Vector2 point)
    {
        float last = Value;
        float x = FromScreen(point).X - LocalRect.X;
        // Half a knob is taken off so that the knob's middle follows the finger: 520 wide with a
        // knob of 80, x = 260 gives 220 / 440 = 0.5. A finger past the ends gives less than 0 or
        // more than 1, which Value clamps.
        Fill = (x - _knob.Width / 2) / MathF.Max(1, Width - _knob.Width);
        if (Value != last)
            Changed?.Invoke(Value);
    }

    private void ShowValue()
    {
        float x = Fill * (Width - _knob.Width);
        _knob.Offset = new Vector2(x, -3);
        // The bar ends under the knob's middle, so even the lowest value shows a little of it,
        // hidden behind the knob.
        _bar.Fill = Width > 0 ? (x + _knob.Width / 2) / Width : 0;
    }
}

/// A trough that fills from the left: progress, strength, time.
public sealed class FillBar : Panel, IHasFill
{
    private readonly Panel _filled;
    private float _fill = 1;

    public FillBar()
        : base(PanelStyle.Night with { Depth = 0, Radius = 60 })
    {
        Size = new Vector2(520, 56);
        TakesTaps = false;
        Add(_filled = new Panel(PanelStyle.Green with { Depth = 0, EdgeWidth = 4, Radius = 60 }) { Anchor = Anchor.StretchLeft, Insets = 6, TakesTaps = false });
    }

    public PanelStyle FillStyle
    {
        get => _filled.Style;
        set => _filled.Style = value with { Depth = 0, EdgeWidth = 4, Radius = 60 };
    }

    public float Fill
    {
        get => _fill;
        set
        {
            _fill = Math.Clamp(value, 0, 1);
            ShowFill();
        }
    }

    protected override Anchor DefaultAnchor => Anchor.Centre;

    protected override void OnLayout() => ShowFill();

    private void ShowFill()
    {
        // Never narrower than its own round ends.
        float shortest = Height - 12;
        // At 520 by 56 the shortest is 44, and half full is 44 + 0.5 * (508 - 44) = 276. Since the
        // width never reaches 0, an empty bar has to be switched off in the next line.
        _filled.Width = shortest + _fill * (Width - 12 - shortest);
        _filled.Active = _fill > 0;
    }
}
