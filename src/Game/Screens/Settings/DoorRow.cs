/*
 * Lays out a wide violet button with a picture at the left, the name beside it and an arrow sign
 * at the right; a tap runs the action it was given.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Analytics;

namespace Scurry.Game.Screens;

/// A row among the settings that leads somewhere.
public sealed class DoorRow : Button
{
    public DoorRow(string picture, string name, Action open)
        : base(open)
    {
        Size = new Vector2(700, 150);
        Style = ButtonStyle.Violet;
        Radius = 44;
        Add(new Picture(picture) { Size = new(92), Anchor = Anchor.Left, Offset = new(36, -4) });
        Add(new Label(name) { Style = TextStyle.Row, Anchor = Anchor.Left, Offset = new(156, -4) });
        Add(new Label(">") { Style = TextStyle.Row, Anchor = Anchor.Right, Offset = new(-52, -4) });
    }

    /// <summary>
    /// Makes a new row at each read, so two screens don't share one element.
    /// </summary>
    public static DoorRow Help => new("speech-balloon", "Help", Rarodo.ShowFAQ);
}
