/*
 * Shows the price of another try as two hearts side by side, the count now and the count once one
 * is taken, or as a single heart with an endless sign. The constructor builds both pictures once;
 * OnEnabled picks one and fills in the numbers. The figures are therefore read anew whenever the
 * panel is enabled, and don't follow a change while it stays enabled.
 */
using System.Globalization;
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// How many hearts the player has, and how many are left after this one is spent. None is while hearts are endless.
public sealed class HeartPrice : Panel
{
    private readonly Label _now = new() { Style = TextStyle.Outlined(92, 0x9a1038), Offset = new(0, -8) };
    private readonly Label _then = new() { Style = TextStyle.Outlined(92, 0x9a1038), Offset = new(0, -8) };
    private readonly Picture _endless = new("heart-red") { Size = new(200), Offset = new(0, -34), Children = { new Label("∞") { Style = TextStyle.Outlined(110, 0x9a1038), Offset = new(0, -8) } } };
    private readonly Label _words = new() { Anchor = Anchor.Bottom, Offset = new(0, -22) };
    private readonly Row _change;

    public HeartPrice()
    {
        Size = new Vector2(640, 320);
        Add(_change = new Row
        {
            Gap = 34,
            Offset = new(0, -34),
            Children =
            {
                new Picture("heart-red") { Size = new(200), Children = { _now } },
                new Label("→") { Style = TextStyle.Outlined(110, 0x2d1690), Wraps = false },
                new Picture("heart-red") { Size = new(200), Children = { _then } },
            },
        });
        Add(_endless);
        Add(_words);
    }

    protected override void OnEnabled()
    {
        var hearts = ServiceLocator.HealthSystem;
        int count = hearts.GetCurrentHealth();
        _endless.Active = hearts.IsUnlimitedHealthActive();
        _change.Active = !_endless.Active;
        _now.Text = count.ToString(CultureInfo.InvariantCulture);
        // With no hearts the floor keeps this at 0 instead of -1; 3 hearts show 3 → 2.
        _then.Text = Math.Max(0, count - 1).ToString(CultureInfo.InvariantCulture);
        // Endless is asked first, so a count of 1 gives no last-heart warning while hearts are
        // endless.
        _words.Text = _endless.Active ? "Hearts are endless now" : count == 1 ? "This takes your last heart" : "This takes one heart";
    }
}
