using Scurry.Engine;

namespace Scurry.Game.Tutorials;

/// All that a tour lays over the game, from back to front. Its parts stay hidden until a stage asks for them.
public sealed class TutorialCanvasView : UiElement
{
    public const int AboveAllScreens = 1000;

    /// Above the level and what surrounds it, under the popups.
    public const int AboveLevel = 75;

    private readonly Canvas _canvas;

    public TutorialCanvasView(int order = AboveAllScreens)
    {
        _canvas = new Canvas(order) { this };
        _canvas.Name = "TutorialCanvas";
        BlockerView = new TutorialBlockerView(order + 1);
        HighlightCanvas.Object.Add(HighlightTaps);
        Add([Overlay, BlockerView, HighlightCanvas, TextBoxView, ArrowView, PointerView, TapToContinueText]);
        Hide();
    }

    public int Order => _canvas.Order;

    public Shade Overlay { get; } = new(1) { TakesTaps = false };

    public UiElement HighlightCanvas { get; } = new();

    public FadeGroup HighlightTaps { get; } = new();

    public TutorialTextBoxView TextBoxView { get; } = new();

    public TutorialPointerView ArrowView { get; } = TutorialPointerView.Arrow();

    public TutorialPointerView PointerView { get; } = TutorialPointerView.Hand();

    public TutorialBlockerView BlockerView { get; }

    public Label TapToContinueText { get; } = new("Tap to continue") { Style = TextStyle.Title, Anchor = Anchor.Bottom, Offset = new(0, -250) };

    public void Show() => _canvas.Active = true;

    public void Hide()
    {
        foreach (var part in new UiElement[] { Overlay, BlockerView, TextBoxView, ArrowView, PointerView, TapToContinueText })
            part.Active = false;

        _canvas.Active = false;
    }

    /// Stays through changes of the scene.
    public void Enter() => _canvas.Object.Parent = GameLoop.Current.Scenes.Kept;

    public void Leave() => _canvas.Object.Destroy();
}
