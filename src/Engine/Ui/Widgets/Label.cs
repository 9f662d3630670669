using System.Numerics;

namespace Scurry.Engine;

/// Text. Without a size it is as large as its text; with a width it breaks its lines; with a smallest font size
/// it shrinks until it fits. Colour tags work: <color=#ffe14a>20</color>.
public sealed class Label : UiElement, IHasColour
{
    private TextLayout? _layout;
    private (int Version, Vector2 Size, Vector2 Pivot) _layoutFor;

    /// By the width there was. Groups ask for a few different ones in each layout.
    private readonly Dictionary<float, Vector2> _measured = [];
    private int _measuredVersion;

    private string _text;
    private TextStyle _style = TextStyle.Body;
    private Colour? _colour;
    private float? _fontSize;
    private float? _givenSize;
    private float _smallestSize;
    private Vector2 _align = new(0.5f);
    private bool _wraps = true;
    private bool _hasTags = true;
    private Action<TextLayout>? _shaping;

    public Label(string text = "") => _text = text;

    public string Text
    {
        get => _text;
        set => Show(ref _text, value ?? "");
    }

    public TextStyle Style
    {
        get => _style;
        set => Show(ref _style, value);
    }

    /// Instead of the style's own.
    public Colour Colour
    {
        get => _colour ?? Style.Colour;
        set => Show(ref _colour, value);
    }

    /// Instead of the style's own.
    public float FontSize
    {
        get => _fontSize ?? _givenSize ?? Style.Size;
        set => Show(ref _fontSize, value);
    }

    /// From the widget it stands on; counts until somebody sets the font size.
    internal float? GivenFontSize
    {
        set => Show(ref _givenSize, value);
    }

    /// Above 0, a text too large for its rectangle shrinks, but not below this.
    public float SmallestSize
    {
        get => _smallestSize;
        set => Show(ref _smallestSize, value);
    }

    /// Where the text stands in its rectangle: Anchor.Left, Anchor.Top ...
    public Anchor Align
    {
        get => Anchor.At(_align.X, _align.Y);
        set => Show(ref _align, value.Middle);
    }

    public bool Wraps
    {
        get => _wraps;
        set => Show(ref _wraps, value);
    }

    /// Off for what players wrote.
    public bool HasTags
    {
        get => _hasTags;
        set => Show(ref _hasTags, value);
    }

    /// Moves and turns the letters after they were set; see TextArc. Set it anew to have it run again.
    public Action<TextLayout>? Shaping
    {
        get => _shaping;
        set => Show(ref _shaping, value);
    }

    /// What tests and scripts read instead, for signs such as the cross that closes.
    public string? ReadAs { get; init; }

    public override string ReadableText => ReadAs ?? PlainText;

    private string PlainText => HasTags ? TextTags.Strip(Text) : Text;

    /// The letters as they are drawn.
    public TextLayout Letters
    {
        get
        {
            var key = (PaintVersion, Size, Pivot);
            if (_layout == null || _layoutFor != key)
            {
                _layout = Set();
                _layoutFor = key;
            }

            return _layout;
        }
    }

    protected override Anchor DefaultAnchor => Anchor.Centre;

    protected override Vector2 Measure(Vector2 room)
    {
        if (_measuredVersion != PaintVersion || _measured.Count > 8)
            _measured.Clear();

        _measuredVersion = PaintVersion;
        if (!_measured.TryGetValue(room.X, out var size))
            _measured[room.X] = size = Break(FontSize, room.X).Size;

        return Vector2.Min(size, room);
    }

    private TextLayout Set()
    {
        // A whole pixel of grace: sizes come back from layout with small errors.
        var layout = Break(FontSize, Size.X + 1);
        for (float size = FontSize; size > SmallestSize && SmallestSize > 0 && !Fits(layout); size *= 0.95f)
            layout = Break(MathF.Max(SmallestSize, size * 0.95f), Size.X + 1);

        layout.Align(LocalRect, _align);
        Shaping?.Invoke(layout);
        return layout;
    }

    private bool Fits(TextLayout layout)
    {
        if (layout.Size.X > Size.X + 1 || layout.Size.Y > Size.Y + layout.LineHeight * 0.25f)
            return false;

        // A word broken in two says that it was too wide.
        var letters = layout.Glyphs;
        for (int i = 1; i < letters.Length; i++)
        {
            if (letters[i].Line != letters[i - 1].Line && letters[i].IsVisible && letters[i - 1].IsVisible)
                return false;
        }

        return true;
    }

    private TextLayout Break(float size, float room) =>
        TextLayout.Break(Text, Style with { Size = size }, Wraps ? room : float.PositiveInfinity, HasTags);
}
