namespace Scurry.Game.Tutorials;

/// One step of a guided tour: what is lit, what is said about it, and what the player has to do.
public sealed class TutorialStage
{
    public string StageId { get; set; } = "";

    public HighlightConfig Highlight { get; } = new();

    public TextBoxConfig TextBox { get; } = new();

    public ArrowConfig Arrow { get; } = new();

    public PointerConfig Pointer { get; } = new();

    public CompletionConfig Completion { get; } = new();

    /// Nothing else can be tapped, except what leads out, such as the pause.
    public bool BlockInputOutsideHighlight { get; set; } = true;

    public float EntryDelay { get; set; }

    public float ExitDelay { get; set; }

    /// The things to light are known; nothing is shown yet.
    public Action? OnStageEnter { get; set; }

    /// Everything is shown, and the player's turn begins.
    public Action? OnStageStart { get; set; }
}
