using Scurry.Engine;

namespace Scurry.Game.Tutorials;

/// What a stage and the condition that ends it know of each other.
public sealed class TutorialStageContext
{
    public TutorialStage Stage { get; set; } = new();

    public IReadOnlyList<SceneObject> HighlightTargets { get; set; } = [];

    /// Set while the stage waits for a word from the rest of the game.
    public Action? OnExternalComplete { get; set; }

    public event Action? OnBlockerClicked;

    public void TriggerBlockerClicked() => OnBlockerClicked?.Invoke();
}
