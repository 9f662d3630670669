/*
 * Shows a popup with the name, picture and explanation of one feature, picked by its index in
 * FeatureUnlocks.All. OnShown fills the frame through Present and starts its entrance, and
 * OnHidden stops that and reports the closing. Other code hears of both through GameplayEvents.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

public sealed record FeatureUnlockData(int FeaturePanelIndex) : IBaseUIData;

/// Presents what the level has that no level had before.
public sealed class FeatureUnlockPanel : PanelBase<FeatureUnlockData>
{
    private const float FadeSeconds = 0.37f;

    private readonly Picture _picture = new() { Size = new(340) };
    private readonly Label _explanation = new() { Width = 680, Offset = new(0, 150) };
    private readonly PopupFrame _frame;
    /// <summary>
    /// Lets the closing be reported once per showing, even if OnHidden runs again; OnShown resets
    /// it.
    /// </summary>
    private bool _isClosedPublished;

    public FeatureUnlockPanel()
        : base(new(0))
    {
        // PopsIn is off because Present runs the frame's entrance itself, with a delay.
        _frame = new PopupFrame("New!")
        {
            PopsIn = false,
            Children =
            {
                new Panel(PanelStyle.Card) { Size = new(700, 400), Anchor = Anchor.Top, Offset = new(0, 130), Children = { _picture } },
                _explanation,
                new Button("Got it!", Close) { Key = "Escape", Size = new(520, 150), Anchor = Anchor.Bottom, Offset = new(0, -60) },
            },
        };
    }

    protected override UiElement Build() => new UiElement { new Shade(), _frame };

    protected override void OnShown()
    {
        _isClosedPublished = false;
        Present(Data.FeaturePanelIndex);
        base.OnShown();
    }

    protected override void OnHidden()
    {
        Tween.StopAll(_frame);
        if (!_isClosedPublished)
        {
            _isClosedPublished = true;
            GameplayEvents.PublishFeatureUnlockPanelClosed();
        }

        base.OnHidden();
    }

    private void Present(int index)
    {
        // Valid indexes go from 0 to Count - 1. Any other closes the panel with a warning, and the
        // opening is not reported.
        if (index < 0 || index >= FeatureUnlocks.All.Count)
        {
            Log.Warning($"[FeatureUnlockPanel] featurePanelIndex {index} out of range.");
            Close();
            return;
        }

        var feature = FeatureUnlocks.All[index];
        _frame.Title = feature.Name;
        _picture.Sprite = feature.Picture;
        _explanation.Text = feature.Explanation;
        Feedback.Moment("unlock");
        // The panel can be shown again, so tweens left on the frame are stopped before its start
        // values are set.
        Tween.StopAll(_frame);
        // Set at once and not by the tweens: these wait for HoleCurtain.ReleaseSeconds, and until
        // then the frame has to stay unseen.
        _frame.Alpha = 0;
        _frame.LocalScale = new(0.8f);
        Tween.Fade(_frame, 1, FadeSeconds, Ease.Linear).After(HoleCurtain.ReleaseSeconds);
        Tween.Scale(_frame, 1, FadeSeconds, Ease.OutBack).After(HoleCurtain.ReleaseSeconds);
        GameplayEvents.PublishFeatureUnlockPanelOpened();
    }
}
