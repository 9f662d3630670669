using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Takes a tap wherever it lands, beside the page too: wide windows show more than the page.
internal sealed class TapAnywhere : Button
{
    private const float Beside = 10_000;

    public TapAnywhere(Action tapped)
        : base(tapped) => (Style, Anchor, Insets, Key) = (ButtonStyle.Bare, Anchor.Stretch, new Insets(-Beside, 0), "Escape");
}
