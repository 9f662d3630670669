using System.Numerics;

namespace Scurry.Engine;

public enum PointerAction
{
    Move,
    Down,
    Up,
}

/// A mouse or finger, in design pixels from the top left.
public readonly record struct PointerEvent(PointerAction Action, Vector2 Position);

/// A key by its name: "Escape", "Return", "Backspace", "Left", "A".
public readonly record struct KeyPress(string Key, bool Control = false, bool Shift = false);

/// What the player does, whether it comes from a window, a script or a test. It is handed on at the start of the
/// next frame: to the interface first, and what that does not keep, to the game.
public sealed class PlayerInput
{
    /// The size in which everybody counts taps and rectangles, whatever the window's size.
    public static readonly Vector2 DesignSize = new(WorldCamera.DesignWidth, WorldCamera.DesignHeight);

    private readonly Queue<Action> _waiting = new();

    /// Each gives true when it keeps the event for itself.
    public Func<PointerEvent, bool>? InterfacePointer { get; set; }

    public Func<KeyPress, bool>? InterfaceKey { get; set; }

    /// What the interface did not keep.
    public event Action<PointerEvent>? Pointer;

    /// What the interface had no use for.
    public event Action<KeyPress>? KeyPressed;

    /// Letters as typed, after the system's keyboard layout and input method.
    public event Action<string>? TextTyped;

    /// At the place of the pointer; y is positive away from the player.
    public event Action<Vector2, Vector2>? Scrolled;

    /// A text field has the focus; the system may show its keyboard.
    public bool WantsText { get; set; }

    public Vector2 PointerPosition { get; private set; }

    public void Send(PointerEvent pointer) => _waiting.Enqueue(() => Deliver(pointer));

    public void Send(KeyPress key) => _waiting.Enqueue(() =>
    {
        if (InterfaceKey?.Invoke(key) != true)
            KeyPressed?.Invoke(key);
    });

    public void SendText(string text) => _waiting.Enqueue(() => TextTyped?.Invoke(text));

    public void SendScroll(Vector2 at, Vector2 by) => _waiting.Enqueue(() => Scrolled?.Invoke(at, by));

    internal void Deliver()
    {
        for (int due = _waiting.Count; due > 0; due--)
        {
            try
            {
                _waiting.Dequeue()();
            }
            catch (Exception e)
            {
                Log.Error(e, "Input");
            }
        }
    }

    private void Deliver(PointerEvent pointer)
    {
        PointerPosition = pointer.Position;
        if (InterfacePointer?.Invoke(pointer) != true)
            Pointer?.Invoke(pointer);
    }
}
