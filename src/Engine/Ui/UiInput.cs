using System.Numerics;

namespace Scurry.Engine;

/// Brings the pointer and the keys to the interface. Points are in design pixels.
public sealed class UiInput
{
    /// Less than this is a tap with an unsteady hand.
    private const float DragThreshold = 16;

    /// A button shrinks under the finger, yet its edge goes on counting.
    private const float Shrinking = 0.08f;

    /// Within this time and this distance, a second tap is the other half of a double click.
    private const double DoubleClickSeconds = 0.3;
    private const float DoubleClickDistance = 40;

    private readonly Interface _interface;
    private (UiElement? Element, Vector2 Place, double Time) _lastTap;
    private UiElement? _touched;
    private UiElement? _pressed;
    private UiElement? _dragged;
    private Vector2 _start;
    private Vector2 _last;

    internal UiInput(Interface all, PlayerInput player)
    {
        _interface = all;
        player.InterfacePointer = pointer => pointer.Action switch
        {
            PointerAction.Down => Down(pointer.Position),
            PointerAction.Up => Up(pointer.Position),
            _ => Move(pointer.Position),
        };
        player.InterfaceKey = Key;
        player.TextTyped += text => Text(text);
        player.Scrolled += (at, by) => Wheel(at, by.Y);
    }

    public static UiInput Current => Interface.Current.Input;

    /// Raised by every button, switch and tappable element, before it acts: clicks are heard here.
    public event Action<UiElement>? Tapped;

    /// The text field that is being written in. The window shows a keyboard and sends text while there is one.
    public TextField? Focus
    {
        get => field is { IsRunning: true } ? field : null;
        set
        {
            if (field == value)
                return;

            var last = field;
            field = value;
            Platform.Current.Input.WantsText = value != null;
            last?.OnFocusLost();
            value?.OnFocusGained();
        }
    }

    /// Where the pointer was last, pressed or not.
    public Vector2 Pointer => _last;

    /// False when there is nothing of the interface at this point: then the tap belongs to the world.
    public bool Down(Vector2 point)
    {
        Cancel();
        _start = _last = point;
        _touched = _interface.TopmostAt(point);
        if (Focus != null && !IsOn(_touched, Focus))
            Focus = null;

        if (IsDoubleClickOnSomethingElse())
            return true;

        if (_touched == null)
            return false;

        _pressed = First(_touched, static element => element.IsTappable);
        if (_pressed != null && !Interface.IsInteractable(_pressed))
            _pressed = null;

        _pressed?.OnPressed(point);
        var eager = First(_touched, static element => element.DragsAtOnce);
        if (eager != null && Interface.IsInteractable(eager))
            StartDrag(eager);

        return true;
    }

    /// True while the interface holds the pointer.
    public bool Move(Vector2 point)
    {
        var by = point - _last;
        _last = point;
        if (_touched == null)
            return false;

        if (_dragged == null && Vector2.Distance(point, _start) > DragThreshold)
        {
            var way = point - _start;
            var target = First(_touched, element => element.WantsDrag(way) && Interface.IsInteractable(element));
            if (target != null)
            {
                Release();
                StartDrag(target);
                by = way;
            }
        }

        if (_dragged is { IsRunning: true } dragged)
            Guard(() => dragged.OnDragged(by, point));

        return true;
    }

    /// True when the interface had held the pointer.
    public bool Up(Vector2 point)
    {
        if (_touched == null)
            return false;

        Move(point);
        var tapped = _pressed;
        bool isStillOnIt = tapped is { IsRunning: true }
            && _interface.TopmostAt(Vector2.Lerp(point, tapped.ScreenRect.Centre, Shrinking)) is { } top
            && IsOn(top, tapped);
        Cancel();
        if (isStillOnIt)
        {
            _lastTap = (tapped, point, Time.UnscaledNow);
            Tap(tapped!);
        }

        return true;
    }

    /// Lets go without a tap, as when the window loses the pointer.
    public void Cancel()
    {
        Release();
        if (_dragged is { IsRunning: true } dragged)
            Guard(dragged.OnDragEnded);

        _dragged = null;
        _touched = null;
    }

    /// Taps an element as if by hand.
    public void Tap(UiElement element)
    {
        Guard(() =>
        {
            Tapped?.Invoke(element);
            element.OnTapped();
        });
    }

    /// Turns of the mouse wheel, positive to see what is further up.
    public bool Wheel(Vector2 point, float turns)
    {
        var scroll = First(_interface.TopmostAt(point), static element => element is ScrollView) as ScrollView;
        scroll?.Turn(turns);
        return scroll != null;
    }

    /// Text as it was typed. False when nobody is listening.
    public bool Text(string text)
    {
        Focus?.Type(text);
        return Focus != null;
    }

    /// For the text field that is being written in, else for the button that has this key.
    public bool Key(KeyPress key)
    {
        if (Focus is { } focus)
        {
            focus.Press(key);
            return true;
        }

        var button = GameLoop.Current.Scenes.All<Button>().FirstOrDefault(button => button.Key == key.Key && IsReachable(button));
        button?.Press();
        return button != null;
    }

    internal static bool IsOn(UiElement? element, UiElement other)
    {
        for (var at = element?.Object; at != null; at = at.Parent)
        {
            if (at == other.Object)
                return true;
        }

        return false;
    }

    private bool IsReachable(Button button) =>
        button.Interactable && Interface.IsInteractable(button) && IsOn(_interface.TopmostAt(button.ScreenRect.Centre), button);

    /// The first click has changed what stands here: the second was not meant for that.
    private bool IsDoubleClickOnSomethingElse() =>
        _lastTap.Element is { } last
        && Time.UnscaledNow - _lastTap.Time < DoubleClickSeconds
        && Vector2.Distance(_start, _lastTap.Place) < DoubleClickDistance
        && !IsOn(_touched, last);

    /// The element or the nearest of those it stands on that fits.
    private static UiElement? First(UiElement? element, Func<UiElement, bool> fits)
    {
        for (; element != null; element = element.ParentElement)
        {
            if (fits(element))
                return element;
        }

        return null;
    }

    private static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Error(e, "Interface");
        }
    }

    private void StartDrag(UiElement element)
    {
        _dragged = element;
        Guard(() => element.OnDragStarted(_start));
    }

    private void Release()
    {
        _pressed?.OnReleased();
        _pressed = null;
    }
}
