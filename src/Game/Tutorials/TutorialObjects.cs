using Scurry.Engine;

namespace Scurry.Game.Tutorials;

/// The bubbles that tours speak in.
public static class TutorialObjects
{
    public static readonly PanelStyle DefaultTextBox = PanelStyle.Card with { Depth = 14, Radius = 56 };

    /// For the night sky.
    public static readonly PanelStyle MeteorHuntTextBox = PanelStyle.Frame with { Depth = 14, Radius = 56 };
}
