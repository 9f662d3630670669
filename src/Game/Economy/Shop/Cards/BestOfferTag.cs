/*
 * A red tag reading "Best offer" that lets taps through; BundleIAPView puts it on its best card.
 */
using Scurry.Engine;

namespace Scurry.Game.Economy;

internal sealed class BestOfferTag : Panel
{
    public BestOfferTag()
        : base(PanelStyle.Red with { EdgeWidth = 5, Depth = 6 })
    {
        Size = new(240, 72);
        TakesTaps = false;
        Add(new Label("Best offer") { Style = TextStyle.Outlined(40, 0x8c0d38), Offset = new(0, -2), Wraps = false });
    }
}
