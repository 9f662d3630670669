/*
 * Runs two guided tours: LeadToPass points at the pass button in the menu, and ShowAround explains
 * the page behind it. Each has its own id, by which the tutorial system knows whether it was
 * completed. Having completed either one is enough for the first tour to be skipped, while the
 * second looks only at its own id.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Events.BattlePass;

/// Shows new players where the pass is, and then around its page.
internal static class BattlePassTutorial
{
    /// <summary>
    /// Looked up as completed and also remembered by hand in ShowAround, so both uses must keep the
    /// same id.
    /// </summary>
    public const string OnPage = "BattlePassTutorial";

    private const string InMenu = "BattlePassInfo";
    private const float Darkness = 0.7f;

    private static TutorialSystemManager Tutorials => ServiceLocator.TutorialSystemManager;

    /// Whoever knows the page needs nobody to lead there.
    public static bool IsWayUnknown => !Tutorials.IsTutorialCompleted(InMenu) && !Tutorials.IsTutorialCompleted(OnPage);

    public static bool CanLead => LaunchPad.AllowsTour(InMenu);

    public static async Task LeadToPass(UiElement button, CancellationToken visit)
    {
        // Checked here as well, so a caller needn't ask first.
        if (!CanLead || !IsWayUnknown)
            return;

        var tour = TutorialBuilder.Create(InMenu).AddStage(stage => Light(stage, "Button", button)
            .WithTextBox("Your levels win prizes now!")
            .WithPointer()
            .CompleteOnClickTarget());
        await Tutorials.RunTutorialAsync(tour.Build(), visit);
    }

    /// What the player has done before is left out.
    public static async Task ShowAround(BattlePassOverlay page, BattlePassItemView first, CancellationToken visit)
    {
        // While another tutorial runs, this returns without remembering anything, so a later visit
        // can still show the tour.
        if (Tutorials.IsRunningTutorial || Tutorials.IsTutorialCompleted(OnPage))
            return;

        var tour = TutorialBuilder.Create(OnPage);
        // Decided while the tour is being built: with nothing to claim in the first tier, the tour
        // begins at the progress display.
        if (first.Free.ClaimButton.Active)
            tour.AddStage(stage => Light(stage, "FreeReward", first.Free)
                .WithTextBox("This one is yours already!")
                .CompleteOnClickTarget(() => first.Free.ClaimButton.Object));

        tour.AddStage(stage => Light(stage, "Capsule", page.Progress)
                .PreserveInteractivity(false)
                .WithTextBox("Every level you win\nbrings crowns.", TextBoxPosition.Below)
                .CompleteOnClickAnywhere())
            .AddStage(stage => stage.WithId("Panel")
                .NoHighlight()
                .AllowInputEverywhere()
                .WithOnStageEnter(page.Info.OpenPanel)
                .CompleteOnCondition(() => !page.Info.Active));
        // The buy button is active only without the gold pass, so its owners don't get this stage.
        if (first.Premium.BuyButton.Active)
            tour.AddStage(stage => Light(stage, "GoldReward", first.Premium)
                .WithTextBox("The Gold Pass opens\nthese prizes too.")

                // Whoever would rather leave than look at the Gold Pass isn't led to it again.
                .WithOnStageStart(static () => SeenTutorials.Remember(OnPage))
                .CompleteOnClickTarget(() => first.Premium.BuyButton.Object));

        await Tutorials.RunTutorialAsync(tour.Build(), visit);
    }

    /// <summary>
    /// The object is fetched through a function, when the stage asks for it, and not while the tour
    /// is built.
    /// </summary>
    private static StageBuilder Light(StageBuilder stage, string id, UiElement element) =>
        stage.WithId(id).HighlightObject(() => element.Object).WithOverlayAlpha(Darkness);
}
