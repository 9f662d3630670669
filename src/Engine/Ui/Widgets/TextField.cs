/*
 * Holds one line of text in a label and edits it through a caret and a selection, both places in
 * the string. Keys come in through Press and written letters through Type; their edits end in
 * Replace, which swaps a stretch of text, puts the caret behind it and raises Changed. Setting
 * Text from code raises nothing. The pointer takes the focus, and IndexAt turns its point into a
 * place in the text. ShowCaret runs each frame and after each Select, and moves text, caret and
 * selection within the window.
 */
using System.Numerics;
using System.Text;

namespace Scurry.Engine;

/// One line that the player writes in.
public sealed class TextField : Panel
{
    private const float BlinkSeconds = 0.5f;

    private readonly UiElement _window;
    private readonly Label _label;
    private readonly Label _hint;
    private readonly Block _caret;
    private readonly Block _selection;
    /// <summary>
    /// Pixels of the text that lie hidden left of the window; negative when centred text is pushed
    /// to the right.
    /// </summary>
    private float _shownFrom;
    /// <summary>
    /// When the caret last moved. Blinking counts from here, so the caret is lit right after every
    /// step.
    /// </summary>
    private double _lastStep;

    /// The other end of the selection; the caret is its moving end.
    private int _anchorAt;
    /// <summary>
    /// Counts chars, not letters. Select clamps both ends to the text, so a change of the text has
    /// to be followed by a Select.
    /// </summary>
    private int _caretAt;

    public TextField(string hint = "", Action<string>? submitted = null)
        : base(PanelStyle.Inset)
    {
        Size = new Vector2(640, 110);
        if (submitted != null)
            Submitted += submitted;

        Add(_window = new UiElement { Anchor = Anchor.Stretch, Insets = new Insets(36, 12), Clips = true });
        _window.Add(_selection = new Block(0x8f7bff) { Anchor = Anchor.Left, Radius = 8, Active = false });
        _window.Add(_hint = new Label(hint) { Anchor = Anchor.Stretch, Align = Anchor.Left, Wraps = false, Alpha = 0.5f });
        _window.Add(_label = new Label { Anchor = Anchor.Left, Align = Anchor.Left, Wraps = false, HasTags = false });
        _window.Add(_caret = new Block(Colour.White) { Anchor = Anchor.Left, Radius = 2, Active = false });
    }

    public event Action<string>? Changed;

    /// Enter was pressed.
    public event Action<string>? Submitted;

    public event Action<bool>? FocusChanged;

    public string Text
    {
        get => _label.Text;
        set
        {
            _label.Text = Cut(value);
            Select(_label.Text.Length, _label.Text.Length);
        }
    }

    /// What is written stands in the middle as long as it fits.
    public bool IsCentred
    {
        get;
        set
        {
            field = value;
            _hint.Align = value ? Anchor.Centre : Anchor.Left;
        }
    }

    /// <summary>
    /// Counted in chars, so a letter outside the basic plane uses up two. Lowering it leaves the
    /// present text as it is.
    /// </summary>
    public int LongestText { get; set; } = 200;

    /// Which letters it takes at all.
    public Func<Rune, bool> Accepts { get; set; } = static _ => true;

    public bool Interactable { get; set; } = true;

    public string SelectedText => Text[From..To];

    public bool HasFocus => UiInput.Current.Focus == this;

    internal override bool IsTappable => true;

    public override bool DragsAtOnce => Interactable;

    public override string ReadableText => "";

    private int From => Math.Min(_anchorAt, _caretAt);

    private int To => Math.Max(_anchorAt, _caretAt);

    public void Select(int from, int to)
    {
        _anchorAt = Math.Clamp(from, 0, Text.Length);
        _caretAt = Math.Clamp(to, 0, Text.Length);
        _lastStep = Time.UnscaledNow;
        ShowCaret();
    }

    public void Type(string text)
    {
        var fresh = new StringBuilder();
        // Goes by runes so that Accepts judges a surrogate pair as one letter. Control characters
        // are dropped before it is asked.
        foreach (var letter in text.EnumerateRunes())
        {
            if (!Rune.IsControl(letter) && Accepts(letter))
                fresh.Append(letter.ToString());
        }

        // The selection gives its room back, since it is about to be replaced: of 200, a text of
        // 198 with 5 selected leaves 200 - 193 = 7. The result is below 0 when LongestText was
        // lowered under the present length, hence the Max below.
        int room = LongestText - (Text.Length - (To - From));
        string added = Cut(fresh.ToString(), Math.Max(0, room));
        // When nothing acceptable is left, the selection stays instead of being deleted.
        if (added.Length > 0)
            Replace(From, To, added);
    }

    internal void Press(KeyPress key)
    {
        switch (key.Key)
        {
            case "Left":
                // Without Shift, a selection first collapses to its left edge, and the caret goes
                // no further. With Shift, the caret steps on from its own end.
                Go(From < To && !key.Shift ? From : Before(_caretAt), key.Shift);
                break;
            case "Right":
                Go(From < To && !key.Shift ? To : After(_caretAt), key.Shift);
                break;
            case "Home" or "Up":
                Go(0, key.Shift);
                break;
            case "End" or "Down":
                Go(Text.Length, key.Shift);
                break;
            case "Backspace":
                // Without a selection To is the caret itself, so the stretch is the letter before
                // it. At the beginning the stretch is empty and Replace does nothing.
                Replace(From < To ? From : Before(_caretAt), To, "");
                break;
            case "Delete":
                Replace(From, From < To ? To : After(_caretAt), "");
                break;
            case "A" when key.Control:
                Select(0, Text.Length);
                break;
            case "C" or "X" when key.Control && From < To:
                Platform.Current.Clipboard.Text = SelectedText;
                if (key.Key == "X")
                    Replace(From, To, "");

                break;
            case "V" when key.Control:
                // Line breaks become spaces here because Type would drop them as control
                // characters and run the words together.
                Type(Platform.Current.Clipboard.Text.ReplaceLineEndings(" "));
                break;
            case "Return" or "Keypad Enter":
                Submitted?.Invoke(Text);
                break;
            case "Escape":
                UiInput.Current.Focus = null;
                break;
        }
    }

    internal void OnFocusGained()
    {
        _lastStep = Time.UnscaledNow;
        FocusChanged?.Invoke(true);
    }

    internal void OnFocusLost()
    {
        Select(_caretAt, _caretAt);
        FocusChanged?.Invoke(false);
    }

    protected internal override void OnPressed(Vector2 point)
    {
        if (!Interactable)
            return;

        UiInput.Current.Focus = this;
        int at = IndexAt(point);
        Select(at, at);
    }

    /// <summary>
    /// The press has put both ends at one place; dragging moves the caret only and leaves the other
    /// end there.
    /// </summary>
    protected internal override void OnDragged(Vector2 by, Vector2 point) => Select(_anchorAt, IndexAt(point));

    protected override void OnFrame() => ShowCaret();

    protected override void OnLayout() => _label.GivenFontSize = _hint.GivenFontSize = Height * 0.42f;

    private void Go(int to, bool selects) => Select(selects ? _anchorAt : to, to);

    private void Replace(int from, int to, string by)
    {
        if (from == to && by == "")
            return;

        _label.Text = Text[..from] + by + Text[to..];
        // Comes after the new text is set, since Select clamps to its length: "abcd" with 1 to 3
        // replaced by "x" becomes "axd" with the caret at 2. Changed follows last, so listeners
        // find both up to date.
        Select(from + by.Length, from + by.Length);
        Changed?.Invoke(Text);
    }

    /// Letters outside the basic plane take two places and are never cut in half.
    private int Before(int at) => at > 1 && char.IsLowSurrogate(Text[at - 1]) ? at - 2 : Math.Max(0, at - 1);

    private int After(int at) => at + 1 < Text.Length && char.IsHighSurrogate(Text[at]) ? at + 2 : Math.Min(Text.Length, at + 1);

    private string Cut(string text) => Cut(text, LongestText);

    /// <summary>
    /// Steps back by one when the cut would split a pair: with a pair at places 4 and 5, a cut to 5
    /// leaves 4 chars.
    /// </summary>
    private static string Cut(string text, int length) =>
        text.Length <= length ? text : text[..(length > 0 && char.IsHighSurrogate(text[length - 1]) ? length - 1 : length)];

    private int IndexAt(Vector2 point)
    {
        // Position.X is treated as a glyph's middle, as in LeftOf, so a tap on the left half of a
        // letter lands before it and one on the right half behind it. The first match wins, which
        // relies on glyphs running from left to right.
        float x = _label.FromScreen(point).X;
        foreach (var glyph in _label.Letters.Glyphs)
        {
            if (x < glyph.Position.X)
                return glyph.TextIndex;
        }

        return Text.Length;
    }

    /// Distance of a place in the text from the text's left edge.
    private float LeftOf(int index)
    {
        // Ends as the right edge of the last glyph before the index, or 0 when there is none.
        float left = 0;
        foreach (var glyph in _label.Letters.Glyphs)
        {
            if (glyph.TextIndex < index)
                left = glyph.Position.X + glyph.Advance / 2 - _label.LocalRect.X;
        }

        return left;
    }

    private void ShowCaret()
    {
        if (!IsRunning)
            return;

        _hint.Active = Text == "" && !(IsCentred && HasFocus);
        _caret.Active = HasFocus && (Time.UnscaledNow - _lastStep) % (2 * BlinkSeconds) < BlinkSeconds;
        _selection.Active = HasFocus && From < To;

        float caret = LeftOf(_caretAt), room = _window.Width - 6;
        // Scrolls only as far as the caret needs: with a room of 500 and the caret at 620, 0
        // becomes 120. The 6 pixels kept free hold the caret, 5 wide, at the right end.
        _shownFrom = HasFocus ? Math.Clamp(_shownFrom, caret - room, caret) : 0;
        // Overrides the scrolling while the text fits: 200 wide in a window of 500 gives -150, so
        // the text starts 150 from the left.
        if (IsCentred && LeftOf(Text.Length) <= room)
            _shownFrom = (LeftOf(Text.Length) - _window.Width) / 2;

        _label.Offset = new Vector2(-_shownFrom, 0);
        _caret.Size = new Vector2(5, Height * 0.5f);
        _caret.Offset = new Vector2(caret - _shownFrom, 0);
        if (_selection.Active)
        {
            float from = LeftOf(From);
            _selection.Size = new Vector2(LeftOf(To) - from, Height * 0.6f);
            _selection.Offset = new Vector2(from - _shownFrom, 0);
        }
    }
}
