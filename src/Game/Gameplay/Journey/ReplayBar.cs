using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay.Journey;

/// Lies over a level that is replayed, so that nobody taps into it, and ends it when asked to.
internal sealed class ReplayBar : UiElement
{
    private const int AboveAllScreens = 4900;

    private ReplayBar(Action stop)
    {
        TakesTaps = true;
        Anchor = Anchor.Stretch;
        Add(new Button("Stop replay", stop) { Key = "Escape", Style = ButtonStyle.Violet, Size = new Vector2(380, 96), Anchor = Anchor.Bottom, Offset = new(0, -250) });
    }

    public static Canvas Show(Action stop) => new(AboveAllScreens) { new ReplayBar(stop) };
}
