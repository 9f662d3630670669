/*
 * Builds and runs the guided tour of the hunt. Run checks that the tour may start, registers the
 * definition from Create and waits until it ends, while Report passes finished stages to
 * analytics. The stages run in the order they are added and look up their targets through
 * functions, because the page and its prizes don't exist yet when the definition is built. Most
 * conditions read the saved hunt or the open page, so the tour moves on by what the player really
 * did.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Events.MeteorHunt;

/// Shows the player around the first hunt: from the menu to a first match, and past everything else on the page.
public static class MeteorHuntTutorialDefinition
{
    public const string TutorialId = "MeteorHuntTutorial";

    /// <summary>
    /// How long a stage waits for its target to appear, since the page and the prizes take a moment
    /// to open.
    /// </summary>
    private const float PageSeconds = 3;

    /// Between the bar and the board.
    private static readonly Vector2 _aboveBoard = new(0, 370);

    /// Between the words about the laser guns and their counter there is no room.
    private static readonly Vector2 _aboveGuns = new(0, -640);

    /// <summary>
    /// The overlay asks this when the player leaves, to cancel this tour and no other.
    /// </summary>
    public static bool IsRunning => ServiceLocator.TutorialSystemManager.CurrentTutorialId == TutorialId;

    private static MeteorHuntMediator Game => ServiceLocator.MeteorHuntManager.Mediator;

    /// <summary>
    /// Null while the page isn't open, so the stages use it with ?. and treat a missing page as
    /// nothing to point at.
    /// </summary>
    private static MeteorHuntOverlay? Page => GameLoop.Current.Scenes.First<MeteorHuntOverlay>();

    /// Nothing happens when it has been seen, or there is no hunt to show. It gives Laser Guns: whoever has left it and
    /// found a match with them gets no more in this hunt.
    public static async Task Run(MeteorHuntMainMenuButtonView button, CancellationToken visit)
    {
        // A stage index above zero means the player has got past the first board. The button must
        // be running too, since the first stage points at it.
        if (!ServiceLocator.MeteorHuntManager.IsEventActive || Game.SaveData.CurrentStageIndex > 0 || button.Button is not { IsRunning: true } || !LaunchPad.AllowsTour(TutorialId))
            return;

        var tutorials = ServiceLocator.TutorialSystemManager;

        // Subscribed just for this run and taken off in the finally, even when the visit is
        // cancelled. Otherwise a second run would report each stage twice.
        tutorials.OnStageCompleted += Report;
        try
        {
            // Registered anew for each run, so that the first stage points at the button of this
            // visit. The function is asked late, as the button can go away meanwhile.
            tutorials.RegisterTutorial(Create(() => button.Button));
            await tutorials.RunTutorialAsync(TutorialId, visit);
        }
        finally
        {
            tutorials.OnStageCompleted -= Report;
        }
    }

    public static TutorialDefinition Create(Func<UiElement?> menuButton)
    {
        // Shared by two stages: set on entering the first and compared in Match3Instruction. A
        // match is pending only until it is confirmed, so a changed stage index serves there as
        // the second sign that it was found.
        int firstStage = 0;
        return TutorialBuilder.Create(TutorialId)
            .AddStage(stage => stage.WithId("HighlightMainMenuButton")
                .HighlightObject(() => menuButton()?.Object)
                .WithOverlayAlpha(0.7f)
                .WithArrow(ArrowOrientation.Right, offset: new(20, 0))
                .WithOnStageEnter(() =>
                {
                    // The reset comes first, so that firstStage holds the index the tour really
                    // starts from.
                    Game.ResetForTutorial();
                    firstStage = Game.SaveData.CurrentStageIndex;
                })
                .CompleteOnClickTarget())
            .AddStage(static stage => OnBoard(stage.WithId("TapMeteorInstruction"), "Meteor Hunt has started!\n<color=#00FF22>Tap</color> a meteor to see gems inside.")
                .WithPointer()
                .WithOnStageEnter(static () =>
                {
                    Page?.ShowStreak(false);
                    // The page ignores taps for a reveal until the board is shuffled, so the tour
                    // shuffles it for the player.
                    Page?.HandleShuffleClicked();
                })
                .CompleteOnCondition(static () => Game.SaveData.RevealedItemIndices.Count > 0))
            .AddStage(stage => OnBoard(stage.WithId("Match3Instruction"), "Match 3 gems with the same amount to collect them.")
                .CompleteOnCondition(() => Game.SaveData.PendingMatch != null || Game.SaveData.CurrentStageIndex != firstStage))
            .AddStage(static stage => stage.WithId("WaitForMatchAnimation").NoHighlight().WithOnStageEnter(static () => Page?.ShowStreak(true)).CompleteOnCondition(static () => Page is not { IsAnimating: true }))
            .AddStage(static stage => Say(stage.WithId("ProgressBarInstruction"), static page => page.ProgressBar, "You can see all the rewards by tapping the bar!", TextBoxPosition.Below)
                .CompleteOnClickTarget())
            .AddStage(static stage => stage.WithId("RewardPreviewExplanation")
                .WithEntryDelay(0.3f)
                .HighlightObject(static () => Page?.Prizes?.Object)
                .WaitForTarget(timeoutSeconds: PageSeconds)
                .CompleteOnCondition(static () => Page?.Prizes == null))
            .AddStage(static stage => Say(stage.WithId("TokenCountInstruction"), static page => page.TokenCounter, "You will spend one laser gun with each tap!", offset: new(0, 100))
                .PreserveInteractivity(false)
                .WithOnStageStart(static () => GameLoop.Current.Scenes.First<TutorialCanvasView>()?.TapToContinueText.Offset = _aboveGuns)
                .CompleteOnClickAnywhere())
            .AddStage(static stage => Say(stage.WithId("MultiplierInstruction"), static page => page.TokenMultiplierScale, "You can collect laser guns by beating levels!", TextBoxPosition.Below)
                .CompleteOnClickAnywhere())
            .AddStage(static stage => Say(stage.WithId("GemMultiplierInstruction"), static page => page.GemMultiplierButton, "You can multiply your gems by spending more laser guns at the start of each turn!")
                .WithArrow(ArrowOrientation.Top)
                .CompleteOnClickTarget())
            .AddStage(static stage => Say(stage.WithId("ShuffleInstruction"), static page => page.ShuffleButton, "Press Shuffle to start tapping meteors and collect gems!")
                .WithArrow(ArrowOrientation.Top)

                // The tour has just raised the price, which stays until a match is found.
                .WithOnStageEnter(static () => Game.GiveEnoughTokens())
                .CompleteOnClickTarget())
            .Build();
    }

    /// The meteors stand in the world, where the tour's darkness would hide them.
    private static StageBuilder OnBoard(StageBuilder stage, string text) => stage
        .HighlightObject(static () => Page?.MeteorBoard?.Object)
        .WaitForTarget(timeoutSeconds: PageSeconds)
        .WithOverlayAlpha(0)
        .WithTextBoxAbsolute(text, _aboveBoard)
        .WithTextBoxImage(TutorialObjects.MeteorHuntTextBox);

    /// <summary>
    /// The target is looked up when the highlight asks for it, and is null if the page has been
    /// closed. The text goes above the target unless told otherwise, for things near the top of the
    /// page.
    /// </summary>
    private static StageBuilder Say(StageBuilder stage, Func<MeteorHuntOverlay, UiElement> target, string text, TextBoxPosition position = TextBoxPosition.Above, Vector2 offset = default) => stage
        .HighlightObject(() => Page is { } page ? target(page).Object : null)
        .WithTextBox(text, position, offset)
        .WithTextBoxImage(TutorialObjects.MeteorHuntTextBox);

    private static void Report(string tutorialId, int stage)
    {
        // The event also fires for other tutorials, which are passed over. Stages count from 0 and
        // are reported from 1, so the menu button stage is step 1.
        if (tutorialId == TutorialId)
            MeteorHuntTavrinEvents.MeteorHuntTutorial(stage + 1);
    }
}
