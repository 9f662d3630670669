using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// A hole that swallows the whole screen, and closes again over what has come meanwhile:
///   using var hole = new HoleCurtain();
///   await hole.Swallow();
///   await LoadSomething();
internal sealed class HoleCurtain : IDisposable
{
    public const float ReleaseSeconds = 0.38f;

    private const int AboveAllScreens = 205;
    private const float Across = 220;
    private const float SwallowSeconds = 0.16f;

    private readonly Canvas _canvas = new(AboveAllScreens) { TakesTaps = true };
    private readonly UiElement _hole = new() { Anchor = Anchor.TopLeft, Pivot = new Vector2(0.5f), Size = new Vector2(Across), LocalScale = Vector3.Zero };

    public HoleCurtain(Colour? rim = null)
    {
        _hole.Add(new Disc(rim ?? 0xffc21f) { Anchor = Anchor.Stretch, Insets = -14 });
        _hole.Add(new Disc(0x1c0a24) { Anchor = Anchor.Stretch });
        _canvas.Add(_hole);
        _canvas.Object.Parent = GameLoop.Current.Scenes.Kept;
    }

    /// Where it begins to open. Left alone, that is the middle of the screen.
    public Vector2 From { get; init; } = PlayerInput.DesignSize / 2;

    /// Where it closes.
    public Vector2 To { get; init; } = PlayerInput.DesignSize / 2;

    public async Task Swallow()
    {
        _hole.Offset = From;
        Feedback.Moment("whoosh", volume: 0.4f);
        await Tween.Scale(_hole, ScaleToCoverFrom(From), SwallowSeconds, Ease.InQuad).Unscaled();
    }

    /// Whatever has come or gone wrong: the player sees and acts again.
    public void Dispose()
    {
        _canvas.TakesTaps = false;
        _hole.Offset = To;
        _hole.LocalScale = new Vector3(ScaleToCoverFrom(To));
        Tween.Scale(_hole, 0, ReleaseSeconds, Ease.OutQuad).Unscaled().Then(_canvas.Object.Destroy);
    }

    /// Reaches past the farthest corner, so that the first step back still covers it while the next screen loads.
    private static float ScaleToCoverFrom(Vector2 place)
    {
        var window = Platform.Current.Window;
        return 2.25f * Vector2.Max(place - window.Corner, window.Corner + window.Size - place).Length() / Across;
    }
}
