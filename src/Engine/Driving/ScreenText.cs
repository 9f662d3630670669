using System.Numerics;

namespace Scurry.Engine;

/// A text the player can read, and where it stands in design pixels. For a button it is the whole button.
public readonly record struct ScreenText(string Text, Vector2 Corner, Vector2 Size, bool IsButton = false)
{
    public Vector2 Centre => Corner + Size / 2;

    public override string ToString() =>
        FormattableString.Invariant($"{(IsButton ? "button" : "text  ")} {Corner.X:0},{Corner.Y:0} {Size.X:0}x{Size.Y:0} \"{Text.ReplaceLineEndings(" / ")}\"");
}
