/*
 * Keeps the look that the pass screens share: the toy that stands for experience, and the gold
 * colours.
 */
using Scurry.Engine;

namespace Scurry.Game.Events.BattlePass;

internal static class PassLook
{
    public const string Experience = "crown";

    /// Everything that only the gold pass opens.
    public static readonly PanelStyle Gold = PanelStyle.Inset with { Top = 0x8a3fc4, Bottom = 0xc4559e, Lip = 0xc4559e, Edge = 0xffcf4a, EdgeWidth = 7 };
    public static readonly Colour OutlineOnGold = 0x6a1a80;
}
