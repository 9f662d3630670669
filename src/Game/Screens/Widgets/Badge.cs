using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// The red dot that says how many things wait here. Without a text there is none.
public sealed class Badge : Panel
{
    private readonly Label _text;

    public Badge(string text = "")
        : base(PanelStyle.Red with { Edge = Colour.White, EdgeWidth = 5, Depth = 4, Gloss = false })
    {
        Size = new Vector2(56);
        TakesTaps = false;
        Add(_text = new Label { Style = TextStyle.Outlined(36, 0xa81443), Offset = new(0, -1) });
        Text = text;
    }

    public string Text
    {
        get => _text.Text;
        set
        {
            _text.Text = value;
            Active = value != "";
        }
    }
}
