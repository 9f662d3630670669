/*
 * Runs tours built in code with TutorialBuilder over a page that holds one button between two
 * labels. Start gives the tour a single stage with the wanted completion type and waits until it
 * is fully shown; Run only sets a tour going, for tests that need its first moments or several
 * settings of their own. All tests share the button, the signal and the _isReady flag, and read
 * the outcome from TutorialSystemManager, where a cancelled tour is neither running nor completed.
 */
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Tests.Tutorials;

/// Tours as other parts of the game write them, over a button and nothing else.
public sealed class TourTests : IDisposable
{
    /// Where only wide windows have something to tap.
    private const float BesidePage = -300;

    private readonly TestGame _game = new(ScurryGame.FirstScene);
    private readonly Signal _signal = new();
    private readonly Button _button = new("Shop") { Anchor = Anchor.TopLeft, Offset = new(100, 700), Size = new(300, 130) };
    private readonly UiElement _page;
    private bool _isReady;

    /// <summary>
    /// Clears away the level and its interface, so that nothing but the page can take a tap. The
    /// button is the middle child of three, which lets a test see whether it returns to index 1.
    /// </summary>
    public TourTests()
    {
        LevelCommands.Start(_game.Driver, 1);
        ServiceLocator.UIManager.HideAll();
        _game.Loop.Scenes.Load("MenuScene").Forget();
        _game.Driver.Wait(0.5f);
        _page = new UiElement { new Label("Below"), _button, new Label("Above") };
        new Canvas(50) { _page }.Object.Parent = _game.Loop.Scenes.Active;
    }

    private static TutorialSystemManager Tutorials => ServiceLocator.TutorialSystemManager;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(CompletionType.ClickAnywhere)]
    [InlineData(CompletionType.ClickTarget)]
    [InlineData(CompletionType.EngineEvent)]
    [InlineData(CompletionType.CustomCondition)]
    [InlineData(CompletionType.MethodCall)]
    public void EachStageWaitsForItsOwnEnd(CompletionType type)
    {
        // One way to end a stage for each type. The stage is given all the triggers at once, and
        // only the one that belongs to its type may count.
        Dictionary<CompletionType, Action> ends = new()
        {
            [CompletionType.ClickAnywhere] = () => _game.Driver.Tap(BesidePage, 1500),
            [CompletionType.ClickTarget] = () => _game.Driver.Tap(_button),
            [CompletionType.EngineEvent] = _signal.Raise,
            [CompletionType.CustomCondition] = () => _isReady = true,
            [CompletionType.MethodCall] = () => Tutorials.CompleteCurrentStage(),
        };
        Start(stage => stage.HighlightObject(() => _button).WithTextBox("Look!").CompleteOnEvent(_signal).CompleteOnCondition(() => _isReady), type);
        foreach (var (other, end) in ends)
        {
            // This includes a tap on the lit button while the stage waits for ClickAnywhere: it
            // must not end the stage either.
            if (other != type)
                end();
        }

        _game.Driver.Wait(1);
        Assert.Equal("Test", Tutorials.CurrentTutorialId);

        ends[type]();
        _game.Driver.Wait(1);
        Assert.True(Tutorials.IsTutorialCompleted("Test"));
    }

    /// Whatever the tour did to it, the button stands where it stood, between its neighbours, and nothing is left over it.
    [Theory]
    [InlineData(HighlightMethod.MoveToCanvas, false)]
    [InlineData(HighlightMethod.MoveToCanvas, true)]
    [InlineData(HighlightMethod.SortingOrder, false)]
    [InlineData(HighlightMethod.SortingOrder, true)]
    public void LitElementsReturnToTheirPlace(HighlightMethod method, bool isCancelled)
    {
        var place = _button.ScreenRect;
        Start(stage => stage.HighlightObject(() => _button).WithHighlightMethod(method), CompletionType.ClickTarget);
        // Lighting the button must not shift it by a pixel, and it must still be the topmost thing
        // at its centre, or taps would miss it.
        Assert.Equal((place, _button), (_button.ScreenRect, Interface.Current.TopmostAt(place.Centre)));
        Assert.IsNotType<Button>(Interface.Current.TopmostAt(new(900, 1500)));
        Assert.Equal(0.97f, _game.Loop.Scenes.All<Shade>().Max(static shade => shade.Veil.A), 0.01f);

        if (isCancelled)
            Tutorials.CancelCurrentTutorial();
        else
            _game.Driver.Tap(_button);

        _game.Driver.Wait(1);
        // Compares parent and index as well as the place: put back as the last child, the button
        // would look right but lie above its neighbour.
        Assert.Equal((place, 1, _page.Object), (_button.ScreenRect, _button.Object.SiblingIndex, _button.Object.Parent));
        // Nothing takes a tap here any more, so no shade was left behind.
        Assert.Null(Interface.Current.TopmostAt(new(900, 1500)));
        Assert.Equal(!isCancelled, Tutorials.IsTutorialCompleted("Test"));
    }

    /// However hastily the player clicks.
    [Fact]
    public void ALitButtonIsPressedOnce()
    {
        int pressed = 0;
        _button.Tapped += () => pressed++;
        Run(TutorialBuilder.Create("Test").AddStage(stage => stage.HighlightObject(() => _button).WithTextBox("Look!").CompleteOnClickTarget()).Build());
        // Keeps tapping through the end of the tour and counts on the taps alone to bring it
        // there. Only the first may reach the button.
        while (Tutorials.IsRunningTutorial)
            _game.Driver.Tap(_button);

        Assert.Equal(1, pressed);
        _game.Driver.Wait(1);
        // With the tour gone the button answers again, so the count goes to 2.
        _game.Driver.Tap(_button);
        Assert.Equal(2, pressed);
    }

    /// <summary>
    /// The button opens a canvas of order 60 over the page's 50. A moment later the tour is still
    /// running, but the button is already back in its page; left in front, it would show through
    /// what it has just opened.
    /// </summary>
    [Fact]
    public void APageCoversTheLitButtonThatOpensIt()
    {
        var page = new Panel(PanelStyle.Frame) { Anchor = Anchor.Stretch };
        _button.Tapped += () => new Canvas(60) { page }.Object.Parent = _game.Loop.Scenes.Active;
        Start(stage => stage.HighlightObject(() => _button), CompletionType.ClickTarget);
        _game.Driver.Tap(_button);
        _game.Driver.Wait(0.05f);
        Assert.True(Tutorials.IsRunningTutorial);
        Assert.Same(_page.Object, _button.Object.Parent);
    }

    /// <summary>
    /// Uses Run, since Start would wait until the darkening is over. The button must have left its
    /// page while the shade is still on its way, or it would darken with the rest.
    /// </summary>
    [Fact]
    public void WhatIsLitStaysBrightWhileTheRestDarkens()
    {
        Run(TutorialBuilder.Create("Test").AddStage(stage => stage.HighlightObject(() => _button).CompleteOnClickTarget()).Build());
        Assert.True(_game.Driver.WaitUntil(() => _game.Loop.Scenes.All<Shade>().Any(static shade => shade.Veil.A > 0.1f), seconds: 1));
        Assert.NotSame(_page.Object, _button.Object.Parent);

        // A quick tap counts, and nothing gets darker after it.
        _game.Driver.Tap(_button);
        _game.Driver.Wait(0.05f);
        Assert.Same(_page.Object, _button.Object.Parent);
    }

    /// <summary>
    /// A stage whose target vanishes could never be completed, so the tour is cancelled and does
    /// not count as seen.
    /// </summary>
    [Fact]
    public void AStageEndsWhenTheThingToTapHasGone()
    {
        Start(stage => stage.HighlightObject(() => _button), CompletionType.ClickTarget);
        _button.Active = false;
        _game.Driver.Wait(1);
        Assert.Equal((false, false), (Tutorials.IsRunningTutorial, Tutorials.IsTutorialCompleted("Test")));
    }

    /// <summary>
    /// The stage lasts 2 seconds: it still runs after 1.5 and is over after 2.5.
    /// </summary>
    [Fact]
    public void ADelayIsOverAfterItsTime()
    {
        Run(TutorialBuilder.Create("Test").AddDelayStage(2).Build());
        _game.Driver.Wait(1.5f);
        Assert.True(Tutorials.IsRunningTutorial);
        _game.Driver.Wait(1);
        Assert.True(Tutorials.IsTutorialCompleted("Test"));
    }

    [Fact]
    public void ANewTourTakesThePlaceOfTheOneBefore()
    {
        var heard = new List<string>();
        Tutorials.OnTutorialStarted += id => heard.Add($"{id} started");
        Tutorials.OnTutorialCancelled += id => heard.Add($"{id} cancelled");
        Tutorials.OnTutorialCompleted += id => heard.Add($"{id} completed");
        Start(stage => stage.WithTextBox("One"), CompletionType.ClickAnywhere);
        // No completion is set here, and the single tap below ends the stage, so a tap anywhere is
        // what a stage waits for by default.
        Run(TutorialBuilder.Create("MeteorHuntTutorial").AddStage(stage => stage.WithTextBox("Two")).Build());
        _game.Driver.Wait(1);
        Assert.Equal((null, "Two"), (_game.Driver.Find("One")?.Text, _game.Driver.Find("Two")?.Text));

        _game.Driver.Tap(900, 1500);
        _game.Driver.Wait(1);
        // The old tour is cancelled before the new one starts, and never reported as completed.
        Assert.Equal(["Test started", "Test cancelled", "MeteorHuntTutorial started", "MeteorHuntTutorial completed"], heard);
        // Completing a tour of this name also sets its own flag in the player's save.
        Assert.True(ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntTutorial);
    }

    /// <summary>
    /// Sets the type after describe has run, because builder calls such as CompleteOnEvent choose
    /// one themselves. This counts on stage.Build() returning the very stage that the tour keeps.
    /// </summary>
    private void Start(Action<StageBuilder> describe, CompletionType type)
    {
        Run(TutorialBuilder.Create("Test").AddStage(stage =>
        {
            describe(stage);
            stage.Build().Completion.Type = type;
        }).Build());
        _game.Driver.Wait(1.5f);
    }

    /// <summary>
    /// A tour must be registered before it can be run by its id. The task is not awaited, so the
    /// test can act while the tour goes on.
    /// </summary>
    private static void Run(TutorialDefinition tour)
    {
        Tutorials.RegisterTutorial(tour);
        Tutorials.RunTutorialAsync(tour.TutorialId).Forget();
    }
}
