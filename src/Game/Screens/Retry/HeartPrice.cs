using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Trying again costs a heart of those that are left, unless hearts are endless just now.
public sealed class HeartPrice : Panel
{
    private readonly Label _words = new("-1") { Style = TextStyle.Outlined(84, 0x8c0d38), Offset = new(110, -34) };
    private readonly Label _left = new() { Anchor = Anchor.Bottom, Offset = new(0, -22) };
    private readonly Picture _endless = new("infinity") { Size = new(120), Offset = new(110, -34) };

    public HeartPrice()
    {
        Size = new Vector2(640, 320);
        Add(new Picture("heart-red") { Size = new(220), Offset = new(-80, -34) });
        Add(_words);
        Add(_endless);
        Add(_left);
    }

    protected override void OnEnabled()
    {
        var hearts = ServiceLocator.HealthSystem;
        _endless.Active = hearts.IsUnlimitedHealthActive();
        _left.Text = _endless.Active ? "Hearts are endless now" : hearts.GetCurrentHealth() == 1 ? "It is your last one" : $"You have {hearts.GetCurrentHealth()} hearts";
        _words.Active = !_endless.Active;
    }
}
