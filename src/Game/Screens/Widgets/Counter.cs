using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// An amount, with its picture reaching over the left end:
///   new Counter("coin") { Text = "1,250", More = OpenShop }
public class Counter : Panel
{
    private const float PlusRoom = 74;
    private const float Edge = 20;

    private readonly Label _amount = new() { Style = TextStyle.Counter, Anchor = Anchor.Stretch, Insets = new Insets(70, 4, Edge, 4), SmallestSize = 26 };
    private readonly Label _sign = new() { Style = TextStyle.Outlined(46, 0x9a1038), Offset = new(0, -4) };

    private readonly PlusButton? _plus;
    private readonly Action? _more;

    public Counter(string picture)
        : base(PanelStyle.Night)
    {
        Size = new Vector2(270, 82);
        Add(_amount);
        Add(Icon = new Picture(picture) { Size = new(106), Anchor = Anchor.Left, Offset = new(-34, 0), Children = { _sign } });
    }

    public Picture Icon { get; }

    public string Text
    {
        get => _amount.Text;
        set => _amount.Text = value;
    }

    /// Written on the picture, such as how many hearts there are.
    public string Sign
    {
        set => _sign.Text = value;
    }

    /// Where more can be had, a green plus leads there.
    public Action More
    {
        init
        {
            Add(_plus = new PlusButton(_more = value) { Anchor = Anchor.Right, Offset = new(-8, -1) });
            OffersMore = true;
        }
    }

    /// The plus is there just now.
    protected bool OffersMore
    {
        set
        {
            _plus!.Active = value;
            _amount.Insets = _amount.Insets with { Right = value ? PlusRoom : Edge };

            // The plus alone is small for a finger.
            Tapped -= _more;
            if (value)
                Tapped += _more;
        }
    }
}
