/*
 * Runs the quest's tour in two stages. Run stops early if the launch pad does not allow it;
 * otherwise it awaits the definition that Create builds around the menu's bar. A tap on the bar
 * ends the first stage, and the second starts ScrollAndShowInfo and lasts until the info panel has
 * loaded. The page is looked up anew at each use, because it can come and go meanwhile.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Events.DynamicQuest;

/// Leads new players from the bar to the largest prize, and tells how it is won.
public static class DQTutorialDefinition
{
    public const string TutorialId = "DQTutorial";

    private const float Darkness = 0.7f;
    private const float Stage2EntryDelay = 0.3f;
    private const float InfoOpenDelay = 1.5f;
    private const float MostSecondsToOpen = 1.5f;

    private static DQEventOverlay? Page => GameLoop.Current.Scenes.First<DQEventOverlay>();

    private static TutorialSystemManager Tutorials => ServiceLocator.TutorialSystemManager;

    public static async Task Run(DQProgressBar bar, string eventId, CancellationToken visit)
    {
        if (!LaunchPad.AllowsTour(TutorialId))
            return;

        Log.Info("[MainMenuPanel] Starting DQ tutorial");
        DynamicQuestTavrinEvents.TutorialStarted(eventId);
        // The finish is reported only if this returns; an exception, as from a cancelled visit,
        // skips it.
        await Tutorials.RunTutorialAsync(Create(bar), visit);
        DynamicQuestTavrinEvents.TutorialFinished(eventId);
        Log.Info("[MainMenuPanel] DQ tutorial completed");
    }

    public static TutorialDefinition Create(DQProgressBar bar) => TutorialBuilder.Create(TutorialId)
        .AddStage(stage => stage.WithId("HighlightProgressBar")
            .HighlightObject(() => bar.Exists ? bar.ClickTarget.Object : null)
            .WithOverlayAlpha(Darkness)
            .WithArrow(ArrowOrientation.Bottom, offset: new(0, 44))
            .CompleteOnClickTarget())
        .AddStage(static stage => stage.WithId("ScrollAndShowInfo")
            .NoHighlight()
            .WithEntryDelay(Stage2EntryDelay)
            .WithOnStageStart(static () => ScrollAndShowInfo().Forget())
            .CompleteOnCondition(static () => Page is { IsInfoPanelFullyLoaded: true }))
        .Build();

    /// Without the page there is nothing to wait for: the tour comes again another time.
    private static async Task ScrollAndShowInfo()
    {
        if (await Wait.Until(static () => Page != null, MostSecondsToOpen))
        {
            Page!.ScrollToLastReward();
            await Wait.Seconds(InfoOpenDelay);
            Page?.OpenInfoPanel();
            // A page that has gone ends the wait too, or it would never end.
            await Wait.Until(static () => Page is null or { IsInfoPanelFullyLoaded: true });
        }

        // Without a page the second stage can't complete. The id is compared so that another tour
        // is not cancelled instead.
        if (Page == null && Tutorials.CurrentTutorialId == TutorialId)
            Tutorials.CancelCurrentTutorial();
    }
}
