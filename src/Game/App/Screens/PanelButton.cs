using Scurry.Engine;

namespace Scurry.Game.App;

/// Opens a screen by its name.
public sealed class PanelButton(string text, string screen) : Button(text, () => ServiceLocator.UIManager.Switch(screen));
