/*
 * Runs a guided tour in three stages, from the button that opens the quests, to the quest list, to
 * the chests. Run starts it if LaunchPad allows this tour and waits until the tutorial system is
 * done with it. Leave can end it early from outside. The last stage switches the page away from
 * its quests, and Run switches it back however the tour ends.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Events.WeeklyQuest;

/// Leads new players to the quests, and shows them the chests. Most quests count from its end on.
internal static class WeeklyQuestTutorial
{
    private const string Id = "WeeklyQuestTutorial";

    private static readonly Vector2 _belowQuests = new(0, -66);

    /// <summary>
    /// Looked up afresh at each use, as the page need not exist yet when the tour begins. It is
    /// null then, and callers skip their step.
    /// </summary>
    private static WeeklyQuestPage? Page => GameLoop.Current.Scenes.First<WeeklyQuestPage>();

    public static async Task Run(UiElement button, CancellationToken visit)
    {
        if (!LaunchPad.AllowsTour(Id))
            return;

        try
        {
            await ServiceLocator.TutorialSystemManager.RunTutorialAsync(Create(button), visit);
        }
        finally
        {
            // Stands in finally so that a cancelled or failed tour also leaves the quests showing.
            Page?.ShowQuests(true);
        }
    }

    /// The page it tells of has been closed. It comes back another time.
    public static void Leave()
    {
        var tutorials = ServiceLocator.TutorialSystemManager;
        // Another tutorial may be running by now, and that one must go on.
        if (tutorials.CurrentTutorialId == Id)
            tutorials.CancelCurrentTutorial();
    }

    private static TutorialDefinition Create(UiElement button) => TutorialBuilder.Create(Id)
        .AddStage(stage => stage.WithId("Button")
            .HighlightObject(() => button.Object)
            .WithOverlayAlpha(0.7f)
            .WithArrow(ArrowOrientation.Right)
            .CompleteOnClickTarget())
        .AddStage(static stage => stage.WithId("Quests")
            .HighlightObject(static () => Page?.QuestList.Object)
            .PreserveInteractivity(false)
            .WithTextBox("Complete the quests and earn stars!")
            .WithOnStageStart(static () => GameLoop.Current.Scenes.First<TutorialCanvasView>()?.TapToContinueText.Offset = _belowQuests)
            .CompleteOnClickAnywhere())
        .AddStage(static stage => stage.WithId("Chests")
            .NoHighlight()
            .WithOnStageEnter(static () => Page?.ShowQuests(false))
            .WithTextBoxAbsolute("Collect stars, complete stages and win amazing rewards!", new Vector2(0, 20))
            .CompleteOnClickAnywhere())
        .Build();
}
