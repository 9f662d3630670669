using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events;

/// Time is up, and something is left that would be lost. Going on is what the player most likely wants, with Escape too:
///   protected override UiElement Build() => new LastChanceCard("laser-gun", "You still have Laser Guns.", "Keep playing", GoOn, Leave);
public sealed class LastChanceCard : PopupFrame
{
    private readonly Toy _left;
    private readonly Label _count = new() { Style = TextStyle.Prize with { Size = 150 }, Offset = new(170, 0) };

    public LastChanceCard(string picture, string text, string stay, Action goOn, Action leave)
        : base("Time's up!")
    {
        Size = new(880, 1010);
        _left = new Toy(picture, 290) { Offset = new(-130, 0) };
        Add(new Panel(PanelStyle.Inset) { Size = new(740, 330), Anchor = Anchor.Top, Offset = new(0, 130), Children = { _left, _count } });
        Add(new Label(text) { Width = 760, Anchor = Anchor.Top, Offset = new(0, 486) });
        Add(new Button(stay, goOn) { Size = new(600, 150), Key = "Escape", Anchor = Anchor.Bottom, Offset = new(0, -196) });
        Add(new Button("Home", leave) { Size = new(360, 110), Style = ButtonStyle.Blue, Anchor = Anchor.Bottom, Offset = new(0, -56) });
    }

    public string Picture
    {
        set => _left.Sprite = value;
    }

    /// How much would be lost; 1 needs no number.
    public int Count
    {
        set
        {
            _count.Active = value > 1;
            _count.Text = $"x{value}";
            _left.Offset = new(value > 1 ? -130 : 0, 0);
        }
    }
}
