using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Events.BattlePass;

/// Shows new players where the pass is, and then around its page.
internal static class BattlePassTutorial
{
    public const string InMenu = "BattlePassInfo";
    public const string OnPage = "BattlePassTutorial";

    private const float Darkness = 0.7f;

    private static TutorialSystemManager Tutorials => ServiceLocator.TutorialSystemManager;

    public static async Task LeadToPass(UiElement button, CancellationToken visit)
    {
        if (!LaunchPad.AllowsTour || Tutorials.IsTutorialCompleted(InMenu) || Tutorials.IsTutorialCompleted(OnPage))
            return;

        await Tutorials.RunTutorialAsync(
            TutorialBuilder.Create(InMenu)
                .AddStage(stage => stage.WithOverlayAlpha(Darkness).WithId("Button").HighlightObject(() => button.Object).WithTextBox("Your levels win prizes now!").WithPointer().CompleteOnClickTarget())
                .Build(),
            visit);
    }

    /// What the player has done before is left out.
    public static async Task ShowAround(BattlePassOverlay page, BattlePassItemView first, CancellationToken visit)
    {
        if (Tutorials.IsRunningTutorial || Tutorials.IsTutorialCompleted(OnPage))
            return;

        var tour = TutorialBuilder.Create(OnPage);
        if (first.Free.ClaimButton.Active)
            tour.AddStage(stage => stage.WithOverlayAlpha(Darkness).WithId("FreeReward").HighlightObject(() => first.Free.Object).WithTextBox("This one is yours already!").CompleteOnClickTarget(() => first.Free.ClaimButton.Object));

        tour.AddStage(stage => stage.WithOverlayAlpha(Darkness).WithId("Capsule").HighlightObject(() => page.Progress.Object).PreserveInteractivity(false).WithTextBox("Every level you win\nbrings crowns.", TextBoxPosition.Below).CompleteOnClickAnywhere());
        tour.AddStage(stage => stage.WithOverlayAlpha(Darkness).WithId("Panel").NoHighlight().AllowInputEverywhere().WithOnStageEnter(page.Info.OpenPanel).CompleteOnCondition(() => !page.Info.Active));
        if (!ServiceLocator.BattlePassManager.IsPremiumActive())
            tour.AddStage(stage => stage.WithOverlayAlpha(Darkness).WithId("GoldReward").HighlightObject(() => first.Premium.Object).WithTextBox("The Gold Pass opens\nthese prizes too.").CompleteOnClickTarget(() => first.Premium.BuyButton.Object));

        await Tutorials.RunTutorialAsync(tour.Build(), visit);
    }
}
