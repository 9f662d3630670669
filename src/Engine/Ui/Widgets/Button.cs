using System.Numerics;

namespace Scurry.Engine;

/// Shrinks under the finger and acts when it is lifted.
public class Button : Panel
{
    private const float HeldScale = 0.93f;

    private readonly Action? _action;
    private ButtonStyle _look = ButtonStyle.Green;
    private Label? _label;
    private Vector3? _restScale;
    private Tween? _motion;

    public Button(string text, Action? action = null)
        : this(action)
    {
        Text = text;
    }

    /// For one with a picture: new Button(Open) { new Picture("gear") }.
    public Button(Action? action = null)
        : base(ButtonStyle.Green.Face)
    {
        _action = action;
    }

    public new ButtonStyle Style
    {
        get => _look;
        set
        {
            _look = value;
            ShowState();
        }
    }

    public string Text
    {
        get => _label?.Text ?? "";
        set
        {
            if (_label == null)
            {
                _label = new Label { Anchor = Anchor.Stretch, Insets = new Insets(32, 8), SmallestSize = 24, Wraps = false };
                Add(_label);
                ShowState();
            }

            _label.Text = value;
        }
    }

    /// The text's own element, for what Text doesn't say.
    public Label Label
    {
        get
        {
            if (_label == null)
                Text = "";

            return _label!;
        }
    }

    /// Off: it is grey and can't be pressed.
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ShowState();
        }
    } = true;

    /// Pressed by this key too, where a finger could reach it: "Escape".
    public string Key { get; init; } = "";

    /// Keeps its colours while it can't be pressed.
    public bool KeepsColours { get; set; }

    /// Its label reads for it; a button that only has a picture is read by its name.
    public override string ReadableText => Object.AllInChildren<Label>().Any(static label => label.Text != "") ? "" : Name;

    internal override bool IsTappable => true;

    protected override Anchor DefaultAnchor => Anchor.Centre;

    /// Presses it, as a finger would.
    public void Press()
    {
        if (Interactable)
            UiInput.Current.Tap(this);
    }

    protected override Vector2 Measure(Vector2 room) =>
        _label == null ? new Vector2(120) : new Vector2(MathF.Max(220, _label.PreferredSize.X + 120), 130);

    protected override void OnLayout()
    {
        if (_label != null)
            _label.GivenFontSize = MathF.Min(84, Height * 0.54f);
    }

    protected internal override void OnTapped()
    {
        if (!Interactable)
            return;

        _action?.Invoke();
        base.OnTapped();
    }

    protected internal override void OnPressed(Vector2 point)
    {
        if (!Interactable)
            return;

        _motion?.Stop();
        _restScale ??= LocalScale;
        _motion = Tween.Scale(this, _restScale.Value * HeldScale, 0.08f, Ease.OutCubic).Unscaled();
    }

    protected internal override void OnReleased()
    {
        if (_restScale is not { } rest)
            return;

        _motion?.Stop();
        _motion = Tween.Scale(this, rest, 0.22f, Ease.OutBack).Unscaled().Then(() => _restScale = null);
    }

    private void ShowState()
    {
        var look = Interactable || KeepsColours ? _look : ButtonStyle.Grey;
        if (_look == ButtonStyle.Bare)
            look = _look;

        base.Style = look.Face;
        if (_label != null)
            _label.Style = TextStyle.Outlined(_label.Style.Size, look.Outline);
    }
}
