using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay.Journey;

/// Lies over a level that is replayed, so that nobody taps into it: says what this is, shows each tap, and ends the
/// replay when asked to.
internal sealed class ReplayBar : UiElement
{
    /// And below the curtain that falls when it is over.
    public const int AboveAllScreens = 204;
    private const float TapSeconds = 0.7f;

    public ReplayBar(Action stop)
    {
        TakesTaps = true;
        Anchor = Anchor.Stretch;
        Add(new Panel(PanelStyle.Night)
        {
            Size = new(330, 100),
            Anchor = Anchor.TopLeft,
            Offset = new(30, 36),
            Children =
            {
                new Picture("clapperboard") { Size = new(74), Anchor = Anchor.Left, Offset = new(22, 0) },
                new Label("Replay") { Style = TextStyle.Row, Offset = new(42, 0), Wraps = false },
            },
        });
        Add(new CloseButton(stop) { Size = new(104), Radius = 30, Anchor = Anchor.TopRight, Offset = new(-44, 34) });
    }

    public void PointAt(Vector3 place)
    {
        if (WorldCamera.Of(CameraRole.Board) is not { } camera)
            return;

        var hand = new Picture("hand-point-up") { Size = new(130), Offset = camera.ToScreen(place) - PlayerInput.DesignSize / 2 + new Vector2(0, 60) };
        Add(hand);
        Tween.PunchScale(hand, -0.3f, TapSeconds / 2);
        _ = Tween.Fade(hand, 0, TapSeconds, Ease.InQuad).Then(hand.Object.Destroy);
    }
}
