/*
 * Draws a check mark on a green panel, both scaled from one size: 100 gives a border of 9 and a
 * mark of 56.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Chosen, done, yours.
public sealed class Tick : Panel
{
    public Tick(float size)
        : base(PanelStyle.Green with { Edge = Colour.White, EdgeWidth = size * 0.09f, Depth = 4, Gloss = false })
    {
        Size = new Vector2(size);
        TakesTaps = false;
        Add(new Picture("check-mark") { Size = new(size * 0.56f), IsStencil = true });
    }
}
