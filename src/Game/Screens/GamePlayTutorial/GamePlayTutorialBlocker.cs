/*
 * Explains one feature on a card over the whole screen, and closes on a tap. The tutorial type in
 * the data selects a catalogue entry, whose name, picture and text fill the card on showing. About
 * goes the other way, from a feature to its tutorial type.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Explains something over the whole screen until it is tapped away.
public sealed class GamePlayTutorialBlocker() : BlockerBase<InGameTutorialData>(new(TutorialType.BombTutorial))
{
    /// <summary>
    /// About searches these values and tests the found value for null, since an empty result would
    /// otherwise carry the key BombTutorial.
    /// </summary>
    private static readonly Dictionary<TutorialType, FeatureUnlocks> _explained = new()
    {
        [TutorialType.BombTutorial] = FeatureUnlocks.Bombs,
        [TutorialType.BombTutorial2] = FeatureUnlocks.Dynamite,
        [TutorialType.VipTutorial] = FeatureUnlocks.LockedHoles,
    };

    private readonly Toy _picture = new("", 440) { Anchor = Anchor.Top, Offset = new(0, 130) };
    private readonly Label _text = new() { Style = TextStyle.Title, Width = 760, Anchor = Anchor.Top, Offset = new(0, 620) };
    /// <summary>
    /// Set in Build, which has to run before OnShown fills the card.
    /// </summary>
    private PopupFrame _card = null!;

    /// Null for what needs no more words than its card has.
    public static TutorialType? About(FeatureUnlocks feature) =>
        _explained.FirstOrDefault(entry => entry.Value == feature) is { Value: not null } found ? found.Key : null;

    protected override UiElement Build() => new UiElement
    {
        new Shade(),
        new TapAnywhere(Close) { Name = "Close" },
        (_card = new PopupFrame("New!")
        {
            Size = new(880, 940),
            TakesTaps = false,
            Children = { _picture, _text, new Label("Tap to continue") { Anchor = Anchor.Bottom, Offset = new(0, -40), Alpha = 0.7f } },
        }),
    };

    protected override void OnShown()
    {
        // A tutorial type without an entry in _explained throws here, so a new one needs its entry
        // too.
        var feature = _explained[Data.TutorialType];
        (_card.Title, _picture.Sprite, _text.Text) = (feature.Name, feature.Picture, feature.Explanation);
        // Set back on each showing, so the picture grows from 0.6 every time.
        _picture.LocalScale = new(0.6f);
        Tween.Scale(_picture, 1, 0.4f, Ease.OutBack);
        base.OnShown();
    }
}
