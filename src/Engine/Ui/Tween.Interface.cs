using System.Numerics;

namespace Scurry.Engine;

public partial class Tween
{
    /// Moves an element to another offset from its anchor.
    public static Tween Slide(UiElement target, Vector2 to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.Offset, to, Vector2.Lerp, static (it, value) => it.Offset = value);

    /// Only sideways; other tweens may move it up and down at the same time.
    public static Tween SlideX(UiElement target, float to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.Offset.X, to, float.Lerp, static (it, value) => it.Offset = it.Offset with { X = value });

    public static Tween SlideY(UiElement target, float to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.Offset.Y, to, float.Lerp, static (it, value) => it.Offset = it.Offset with { Y = value });

    public static Tween Resize(UiElement target, Vector2 to, float seconds, Ease ease = default) =>
        Between(target, seconds, ease, static it => it.Size, to, Vector2.Lerp, static (it, value) => it.Size = value);

}
