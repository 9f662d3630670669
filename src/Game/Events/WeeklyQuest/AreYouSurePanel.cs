using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.WeeklyQuest;

/// The week is over, and the player is about to leave a chest that could be opened.
public sealed class AreYouSurePanel : OverlayBase
{
    private readonly Panel _chest = new() { Size = new(740, 330), Anchor = Anchor.Top, Offset = new(0, 130) };

    protected override UiElement Build() => new()
    {
        new Shade(),
        new PopupFrame("Wait!")
        {
            Size = new(880, 1010),
            Children =
            {
                _chest,
                new Label("The week is over, and a chest is\nstill shut. Open it before you go!") { Anchor = Anchor.Top, Offset = new(0, 494) },
                new Button("Open it", Close) { Size = new(600, 150), Key = "Escape", Anchor = Anchor.Bottom, Offset = new(0, -196) },
                new Button("Leave it", Continue) { Size = new(360, 110), Style = ButtonStyle.Blue, Anchor = Anchor.Bottom, Offset = new(0, -56) },
            },
        },
    };

    private void Continue()
    {
        Close();
        if (ServiceLocator.QuestMediator.CurrentEvent is { } weekly)
            WeeklyEventTavrinEvents.WeeklyQuestLastChanceRejected(weekly);

        ServiceLocator.QuestMediator.ClaimRewardsAndContinue();
    }
}
