/*
 * Draws a plus from two crossed white blocks on a green button, and leaves the handling of taps to
 * the base Button and the given action.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

public sealed class PlusButton : Button
{
    public PlusButton(Action? action = null)
        : base(action)
    {
        Name = "More";
        Size = new Vector2(62);
        Radius = 22;
        Style = ButtonStyle.Green with { Face = PanelStyle.Green with { EdgeWidth = 4, Depth = 6 } };
        Add(new Block(Colour.White) { Size = new(30, 9), Radius = 4 });
        Add(new Block(Colour.White) { Size = new(9, 30), Radius = 4 });
    }
}
