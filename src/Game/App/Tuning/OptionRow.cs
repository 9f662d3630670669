/*
 * Builds one row of the panel: a label at the left and the control that suits the option. The
 * constructor picks a Build method, which adds its controls and returns an action that copies the
 * option's present value into them; _show keeps that action. Edits go the other way, through
 * Change, which hands the write to _act and then runs _show. OnFrame runs _show too, so values
 * changed elsewhere also reach the controls.
 */
using System.Globalization;
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.App;

/// One value of the developer's panel with what changes it, which depends on what kind of value it is.
internal sealed class OptionRow : Panel
{
    private const float LineHeight = 100;
    private const float ControlWidth = 430;
    private const float TextWidth = 600;
    private const double SecondsBetweenLooks = 0.25;

    private readonly DebugOption _option;
    private readonly Action<Action> _act;
    private readonly Action _show;
    private double _lastLook;

    /// Act carries out what the developer does, and says what came of it.
    public OptionRow(DebugOption option, Action<Action> act)
        : base(PanelStyle.Inset with { Radius = 30 })
    {
        (_option, _act) = (option, act);
        // Has to come before the switch, because BuildSlider replaces it with a taller row of 2 *
        // 100 - 16 = 184.
        Height = LineHeight;
        // The first match counts: an option that can't be edited is text whatever its type, and a
        // range brings the slider before the type is looked at. What is left is taken for a
        // number.
        _show = option switch
        {
            { CanEdit: false } => BuildText(),
            { Range: { } range } => BuildSlider(range),
            { ValueType.IsEnum: true } => BuildChoice(Enum.GetValues(option.ValueType)),
            _ when option.ValueType == typeof(bool) => BuildSwitch(),
            _ when option.ValueType == typeof(string) => BuildField(ControlWidth, value => option.Value = value),
            _ => BuildNumber(),
        };
        // The right inset is the control's width plus 40, which keeps the words clear of it: 640
        // beside text, 470 beside a control, 200 beside a slider's figure.
        Add(new Label(option.Label)
        {
            Style = TextStyle.Small,
            Align = Anchor.Left,
            Anchor = Anchor.StretchTop,
            Height = LineHeight,
            Insets = new Insets(28, 0, option switch { { CanEdit: false } => TextWidth, { Range: null } => ControlWidth, _ => 160 } + 40, 0),
            SmallestSize = 26,
        });
        _show();
    }

    /// The game changes values, too.
    protected override void OnFrame()
    {
        if (Time.UnscaledNow - _lastLook < SecondsBetweenLooks)
            return;

        _lastLook = Time.UnscaledNow;
        _show();
    }

    private void Change(Action change)
    {
        // Showing the option again afterwards puts right a control whose input was rounded or not
        // taken.
        _act(change);
        _show();
    }

    private Action BuildText()
    {
        var text = new Label { Style = TextStyle.Small, Align = Anchor.Right, Size = new(TextWidth, LineHeight), Anchor = Anchor.Right, Offset = new(-28, 0), SmallestSize = 22, HasTags = false };
        Add(text);
        return () => text.Text = _option.Text;
    }

    private Action BuildSlider(DebugOptions.NumberRangeAttribute range)
    {
        Height = 2 * LineHeight - 16;
        var text = new Label { Style = TextStyle.Small, Align = Anchor.Right, Size = new(160, LineHeight), Anchor = Anchor.TopRight, Offset = new(-28, 0) };
        // Two decimals are kept, so 0.337 is stored as 0.34.
        var slider = new Slider(changed: value => Change(() => _option.Number = Math.Round(value, 2)))
        {
            Lowest = (float)range.Lowest,
            Highest = (float)range.Highest,
            WholeNumbers = _option.ValueType == typeof(int),
            Anchor = Anchor.StretchBottom,
            Insets = new Insets(24, 0, 24, 14),
            Height = 76,
        };
        Add(text);
        Add(slider);
        return () =>
        {
            slider.Value = (float)_option.Number;
            text.Text = _option.Text;
        };
    }

    private Action BuildChoice(Array values)
    {
        var text = new Label { Style = TextStyle.Small, Size = new(ControlWidth - 200, LineHeight), Anchor = Anchor.Right, Offset = new(-116, 0), Wraps = false, SmallestSize = 20 };
        Add(text);
        // Adding the length keeps the index from going below zero. With 4 values, "<" on the first
        // gives (0 - 1 + 4) % 4 = 3, the last, and ">" on the last gives (3 + 1 + 4) % 4 = 0.
        AddSteps("<", ">", by => _option.Value = values.GetValue((Array.IndexOf(values, _option.Value) + by + values.Length) % values.Length)!);
        return () => text.Text = _option.Text;
    }

    private Action BuildSwitch()
    {
        var toggle = new Toggle(changed: isOn => Change(() => _option.Value = isOn)) { Size = new(150, 76), Anchor = Anchor.Right, Offset = new(-20, 0) };
        Add(toggle);
        return () =>
        {
            // Set without notice, or showing a value would call Change and write it back to the
            // option.
            if (toggle.IsOn != (bool)_option.Value)
                toggle.SetWithoutNotify(!toggle.IsOn);
        };
    }

    private Action BuildNumber()
    {
        AddSteps("-", "+", by => _option.Number += by * _option.Step);
        // The field covers 104 to 358 from the right edge, just between the two step buttons.
        return BuildField(ControlWidth - 176, text =>
        {
            // A comma counts as the decimal point: "1,5" is 1.5 and "1,000" is 1. TryParse also
            // takes "NaN" and "Infinity", which IsFinite keeps out. Text that fails leaves the
            // option as it was.
            if (double.TryParse(text.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out double number) && double.IsFinite(number))
                _option.Number = number;
            else
                Log.Warning($"\"{text}\" is not a number");
        }, right: 104);
    }

    /// Takes what is written with Enter, or when the developer goes on to something else.
    private Action BuildField(float width, Action<string> write, float right = 16)
    {
        var field = new TextField { Size = new(width, 80), Radius = 24, Anchor = Anchor.Right, Offset = new(-right, 0), IsCentred = true };
        field.FocusChanged += hasFocus =>
        {
            // Text that still equals the option's is not written, so merely visiting a field
            // changes nothing.
            if (!hasFocus && field.Text != _option.Text)
                Change(() => write(field.Text));
        };

        // What is written next takes the old value's place.
        field.DragEnded += () => field.Select(0, field.Text.Length);
        // Enter only gives up the focus; the handler above then writes, so both ways of finishing
        // share one path.
        field.Submitted += _ => UiInput.Current.Focus = null;
        Add(field);
        return () =>
        {
            // A field with focus is left alone, or the regular look would wipe out what is being
            // typed.
            if (!field.HasFocus && field.Text != _option.Text)
                field.Text = _option.Text;
        };
    }

    private void AddSteps(string less, string more, Action<int> step)
    {
        Add(Step(less, -1, ControlWidth - 84 + 12));
        Add(Step(more, 1, 12));

        Button Step(string sign, int by, float right) => new(sign, () => Change(() => step(by)))
        {
            Size = new Vector2(84, 80),
            Radius = 24,
            Style = ButtonStyle.Blue,
            Anchor = Anchor.Right,
            Offset = new(-right, -3),
            Label = { Insets = 0 },
        };
    }
}
