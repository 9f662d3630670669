/*
 * Holds an on-off state and shows it by a sliding knob and a panel that lights up. A tap flips
 * IsOn at once, starts a tween and raises Changed; SetWithoutNotify jumps to the state. Both draw
 * through ShowPlace, as does layout, because the knob's way depends on the size.
 */
using System.Numerics;

namespace Scurry.Engine;

/// A switch with a knob that slides over.
public sealed class Toggle : UiElement
{
    private const float Seconds = 0.25f;
    private const float Rim = 12;

    private readonly Panel _knob;
    private readonly Panel _lit;
    private Tween? _slide;
    /// <summary>
    /// Where the knob is drawn, from 0 for off to 1 for on. During a slide it trails behind IsOn.
    /// </summary>
    private float _place;

    public Toggle(bool isOn = false, Action<bool>? changed = null)
    {
        Size = new Vector2(180, 92);
        if (changed != null)
            Changed += changed;

        Add(new Panel(PanelStyle.Night with { Depth = 0 }) { Anchor = Anchor.Stretch, TakesTaps = false });
        Add(_lit = new Panel(PanelStyle.Green with { Depth = 0, Gloss = false }) { Anchor = Anchor.Stretch, TakesTaps = false });
        Add(_knob = new Panel(PanelStyle.Card with { Depth = 5, Radius = 60 }) { Anchor = Anchor.Left, TakesTaps = false });
        SetWithoutNotify(isOn);
    }

    /// The player has moved it.
    public event Action<bool>? Changed;

    public bool IsOn { get; private set; }

    public bool Interactable { get; set; } = true;

    /// The slide's time and curve.
    public float SlideSeconds { get; set; } = Seconds;

    public Ease SlideEase { get; set; } = Ease.InOutCubic;

    internal override bool IsTappable => true;

    public override bool DragsAtOnce => true;

    protected override Anchor DefaultAnchor => Anchor.Centre;

    /// Presses it, as a finger would: new Panel { toggle }.Tapped += toggle.Press.
    public void Press() => UiInput.Current.Tap(this);

    /// Shows the state at once and tells nobody.
    public void SetWithoutNotify(bool isOn)
    {
        _slide?.Stop();
        IsOn = isOn;
        ShowPlace(isOn ? 1 : 0);
    }

    protected internal override void OnTapped()
    {
        if (!Interactable)
            return;

        IsOn = !IsOn;
        _slide?.Stop();
        // Starts from the drawn place, so a tap in the middle of a slide turns the knob round
        // without a jump. The old tween is stopped first, or both would move the knob.
        _slide = Tween.Value(_place, IsOn ? 1 : 0, SlideSeconds, ShowPlace, SlideEase, this).Unscaled().WhileActive();
        Changed?.Invoke(IsOn);
        base.OnTapped();
    }

    protected override void OnLayout()
    {
        _knob.Size = new Vector2(Height - 2 * Rim);
        ShowPlace(_place);
    }

    /// <summary>
    /// Ends a slide cut short, so that the knob does not come back standing halfway.
    /// </summary>
    protected override void OnDisabled() => SetWithoutNotify(IsOn);

    private void ShowPlace(float place)
    {
        _place = place;
        _lit.Alpha = place;
        // At 180 by 92 the knob is 68 wide and goes from 12 to 100, which leaves the same rim of
        // 12 on the right.
        _knob.Offset = new Vector2(Rim + place * (Width - Height), -2);
    }
}
