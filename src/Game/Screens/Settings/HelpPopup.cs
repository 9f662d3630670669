/*
 * Builds a scrolling list of questions and answers inside a popup. Build makes each entry through
 * Answer and adds a link row at the end when the settings have a host for it. The texts are fixed
 * except for the minutes between hearts, which come from the health configuration when the popup
 * is built.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Answers what players ask most.
public sealed class HelpPopup : PopupBase
{
    private const string Service = "help";

    protected override UiElement Build()
    {
        var answers = new ScrollView
        {
            Anchor = Anchor.Stretch,
            Insets = new Insets(40, 120, 40, 50),
            Children =
            {
                Answer("hole", "How do I win?", "Tap a hole: its people run in and hop into the boxes above. Fill every box!"),
                Answer("person-idle", "Who waits below the boxes?", "People whose box isn't there yet. When no place is left for somebody, the level is lost."),
                Answer("heart-red", "Where do hearts go?", $"A level you give up costs one. A new one comes every {JsonController.HealthConfig.cooldownDurationMinutes} minutes."),
                Answer("magic-wand", "I'm stuck!", "Boosters below the board help: one more place to wait, a hole for all colours, or a UFO ride home."),
                Answer("shield", "Is my progress safe?", "It is saved by itself after every level."),
            },
        };
        // Without a host there is no address to open, so the row is left out. The address itself
        // is put together at the tap, not here.
        if (BackendSettings.Current.HasHost(Service))
            answers.Add(new DoorRow("globe", "More help", static () => Rarodo.OpenURL(BackendSettings.Current.Url(Service, ""))));

        return new PopupFrame("Help", Close) { Size = new(920, 1480), Children = { answers } };
    }

    /// <summary>
    /// The width of 820 fits into the 840 that the side insets leave of the 920 wide frame. The
    /// texts begin at 180 and are 610 wide, so they end at 790, inside the panel.
    /// </summary>
    private static Panel Answer(string picture, string question, string answer) => new()
    {
        Size = new(820, 236),
        TakesTaps = false,
        Children =
        {
            new Picture(picture) { Size = new(120), Anchor = Anchor.Left, Offset = new(30, 0) },
            new Column
            {
                Gap = 4,
                Anchor = Anchor.Left,
                Offset = new(180, -4),
                Children =
                {
                    new Label(question) { Style = TextStyle.Row with { Size = 46 }, Align = Anchor.Left, Width = 610 },
                    new Label(answer) { Style = TextStyle.Small with { Size = 34 }, Align = Anchor.Left, Width = 610 },
                },
            },
        },
    };
}
