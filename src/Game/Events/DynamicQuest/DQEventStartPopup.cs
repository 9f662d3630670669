/*
 * Presents the quest with its goal, its multiplier for the current win streak and a Play button.
 * Each way through it is told to analytics: OnShown tells the showing, Leave the closing and Play
 * the tap.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// The quest begins: what is collected, what it brings, and how to start.
public sealed class DQEventStartPopup() : QuestPage(peopleY: 990, peopleSize: 1.62f)
{
    protected override UiElement BuildCard(DQTheme theme)
    {
        var goal = new GoalBar(theme.Token, theme.Fill) { Anchor = Anchor.Top, Offset = new(0, -56) };
        goal.ShowQuest(Quests.Stretch, Quests.State.activeProgress);
        return new Panel(PanelStyle.Frame)
        {
            Size = new(900, 640),
            Anchor = Anchor.Bottom,
            Offset = new(0, -90),
            Children =
            {
                new Label(theme.BodyLabel) { Style = TextStyle.Title with { Size = 50 }, Anchor = Anchor.Top, Offset = new(0, 110) },
                new DynamicQuestMultiplierPanelController(Quests.State.winStreak) { Anchor = Anchor.Top, Offset = new(0, 262) },
                new Button("Play", Play) { Size = new(540, 170), Anchor = Anchor.Bottom, Offset = new(0, -60) },
                goal,
            },
        };
    }

    protected override void OnShown()
    {
        DynamicQuestTavrinEvents.PopupShowed(Quests.State.activeEventId);
        base.OnShown();
    }

    /// <summary>
    /// Only this way out tells PopupClosed; Play closes the popup by itself and tells PlayTapped
    /// instead.
    /// </summary>
    protected override void Leave()
    {
        Feedback.Light();
        DynamicQuestTavrinEvents.PopupClosed(Quests.State.activeEventId);
        Close();
    }

    private void Play()
    {
        Feedback.Light();
        DynamicQuestTavrinEvents.PlayTapped(Quests.State.activeEventId);
        // The tap has been told by now, even if nothing follows. While a game is loading or a
        // tutorial runs, the popup stays open and no level is started.
        if (MenuManager.instance is { IsGameLoadingProcessStarted: true } || ServiceLocator.TutorialSystemManager.IsRunningTutorial)
            return;

        Close();
        MainMenuPanel.Play();
    }
}
