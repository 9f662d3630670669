/*
 * Layers an avatar over a sky-coloured ground inside a button, whose style serves as the frame and
 * also tints the ground's edge.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// A player's picture in its frame.
public sealed class Portrait : Button
{
    private readonly Panel _ground;
    private readonly Toy _avatar;

    public Portrait(string avatar, float size, Action? open = null)
        : base(open)
    {
        Size = new Vector2(size);
        Radius = size * 0.3f;
        Add(_ground = new Panel { Anchor = Anchor.Stretch, Insets = size * 0.1f, Radius = size * 0.22f, TakesTaps = false });
        Add(_avatar = new Toy(avatar, size * 0.72f));
        // Comes last, since the setter needs both _ground and the width.
        Frame = ButtonStyle.Gold;
    }

    public string Avatar
    {
        get => _avatar.Sprite;
        set => _avatar.Sprite = value;
    }

    public ButtonStyle Frame
    {
        get => Style;
        set
        {
            Style = value;
            // The edge is worked out here only, 4.4 at width 200, so a later resize keeps the old
            // one until Frame is set again.
            _ground.Style = PanelStyle.Sky with { Top = 0xbdf0ff, Bottom = 0x5cb8ff, Edge = value.Face.Lip, EdgeWidth = Width * 0.022f, Depth = 0, Gloss = false };
        }
    }
}
