using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Economy;

/// Shows where the shop is, and how to see its other prices.
public static class DirectStoreTutorialDefinition
{
    public const string Id = "DSTutorial";
    private const float ToggleSeconds = 3;

    /// The player hasn't seen it, and there is a switch to show.
    public static bool IsPending => ServiceLocator.IAPManager is { AvailableBackends.Count: > 1 } shop
        && shop.DirectStore.IsDirectStoreAvailable()
        && !ServiceLocator.TutorialSystemManager.IsTutorialCompleted(Id);

    public static TutorialDefinition Create() => TutorialBuilder.Create(Id)
        .AddStage(static stage => stage.WithId("HighlightShopButton")
            .HighlightObject(FindShopButton)
            .WithHighlightMethod(HighlightMethod.SortingOrder)
            .WithArrow(ArrowOrientation.Top, offset: new Vector2(0, 50))
            .WithOverlayAlpha(0.6f)
            .CompleteOnClickTarget())
        .AddStage(static stage => Explain(stage.WithId("HighlightBackendToggle"), "Turn on to see special prices", darkness: 0.6f))
        // The special prices are to be seen now, though only the switch can be tapped.
        .AddStage(static stage => Explain(stage.WithId("HighlightBackendToggleBack").WithEntryDelay(0.4f), "Turn off to see regular prices", darkness: 0.3f))
        .Build();

    /// It leads from page to page. Whatever comes of it, the player can move on afterwards.
    public static async Task Run()
    {
        Log.Info("[MainMenuPanel] Starting DS tutorial");

        // The first thing it asks for is to turn the other prices on.
        ServiceLocator.IAPManager.DirectStore.PersistToggleState(false);
        var exit = new Canvas(TutorialCanvasView.AboveAllScreens + 1)
        {
            new Button("Skip", Skip) { Key = "Escape", Style = ButtonStyle.Blue, Size = new(150, 82), Anchor = Anchor.TopRight, Offset = new(-205, 42) },
        };
        exit.Object.Parent = GameLoop.Current.Scenes.Kept;
        try
        {
            await ServiceLocator.TutorialSystemManager.RunTutorialAsync(Create());
        }
        finally
        {
            KeepPage(false);
            FindBackendToggle()?.Switch.Interactable = true;
            exit.Object.Destroy();
        }

        Log.Info("[MainMenuPanel] DS tutorial completed");
    }

    public static SceneObject? FindShopButton() => GameLoop.Current.Scenes.First<TabBar>()?.FirstOrDefault(static tab => tab.Name == "Shop")?.Object;

    public static BackendToggle? FindBackendToggle() => GameLoop.Current.Scenes.First<BackendToggle>();

    /// Nobody is led there a second time against their will.
    private static void Skip()
    {
        SeenTutorials.Remember(Id);
        ServiceLocator.TutorialSystemManager.CancelCurrentTutorial();
    }

    private static void KeepPage(bool isKept) => GameLoop.Current.Scenes.First<MainMenuOverlay>()?.IsPageNavigationLocked = isKept;

    private static void Explain(StageBuilder stage, string text, float darkness)
    {
        bool isMoved = false;
        stage.HighlightObject(static () => FindBackendToggle()?.Object)
            .WithHighlightMethod(HighlightMethod.SortingOrder)
            .WithOverlayAlpha(darkness)
            .WaitForTarget(timeoutSeconds: ToggleSeconds)
            .WithTextBox(text, TextBoxPosition.Below, new Vector2(0, -275))
            .WithArrow(ArrowOrientation.Bottom, offset: new Vector2(0, -25))
            .WithOnStageEnter(() =>
            {
                KeepPage(true);
                Await(FindBackendToggle()?.Switch, () => isMoved = true);
            })
            .CompleteOnCondition(() => isMoved || FindBackendToggle() == null);
    }

    /// The second click of a double click must not move it back.
    private static void Await(Toggle? toggle, Action moved)
    {
        toggle?.Interactable = true;
        toggle?.Changed += _ =>
        {
            moved();
            toggle.Interactable = !ServiceLocator.TutorialSystemManager.IsRunningTutorial;
        };
    }
}
