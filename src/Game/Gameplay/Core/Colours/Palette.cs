using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The colours of the board: people, holes, targets and slots of one ColorType all match.
public static class Palette
{
    /// Thrown into the air when there is something to celebrate.
    public static readonly Colour[] Confetti =
        [Of(ColorType.Red), Of(ColorType.Yellow), Of(ColorType.Green), Of(ColorType.Blue), Of(ColorType.Pink), Colour.White];

    public static Colour Of(ColorType color) => color switch
    {
        ColorType.Red => 0xff3e56,
        ColorType.Green => 0x3ed052,
        ColorType.Blue => 0x3a70ff,
        ColorType.Yellow => 0xffd026,
        ColorType.Purple => 0xa24cfa,
        ColorType.Orange => 0xff8c1a,
        ColorType.Pink => 0xff60b8,
        ColorType.LightBlue => 0x18c4f4,
        ColorType.Hidden => 0x5a4a8a,
        ColorType.GridLight => 0xf5f3ff,
        ColorType.GridDark => 0xdfdcfe,
        ColorType.HoleMask => 0x2a1450,
        _ => Colour.White,
    };
}
