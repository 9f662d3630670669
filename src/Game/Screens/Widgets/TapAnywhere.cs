using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Takes a tap wherever it lands, beside the page too: wide windows show more than the page.
internal sealed class TapAnywhere : Button
{
    public static readonly Insets WholeWindow = new(-10_000, 0);

    public TapAnywhere(Action tapped)
        : base(tapped) => (Style, Anchor, Insets, Key) = (ButtonStyle.Bare, Anchor.Stretch, WholeWindow, "Escape");
}
