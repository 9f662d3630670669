namespace Scurry.Game.Tutorials;

/// A guided tour: what is shown, one stage after another.
public sealed class TutorialDefinition
{
    /// Under this name the player's having seen it is kept.
    public string TutorialId { get; set; } = "";

    public List<TutorialStage> Stages { get; set; } = [];

    public string? SaveDataKey { get; set; }

    /// What it lies above. Screens of higher orders can be used meanwhile.
    public int Order { get; set; } = TutorialCanvasView.AboveAllScreens;

    public string GetSaveDataKey() => string.IsNullOrEmpty(SaveDataKey) ? TutorialId : SaveDataKey;
}
