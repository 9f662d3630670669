/*
 * Builds the pause popup: a column of setting rows with the help row last, then the buttons to
 * continue, start over or go home. Closing the frame and "Continue" do the same thing, while the
 * other two lead to popups of their own.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// The level waits. From here the player goes on, begins it anew or leaves it.
public sealed class SettingsPopup : PopupBase
{
    protected override UiElement Build()
    {
        Panel[] rows = [.. SettingRow.All, DoorRow.Help];
        // The frame grows with its rows: four of them make 556 + 174 * 4 = 1252.
        return new PopupFrame("Pause", Close)
        {
            Height = 556 + 174 * rows.Length,
            Children =
            {
                new LevelPause(),
                new Column { Anchor = Anchor.Top, Offset = new(0, 150), Children = { rows } },
                new Button("Continue", Close) { Size = new(700, 150), Anchor = Anchor.Bottom, Offset = new(0, -220) },
                new Row
                {
                    Anchor = Anchor.Bottom,
                    Offset = new(0, -60),
                    Children = { Choice("Start over", UITypes.RetryPopup), Choice("Home", UITypes.ReturnHomePopup) },
                },
            },
        };
    }

    private static PanelButton Choice(string text, string screen) => new(text, screen) { Size = new(338, 124), Style = ButtonStyle.Blue, Label = { FontSize = 54, Insets = new(24, 8) } };
}
