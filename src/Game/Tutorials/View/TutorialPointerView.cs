using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Tutorials;

/// A hand whose fingertip stands on this element's place.
public sealed class TutorialPointerView : UiElement
{
    private const float TouchSize = 130;

    private readonly Toy _hand;
    private readonly Block? _touch;

    private TutorialPointerView(string picture, float size, Vector2 offset, float degrees = 0, bool taps = false)
    {
        Size = Vector2.One;
        Anchor = Anchor.TopLeft;
        if (taps)
            Add(_touch = new Block(Colour.White) { Size = new(TouchSize), Radius = TouchSize / 2, Alpha = 0 });

        Add(_hand = new Toy(picture, size) { Anchor = Anchor.TopLeft, Offset = offset, LocalRotation = Turn.Degrees(0, 0, degrees) });
    }

    public Rect HandRect => _hand.ScreenRect;

    /// Taps what lies under it.
    public static TutorialPointerView Hand() => new("hand-point-up", 210, new(-52, -40), -18, taps: true);

    /// Points down from above as long as it isn't turned.
    public static TutorialPointerView Arrow() => new("hand-point-down", 170, new(-85, -85));

    public void StandAt(Vector2 place)
    {
        Tween.StopAll(this);
        Offset = place;
        Active = true;
    }

    /// Away and back again, for as long as it is shown. Each time it is back, it taps.
    public void Sway(Vector2 way, float seconds)
    {
        Tween.Slide(this, Offset + way, seconds, Ease.InOutSine).Forever(yoyo: true).WhileActive();
        if (_touch is { } touch)
            Tween.Run(this, 2 * seconds, part => (touch.LocalScale, touch.Alpha) = (new(0.3f + 0.7f * part), 0.7f * (1 - part)), Ease.OutQuad).Forever().WhileActive();
    }
}
