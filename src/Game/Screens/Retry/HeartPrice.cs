using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Trying again costs a heart, unless hearts are endless just now.
public sealed class HeartPrice : Panel
{
    private readonly Label _words = new("-1") { Style = TextStyle.Outlined(84, 0x8c0d38), Offset = new(110, 0) };
    private readonly Picture _endless = new("infinity") { Size = new(120), Offset = new(110, 0) };

    public HeartPrice()
    {
        Size = new Vector2(640, 320);
        Add(new Picture("heart-red") { Size = new(220), Offset = new(-80, 0) });
        Add(_words);
        Add(_endless);
    }

    protected override void OnEnabled()
    {
        _endless.Active = ServiceLocator.HealthSystem.IsUnlimitedHealthActive();
        _words.Active = !_endless.Active;
    }
}
