using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events;

/// At the upper left corner of an event's page: explains how it works.
public sealed class InfoButton : Button
{
    public InfoButton(Action open)
        : base(open)
    {
        Name = "Info";
        Size = new(106);
        Style = ButtonStyle.Blue;
        Anchor = Anchor.TopLeft;
        Offset = new(30, 30);
        Add(new Label("i") { Style = TextStyle.Outlined(80, 0x1c3796), Offset = new(0, -3) });
    }

    public override string ReadableText => Name;
}
