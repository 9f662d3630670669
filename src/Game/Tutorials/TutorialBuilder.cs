/*
 * Gathers stages, in the order they are added, into one TutorialDefinition. Create starts the
 * chain, the AddStage methods and their ready-made variants append and return the builder, and
 * Build ends it by handing over the definition itself, so stages added later would still land in
 * it.
 */
namespace Scurry.Game.Tutorials;

/// Writes a tour down:
///   TutorialBuilder.Create("Shop")
///       .AddStage(stage => stage.HighlightObject(() => button).WithTextBox("Come in!").CompleteOnClickTarget())
///       .Build()
public sealed class TutorialBuilder
{
    private readonly TutorialDefinition _definition;

    private TutorialBuilder(string id) => _definition = new TutorialDefinition { TutorialId = id };

    /// <summary>
    /// The id also serves as save key when none is set, so an empty one is refused.
    /// </summary>
    public static TutorialBuilder Create(string tutorialId) => string.IsNullOrEmpty(tutorialId)
        ? throw new ArgumentException("Tutorial ID cannot be null or empty", nameof(tutorialId))
        : new TutorialBuilder(tutorialId);

    public TutorialBuilder WithSaveDataKey(string key)
    {
        _definition.SaveDataKey = key;
        return this;
    }

    public TutorialBuilder AddStage(Action<StageBuilder> configure)
    {
        ArgumentNullException.ThrowIfNull(configure);
        var stage = new StageBuilder();
        configure(stage);
        return AddStage(stage.Build());
    }

    public TutorialBuilder AddStage(TutorialStage stage)
    {
        ArgumentNullException.ThrowIfNull(stage);
        _definition.Stages.Add(stage);
        return this;
    }

    public TutorialBuilder AddClickAnywhereToContinueStage(string? stageId = null) =>
        AddStage(stage => stage.WithId(stageId ?? "ClickToContinue").NoHighlight().CompleteOnClickAnywhere());

    /// <summary>
    /// The condition never comes true, so the timeout alone ends the stage: 2 means two seconds
    /// after it begins waiting. It must be above 0, since the runner takes 0 as no limit.
    /// </summary>
    public TutorialBuilder AddDelayStage(float seconds, string? stageId = null) =>
        AddStage(stage => stage.WithId(stageId ?? "Delay").NoHighlight().AllowInputEverywhere().CompleteOnCondition(static () => false).WithTimeout(seconds));

    public TutorialBuilder AddWaitForConditionStage(Func<bool> condition, string? stageId = null) =>
        AddStage(stage => stage.WithId(stageId ?? "WaitForCondition").NoHighlight().AllowInputEverywhere().CompleteOnCondition(condition));

    public TutorialDefinition Build() => _definition.Stages.Count == 0
        ? throw new InvalidOperationException("Tutorial must have at least one stage")
        : _definition;
}
