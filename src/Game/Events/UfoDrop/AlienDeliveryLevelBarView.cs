/*
 * Draws one win of the streak as a bar, green if won and dark if not, with an optional rainbow
 * above that gets a tick once won. UfoDropView makes a bar for each step and calls Pop with
 * growing delays, so that they appear in turn.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events;

/// One win of the streak; with a rainbow over it where the UFO brings more.
internal sealed class AlienDeliveryLevelBarView : UiElement
{
    private const float PopSeconds = 0.3f;

    public AlienDeliveryLevelBarView(float width, bool isWon, bool hasRainbow)
    {
        Size = new Vector2(width, 200);
        Add(new Panel(isWon ? PanelStyle.Green with { Depth = 8 } : PanelStyle.Night with { EdgeWidth = 5, Depth = 8 })
        {
            Size = new(width, 60),
            Anchor = Anchor.Bottom,
            Offset = new(0, -24),
            TakesTaps = false,
        });
        if (!hasRainbow)
            return;

        Add(new Toy("rainbow", 112) { Anchor = Anchor.Top, Offset = new(0, 8), Alpha = isWon ? 1 : 0.75f });
        if (isWon)
            Add(new Tick(58) { Anchor = Anchor.Top, Offset = new(46, 74) });
    }

    public void Pop(float after)
    {
        // Hidden right away, so that the bar isn't seen during its delay.
        LocalScale = Vector3.Zero;
        Tween.Scale(this, 1, PopSeconds, Ease.OutBack).After(after);
    }
}
