namespace Scurry.Engine;

/// A thick toy surface: its face from top to bottom, a light edge around it, and the lip beneath it.
public sealed record PanelStyle(Colour Top, Colour Bottom, Colour Lip)
{
    public Colour Edge { get; init; } = Colour.White;

    public float EdgeWidth { get; init; } = 7;

    /// How thick it is, seen from above. Without thickness it throws no shadow.
    public float Depth { get; init; } = 12;

    /// Light on the upper half.
    public bool Gloss { get; init; } = true;

    /// Of the corners; never more than half its height.
    public float Radius { get; init; } = 60;

    public static readonly PanelStyle Green = new(0x9cf45a, 0x2fc22f, 0x168a28) { Edge = 0xe9ffd2 };
    public static readonly PanelStyle Blue = new(0x7ab4ff, 0x3c68f0, 0x2444b4) { Edge = 0xe2ecff };
    public static readonly PanelStyle Gold = new(0xffc83a, 0xff9a1f, 0xc96400) { Edge = 0xfff2c4, EdgeWidth = 6, Depth = 9 };
    public static readonly PanelStyle Pink = new(0xff8fc8, 0xf0449c, 0xa81f68);
    public static readonly PanelStyle Sky = new(0x7be0ff, 0x1f9df0, 0x0f64b0);
    public static readonly PanelStyle Violet = new(0xc9a0ff, 0x8a4df5, 0x5726b0);
    public static readonly PanelStyle Red = new(0xff7d9c, 0xf0305f, 0xa81443) { Edge = 0xffd3de, EdgeWidth = 6 };
    public static readonly PanelStyle Grey = new(0xd5d3e6, 0xa19dbd, 0x6f6a90) { Edge = 0xf3f2fa };

    /// The body of popups.
    public static readonly PanelStyle Frame = new(0x9a7bff, 0x6a45ea, 0x3f23a8) { EdgeWidth = 10, Depth = 18, Gloss = false, Radius = 80 };

    /// Sunk into a frame: rows, previews, fields.
    public static readonly PanelStyle Inset = new(0x4f30c4, 0x6544dc, 0x6544dc) { Edge = 0x8a6cf0, EdgeWidth = 4, Depth = 0, Gloss = false, Radius = 44 };

    /// Behind counters at the top of the screen.
    public static readonly PanelStyle Night = new(0x4b3bb5, 0x382a94, 0x271b70) { Edge = 0xb9aaff, EdgeWidth = 5, Depth = 6, Gloss = false };

    /// Bright ground for cards and speech.
    public static readonly PanelStyle Card = new(0xffffff, 0xe6e0ff, 0xa99be0) { Edge = 0xffffff, EdgeWidth = 4, Depth = 10, Gloss = false, Radius = 44 };
}

/// The face of a button and the outline that its text needs there.
public sealed record ButtonStyle(PanelStyle Face, Colour Outline)
{
    public static readonly ButtonStyle Green = new(PanelStyle.Green, 0x117324);
    public static readonly ButtonStyle Blue = new(PanelStyle.Blue, 0x1c3796);
    public static readonly ButtonStyle Gold = new(PanelStyle.Gold, 0xa64b00);
    public static readonly ButtonStyle Pink = new(PanelStyle.Pink, 0x8c1555);
    public static readonly ButtonStyle Sky = new(PanelStyle.Sky, 0x0b4f8f);
    public static readonly ButtonStyle Violet = new(PanelStyle.Violet, 0x47209a);
    public static readonly ButtonStyle Red = new(PanelStyle.Red, 0x8c0d38);
    public static readonly ButtonStyle Grey = new(PanelStyle.Grey, 0x5d5880);

    /// Only its content is seen.
    public static readonly ButtonStyle Bare = new(new PanelStyle(Colour.Clear, Colour.Clear, Colour.Clear) { Edge = Colour.Clear, Depth = 0, Gloss = false }, 0x3a2098);
}
