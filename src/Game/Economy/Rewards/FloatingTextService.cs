using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// A few words that pop up at a place, rise and fade:
///   FloatingTextService.Show("Unlock at Lvl. 20", button);
public static class FloatingTextService
{
    public const int CanvasSortingOrder = 260;

    private const float SpawnPunchDuration = 0.18f;
    private const float FadeFraction = 0.5f;
    private const float Margin = 16;

    private static readonly FloatingLayer _layer = new("FloatingTextCanvas", CanvasSortingOrder);

    /// Set closely, "Lvl." reads like LvL.
    private static readonly TextStyle _style = TextStyle.Outlined(54, 0x1f1560) with { Spacing = 0.03f };

    public static Task Show(string text, UiElement source, Vector2 offset = default, float duration = 1, float riseDistance = 120, Colour? color = null, float fontSize = 0) =>
        Show(text, source.ToScreen(source.LocalRect.Centre + offset), duration, riseDistance, color, fontSize);

    /// Ends when the text is gone, unless the scene ends before.
    public static async Task Show(string text, Vector2 at, float duration = 1, float riseDistance = 120, Colour? color = null, float fontSize = 0)
    {
        var label = new Label(text)
        {
            Style = _style with { Colour = color ?? _style.Colour, Size = fontSize > 0 ? fontSize : _style.Size },
            Wraps = false,
            TakesTaps = false,
            LocalScale = Vector3.Zero,
        };
        _layer.Canvas.Add(label);
        var place = KeepInside(at, label.PreferredSize + new Vector2(2 * Margin), Math.Max(0, riseDistance));
        label.Position = new Vector3(place, 0);

        await new Sequence(label)
            .Append(Tween.Scale(label, 1, SpawnPunchDuration, Ease.OutBackBy(1.2f)))
            .Append(Tween.Move(label, new Vector3(place - new Vector2(0, riseDistance), 0), duration, Ease.OutQuad))
            .Insert(SpawnPunchDuration + duration * (1 - FadeFraction), Tween.Fade(label, 0, duration * FadeFraction, Ease.InQuad));
        label.Lifetime.ThrowIfCancellationRequested();
        label.Object.Destroy();
    }

    public static void ClearAll() => _layer.Clear();

    /// Up to the end of its way.
    private static Vector2 KeepInside(Vector2 at, Vector2 size, float rise)
    {
        var room = PlayerInput.DesignSize;
        return new Vector2(Clamp(at.X, size.X / 2, room.X - size.X / 2), Clamp(at.Y, size.Y / 2 + rise, room.Y - size.Y / 2));
    }

    /// What is too large for the screen stands in its middle.
    private static float Clamp(float value, float least, float most) => least > most ? (least + most) / 2 : Math.Clamp(value, least, most);
}
