/*
 * Writes the level id into one label, which is made once and then reused. GameLauncher calls Show
 * before it builds the level, so the id appears even when the file turns out damaged.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Tells developers, while their options are open, which level file they look at.
internal static class LevelIdOverlay
{
    private const int AboveEverything = 6000;

    private static readonly PerGame<Label> _label = new(MakeLabel);

    public static void Show(int levelId)
    {
        if (GameInstaller.Instance is not { IsAdminPanelActive: true })
            return;

        _label.Value.Text = $"Level ID: {levelId}";
    }

    private static Label MakeLabel()
    {
        var label = new Label { Style = TextStyle.Dark with { Size = 36 }, Anchor = Anchor.TopRight, Offset = new(-10, 10) };
        // Hangs under Kept and not under the level's scene, which is loaded anew at each launch.
        new Canvas(AboveEverything) { label }.Object.Parent = GameLoop.Current.Scenes.Kept;
        return label;
    }
}
