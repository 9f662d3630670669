using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Events.RainbowOrb;

/// From the menu to the orb's page, which explains itself.
public static class RainbowOrbTutorialDefinition
{
    public const string TutorialId = "RainbowOrbTutorial";

    private const float Stage2EntryDelay = 0.3f;
    private const float InfoOpenDelay = 1.5f;

    private static RainbowOrbEventOverlay? Page => GameLoop.Current.Scenes.First<RainbowOrbEventOverlay>();

    public static TutorialDefinition Create(Func<SceneObject?> mainMenuButton) => TutorialBuilder.Create(TutorialId)
        .AddStage(stage => stage.WithId("HighlightMainMenuButton")
            .HighlightObject(mainMenuButton)
            .WithOverlayAlpha(0.7f)
            .WithArrow(ArrowOrientation.Right, offset: new Vector2(20, 0))
            .CompleteOnClickTarget())
        .AddStage(static stage => stage.WithId("ShowInfoPanel")
            .NoHighlight()
            .WithEntryDelay(Stage2EntryDelay)
            .WithOnStageStart(static () => Explain().Forget())
            .CompleteOnCondition(static () => Page is { IsInfoPanelFullyLoaded: true }))
        .Build();

    /// The tour waits for the page, so it opens even if the tap on its button has come to nothing.
    private static async Task Explain()
    {
        if (!ServiceLocator.UIManager.IsActive(UITypes.RainbowOrbEventOverlay))
            ServiceLocator.UIManager.Show(UITypes.RainbowOrbEventOverlay);

        await Wait.Seconds(InfoOpenDelay, Page!.Lifetime);
        Page?.OpenInfoPanel();
    }
}
