using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Says where the player's progress goes.
public sealed class PrivacyPopup : PopupBase
{
    protected override UiElement Build() => new PopupFrame("Privacy", Close)
    {
        Height = 860,
        Children =
        {
            new Picture("shield") { Size = new(240), Anchor = Anchor.Top, Offset = new(0, 130) },
            new Label(BackendSettings.Current.HasHost("backend")
                ? "Your progress and how you play are sent to the server in your settings file. It keeps a copy of your save."
                : "Your progress stays on this computer. Scurry sends nothing to anybody.")
            {
                Width = 660,
                Offset = new(0, 60),
            },
            new Button("Fine", Close) { Size = new(420, 140), Anchor = Anchor.Bottom, Offset = new(0, -60) },
        },
    };
}
