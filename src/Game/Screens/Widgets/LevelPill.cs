/*
 * Shows a level's number on a panel that takes its face and text outline from the given button
 * style.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// The number of a level, in the colour of its difficulty.
public sealed class LevelPill : Panel
{
    public LevelPill(int level, ButtonStyle style, float size, string picture = "")
        : base(style.Face with { Edge = Colour.White, EdgeWidth = 5, Depth = 6 })
    {
        Size = new Vector2(size * 1.75f, size);
        // Beside a picture the number moves right by a fifth of the size, 12 at size 60.
        Add(new Label($"{level}") { Style = TextStyle.Outlined(size * 0.66f, style.Outline), Offset = new(picture == "" ? 0 : size * 0.2f, -1) });
        if (picture != "")
            Add(new Toy(picture, size * 1.15f) { Anchor = Anchor.Left, Offset = new(-size * 0.42f, -4) });
    }
}
