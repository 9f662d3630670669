using System.Numerics;

namespace Scurry.Engine;

public partial class Tween
{
    /// Moves an element to another offset from its anchor.
    public static Tween Slide(UiElement target, Vector2 to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, () => target.Offset, to, Vector2.Lerp, value => target.Offset = value);

    /// Only sideways; other tweens may move it up and down at the same time.
    public static Tween SlideX(UiElement target, float to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, () => target.Offset.X, to, float.Lerp, value => target.Offset = target.Offset with { X = value });

    public static Tween SlideY(UiElement target, float to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, () => target.Offset.Y, to, float.Lerp, value => target.Offset = target.Offset with { Y = value });

    public static Tween Resize(UiElement target, Vector2 to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, () => target.Size, to, Vector2.Lerp, value => target.Size = value);

}
