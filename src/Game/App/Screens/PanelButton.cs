using Scurry.Engine;

namespace Scurry.Game.App;

/// Opens a screen by its name.
public sealed class PanelButton(string text, string screen) : Button(text, () => Open(screen))
{
    private static void Open(string screen)
    {
        ServiceLocator.UIManager.Switch(screen);
        ServiceLocator.HapticManager.PlayLight();
    }
}
