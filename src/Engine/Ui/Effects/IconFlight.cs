using System.Numerics;

namespace Scurry.Engine;

/// Icons that pop up at one place, spread out, and fly in a curve to the counter that shows them.
public static class IconFlight
{
    private const float Between = 0.06f;

    /// Ends when the last one has landed; landed is called for each.
    public static async Task Play(UiElement layer, string sprite, Vector2 from, UiElement to, int count = 8, float size = 96, Action? landed = null)
    {
        var flights = new List<Task>();
        for (int i = 0; i < count; i++)
            flights.Add(Fly(layer, sprite, from, to, i, count, size, landed));

        await Task.WhenAll(flights);
    }

    private static async Task Fly(UiElement layer, string sprite, Vector2 from, UiElement to, int index, int count, float size, Action? landed)
    {
        var icon = new Picture(sprite) { Size = new Vector2(size), LocalScale = Vector3.Zero };
        layer.Add(icon);
        icon.Position = new Vector3(from, 0);

        // Evenly around the place, so that none hides the others.
        var (sin, cos) = MathF.SinCos(index * 2.4f);
        float distance = count == 1 ? 0 : size * (0.5f + 1.3f * index / count);
        var spread = new Vector3(from + new Vector2(cos, sin) * distance, 0);
        _ = Tween.Scale(icon, 1, 0.28f, Ease.OutBack).After(index * 0.02f);
        await Tween.Move(icon, spread, 0.35f, Ease.OutCubic).After(index * 0.02f);
        await Wait.Seconds(index * Between + 0.0001f, icon.Lifetime);

        var end = new Vector3(to.ScreenRect.Centre, 0);
        var middle = (spread + end) / 2 + new Vector3(spread.X < end.X ? -160 : 160, 0, 0);
        _ = Tween.Scale(icon, 0.7f, 0.5f, Ease.InQuad);
        await Tween.MoveAlong(icon, [middle, end], 0.5f, Ease.InQuad);
        icon.Lifetime.ThrowIfCancellationRequested();
        icon.Object.Destroy();
        landed?.Invoke();
    }
}
