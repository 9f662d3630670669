namespace Scurry.Game.App;

/// The layers of the interface, from the lowest to the highest.
public enum BaseUITypes
{
    Panel,
    Popup,
    Overlay,
    Blocker,
}
