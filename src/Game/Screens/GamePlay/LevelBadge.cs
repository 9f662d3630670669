/*
 * Shows the current level number on a panel whose face and outline follow the difficulty. The
 * number is read from the data manager when a level is loaded and when the badge is enabled; the
 * look changes only through Show.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// The player's level, in the colour of its difficulty.
public sealed class LevelBadge : Panel
{
    private readonly Label _text = new() { Anchor = Anchor.Stretch, Insets = new Insets(24, 4, 24, 8), SmallestSize = 30, Wraps = false };

    public LevelBadge()
    {
        Size = new(272, 92);
        TakesTaps = false;
        Add(_text);
        Show(isHard: false, isVeryHard: false);
    }

    public void Show(bool isHard, bool isVeryHard)
    {
        // Very hard is tested first, so it wins when both flags are set.
        var look = isVeryHard ? ButtonStyle.Red : isHard ? ButtonStyle.Violet : ButtonStyle.Gold;
        Style = look.Face;
        _text.Style = TextStyle.Outlined(52, look.Outline);
    }

    protected override void OnCreated() => Listen(GameEvents.OnLevelLoaded, Write);

    protected override void OnEnabled() => Write();

    private void Write() => _text.Text = $"Level {ServiceLocator.DataManager.level}";
}
