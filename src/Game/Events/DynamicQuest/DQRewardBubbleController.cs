using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.DynamicQuest;

/// A few words about a step, below it or, where there is no room, above. The next tap, wherever it goes, closes them.
internal sealed class DQRewardBubbleController : UiElement
{
    private const float Tall = 150;
    private const float Gap = 6;

    private readonly UiElement _step;
    private readonly Panel _words;

    public DQRewardBubbleController(string text, UiElement step)
    {
        _step = step;
        _words = new Panel(PanelStyle.Card)
        {
            Size = new(720, Tall),
            Anchor = Anchor.Top,
            TakesTaps = false,
            Children = { new Label(text) { Style = TextStyle.Dark, Size = new(660, 130), SmallestSize = 30 } },
        };
        Add(_words);
        TakesTaps = true;
        Tapped += Object.Destroy;
    }

    protected override void OnStart()
    {
        Feedback.Light();
        var row = _step.ScreenRect;
        _words.Offset = new(0, row.Bottom + Gap + Tall < PlayerInput.DesignSize.Y ? row.Bottom + Gap : row.Y - Gap - Tall);
        _words.LocalScale = new(0.6f);
        _ = Tween.Scale(_words, 1, 0.2f, Ease.OutBack);
    }
}
