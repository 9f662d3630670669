using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Tells developers, while their options are open, which level file they look at.
internal static class LevelIdOverlay
{
    private const int AboveEverything = 6000;

    private static Label? _label;

    static LevelIdOverlay() => GameLoop.Ended += static () => _label = null;

    public static void Show(int levelId)
    {
        if (GameInstaller.Instance is not { IsAdminPanelActive: true })
            return;

        if (_label == null)
        {
            _label = new Label { Style = TextStyle.Dark with { Size = 36 }, Anchor = Anchor.TopRight, Offset = new(-10, 10) };
            new Canvas(AboveEverything) { _label }.Object.Parent = GameLoop.Current.Scenes.Kept;
        }

        _label.Text = $"Level ID: {levelId}";
    }
}
