/*
 * Holds the tutorial part of a level file as plain data: a tour is a list of stages, and each
 * stage bundles one record for each thing it shows and one for how it ends. There is no logic
 * here; the initial values stand in for whatever the file leaves out, so changing one changes the
 * levels that rely on it.
 */
using System.Numerics;

namespace Scurry.Game.Gameplay;

/// What a level file says about its own guided tour. Words such as "Above" are the tutorial system's.
public sealed class TutorialData
{
    public string TutorialId { get; set; } = "";

    public List<TutorialStageData> Stages { get; set; } = [];
}

/// <summary>
/// A stage that sets nothing still has its highlight on and blocks input outside it, while text
/// box, arrow and pointer are off and the completion type is "ClickAnywhere".
/// </summary>
public sealed class TutorialStageData
{
    public string StageId { get; set; } = "";
    public HighlightData Highlight { get; set; } = new();
    public TextBoxData TextBox { get; set; } = new();
    public ArrowData Arrow { get; set; } = new();
    public PointerData Pointer { get; set; } = new();
    public CompletionData Completion { get; set; } = new();
    public bool BlockInputOutsideHighlight { get; set; } = true;
    public float EntryDelay { get; set; }
    public float ExitDelay { get; set; }
}

/// The things shown are numbered, the cells first, then the boosters; the other records name them by number.
public sealed class HighlightData
{
    public bool Enabled { get; set; } = true;
    public List<Vector2Int> TargetPositions { get; set; } = [];
    public string Method { get; set; } = "Highlight3D";
    public float OverlayAlpha { get; set; } = 0.9f;
    public bool PreserveInteractivity { get; set; } = true;
    public bool WaitForTarget { get; set; }
    /// <summary>
    /// These are numbered after the cells, so adding one cell to TargetPositions moves each
    /// booster's number up by one, and any index that names a booster must move with it.
    /// </summary>
    public List<BoosterType> BoosterTargets { get; set; } = [];

    /// Below 0 it is left to the tutorial system.
    public float HighlightIntensity { get; set; } = -1;
}

public sealed class TextBoxData
{
    public bool Enabled { get; set; }
    public string Text { get; set; } = "";
    public string Position { get; set; } = "Above";
    public Vector2 Offset { get; set; }
    public int TargetIndex { get; set; }
}

public sealed class ArrowData
{
    public bool Enabled { get; set; }
    public string Orientation { get; set; } = "Top";
    public int TargetIndex { get; set; }
    public Vector2 Offset { get; set; }
    public bool Animate { get; set; } = true;
    /// <summary>
    /// The pointer has defaults of its own, 15 and 0.6 against 20 and 0.5 here.
    /// </summary>
    public float AnimationDistance { get; set; } = 20;
    public float AnimationDuration { get; set; } = 0.5f;
}

public sealed class PointerData
{
    public bool Enabled { get; set; }
    public int TargetIndex { get; set; }
    public string Anchor { get; set; } = "Center";
    public Vector2 Offset { get; set; }
    public bool Animate { get; set; } = true;
    public float AnimationDistance { get; set; } = 15;
    public float AnimationDuration { get; set; } = 0.6f;
}

public sealed class CompletionData
{
    public string Type { get; set; } = "ClickAnywhere";
    public int ClickTargetIndex { get; set; }
    public float TimeoutSeconds { get; set; }
    public bool ShowTapToContinue { get; set; } = true;
}
