/*
 * Holds the panel styles that mark where a purchase is paid: `OfferHalf` takes `Store` or `Web` by
 * its backend, and `Web` is the inset style with four colours replaced and the rest inherited.
 */
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Store and web shop are told apart at a glance.
internal static class ShopLook
{
    public static readonly PanelStyle Store = PanelStyle.Inset;
    public static readonly PanelStyle Web = PanelStyle.Inset with { Top = 0x1c62c8, Bottom = 0x2f86ea, Lip = 0x2f86ea, Edge = 0x7cc0ff };
    public static readonly PanelStyle Best = new(0xff86cf, 0xc93fb4, 0x7d2183) { Edge = 0xffe3f5, EdgeWidth = 6, Depth = 10, Gloss = false, Radius = 50 };
    public static readonly PanelStyle BestWeb = new(0x62d8ff, 0x2b7df2, 0x1648a8) { Edge = 0xdff5ff, EdgeWidth = 6, Depth = 10, Gloss = false, Radius = 50 };
}
