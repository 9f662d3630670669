/*
 * Shows a number beside a picture of the gun, at once through SetValue or running up or down
 * through Count. Both stop a running count first, since it would write over the new value, and
 * both go through Write, which keeps _shown equal to the text.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// How many Laser Guns there are.
public sealed class TokenCounterView : Button
{
    private const float CountSeconds = 0.5f;

    private readonly Label _text = new() { Style = TextStyle.Outlined(96, 0x1f1560) with { Tabular = true }, Anchor = Anchor.Stretch, Insets = new Insets(150, 10, 24, 10), SmallestSize = 40, Wraps = false };
    private readonly Toy _gun = new("laser-gun", 186) { Anchor = Anchor.Left, Offset = new(-16, -14) };
    private int _shown;
    private Tween? _count;

    public TokenCounterView(Action? explain = null)
        : base(explain)
    {
        Name = "Laser Guns";
        Size = new(350, 140);
        Style = new ButtonStyle(PanelStyle.Night with { EdgeWidth = 7, Depth = 10 }, 0x1f1560);
        Add(_gun);
        Add(_text);
    }

    /// Where the beam sets out.
    public Vector2 Muzzle => _gun.ToScreen(new Vector2(70, -68));

    public void SetValue(int value)
    {
        _count?.Stop();
        Write(value);
    }

    public void Count(int to)
    {
        _count?.Stop();
        // Starts from the number on display, so a count that is cut off at 7 goes on from 7.
        _count = Tween.Value(_shown, to, CountSeconds, value => Write((int)MathF.Round(value)), Ease.OutQuad, this);
        Tween.StopAll(_text);
        // A punch stopped halfway can leave the label scaled, and the next one would start from
        // there.
        _text.LocalScale = Vector3.One;
        Tween.PunchScale(_text, 0.2f, 0.3f, 5, 0.5f);
    }

    private void Write(int value)
    {
        _shown = value;
        _text.Text = $"{value}";
    }
}
