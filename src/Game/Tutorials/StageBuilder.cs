/*
 * Builds up one TutorialStage by a chain of calls. Public methods pass a small change to With,
 * which applies it to the shared _stage at once and returns the builder, so the next call can
 * follow; some go through CompleteOn or PutTextBox first. Build hands that stage over for the
 * runner to play. Calls that set the same property overwrite one another, but highlight targets
 * add up.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Tutorials;

/// Fills in one stage, in any order; of two words about the same thing the last one counts.
public sealed class StageBuilder
{
    private readonly TutorialStage _stage = new();

    /// <summary>
    /// Gives out the stage itself, not a copy: calls made on the builder afterwards still change
    /// it.
    /// </summary>
    public TutorialStage Build() => _stage;

    public StageBuilder WithId(string id) => With(stage => stage.StageId = id);

    public StageBuilder HighlightObject(Func<SceneObject?> resolver) => HighlightObjects([resolver]);

    /// <summary>
    /// Adds to the targets already there, so indexes run on across calls: after two calls with one
    /// resolver each, index 1 is the second. It also turns a highlight back on after NoHighlight,
    /// with the earlier targets still in the list.
    /// </summary>
    public StageBuilder HighlightObjects(IEnumerable<Func<SceneObject?>> resolvers) => With(stage =>
    {
        stage.Highlight.TargetResolvers.AddRange(resolvers);
        stage.Highlight.Enabled = true;
    });

    public StageBuilder Highlight3DObject(Func<SceneObject?> resolver) => Highlight3DObjects([resolver]);

    /// <summary>
    /// The method belongs to the whole stage, so targets added earlier by HighlightObject go to the
    /// board highlight as well.
    /// </summary>
    public StageBuilder Highlight3DObjects(IEnumerable<Func<SceneObject?>> resolvers) =>
        HighlightObjects(resolvers).WithHighlightMethod(HighlightMethod.Highlight3D);

    public StageBuilder WithHighlightMethod(HighlightMethod method) => With(stage => stage.Highlight.Method = method);

    public StageBuilder WithOverlayAlpha(float alpha) => With(stage => stage.Highlight.OverlayAlpha = Math.Clamp(alpha, 0, 1));

    public StageBuilder PreserveInteractivity(bool preserve = true) => With(stage => stage.Highlight.PreserveInteractivity = preserve);

    /// <summary>
    /// Clamped to between 0 and 1, so the default of -1, as dark as for boosters, remains only if
    /// this is not called.
    /// </summary>
    public StageBuilder WithHighlightIntensity(float intensity) => With(stage => stage.Highlight.HighlightIntensity = Math.Clamp(intensity, 0, 1));

    public StageBuilder NoHighlight() => With(static stage => stage.Highlight.Enabled = false);

    /// <summary>
    /// The runner adds the interval to its elapsed time, so the floor of 10 ms keeps that loop
    /// moving. The defaults allow 50 looks, at 0 to 4900 ms; a timeout of 0 allows none.
    /// </summary>
    public StageBuilder WaitForTarget(bool wait = true, float timeoutSeconds = 5, int pollIntervalMs = 100) => With(stage =>
    {
        stage.Highlight.WaitForTarget = wait;
        stage.Highlight.WaitTimeout = Math.Max(0, timeoutSeconds);
        stage.Highlight.WaitPollIntervalMs = Math.Max(10, pollIntervalMs);
    });

    public StageBuilder WithTextBox(string text, TextBoxPosition position = TextBoxPosition.Above, Vector2 offset = default) =>
        With(stage => stage.TextBox.Text = text).PutTextBox(position, offset);

    public StageBuilder WithDynamicTextBox(Func<string> resolver, TextBoxPosition position = TextBoxPosition.Above, Vector2 offset = default) =>
        With(stage => stage.TextBox.TextResolver = resolver).PutTextBox(position, offset);

    public StageBuilder WithTextBoxAbsolute(string text, Vector2 position) => WithTextBox(text, TextBoxPosition.Absolute, position);

    public StageBuilder TextBoxRelativeToTarget(int targetIndex) => With(stage => stage.TextBox.TargetIndex = targetIndex);

    public StageBuilder WithTextBoxImage(PanelStyle? image) => With(stage => stage.TextBox.BackgroundImage = image);

    public StageBuilder WithArrow(ArrowOrientation orientation, int targetIndex = 0, Vector2 offset = default) => With(stage =>
    {
        stage.Arrow.Enabled = true;
        stage.Arrow.Orientation = orientation;
        stage.Arrow.TargetIndex = targetIndex;
        stage.Arrow.Offset = offset;
    });

    /// <summary>
    /// Doesn't switch the arrow on; WithArrow does.
    /// </summary>
    public StageBuilder WithArrowAnimation(bool animate, float distance = 20, float duration = 0.5f) => With(stage =>
    {
        stage.Arrow.Animate = animate;
        stage.Arrow.AnimationDistance = distance;
        stage.Arrow.AnimationDuration = duration;
    });

    public StageBuilder WithPointer(int targetIndex = 0, Vector2 offset = default, PointerAnchor anchor = PointerAnchor.Center) => With(stage =>
    {
        stage.Pointer.Enabled = true;
        stage.Pointer.TargetIndex = targetIndex;
        stage.Pointer.Offset = offset;
        stage.Pointer.Anchor = anchor;
    });

    public StageBuilder WithPointerAnimation(bool animate, float distance = 15, float duration = 0.6f) => With(stage =>
    {
        stage.Pointer.Animate = animate;
        stage.Pointer.AnimationDistance = distance;
        stage.Pointer.AnimationDuration = duration;
    });

    public StageBuilder CompleteOnClickAnywhere() => CompleteOn(CompletionType.ClickAnywhere);

    /// <summary>
    /// Without a resolver, a tap on any lit target ends the stage. The index only picks what the
    /// hand points at on a darkened board.
    /// </summary>
    public StageBuilder CompleteOnClickTarget(int targetIndex = 0) =>
        CompleteOn(CompletionType.ClickTarget).With(stage => stage.Completion.ClickTargetIndex = targetIndex);

    public StageBuilder CompleteOnClickTarget(Func<SceneObject?> resolver) =>
        CompleteOn(CompletionType.ClickTarget).With(stage => stage.Completion.ClickTargetResolver = resolver);

    public StageBuilder CompleteOnEvent(AnySignal signal) =>
        CompleteOn(CompletionType.EngineEvent).With(stage => stage.Completion.EngineEvent = signal);

    public StageBuilder CompleteOnCondition(Func<bool> condition) =>
        CompleteOn(CompletionType.CustomCondition).With(stage => stage.Completion.CustomCondition = condition);

    public StageBuilder CompleteOnMethodCall() => CompleteOn(CompletionType.MethodCall);

    /// <summary>
    /// The runner counts only values above 0; with 0 or less the stage has no time limit.
    /// </summary>
    public StageBuilder WithTimeout(float seconds) => With(stage => stage.Completion.TimeoutSeconds = seconds);

    public StageBuilder BlockInputOutsideHighlight(bool block = true) => With(stage => stage.BlockInputOutsideHighlight = block);

    public StageBuilder AllowInputEverywhere() => BlockInputOutsideHighlight(false);

    public StageBuilder WithEntryDelay(float seconds) => With(stage => stage.EntryDelay = Math.Max(0, seconds));

    public StageBuilder WithExitDelay(float seconds) => With(stage => stage.ExitDelay = Math.Max(0, seconds));

    public StageBuilder WithOnStageEnter(Action callback) => With(stage => stage.OnStageEnter = callback);

    /// <summary>
    /// Not called when a ClickTarget stage is tapped while its lights still come up, since the
    /// runner then skips the rest of the presentation.
    /// </summary>
    public StageBuilder WithOnStageStart(Action callback) => With(stage => stage.OnStageStart = callback);

    private StageBuilder CompleteOn(CompletionType type) => With(stage => stage.Completion.Type = type);

    /// <summary>
    /// Writes position and offset each time, so a later text call without an offset puts it back to
    /// zero.
    /// </summary>
    private StageBuilder PutTextBox(TextBoxPosition position, Vector2 offset) => With(stage =>
    {
        stage.TextBox.Enabled = true;
        stage.TextBox.Position = position;
        stage.TextBox.Offset = offset;
    });

    private StageBuilder With(Action<TutorialStage> change)
    {
        change(_stage);
        return this;
    }
}
