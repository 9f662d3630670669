using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Tutorials;

public enum HighlightMethod
{
    /// The element is taken onto the tour's own layer, above the darkness.
    MoveToCanvas,

    /// The element stays where it is, but is drawn above everything else.
    SortingOrder,

    /// The board darkens around its things.
    Highlight3D,
}

public enum TextBoxPosition
{
    Above,
    Below,
    Left,
    Right,

    /// Right on the target.
    Custom,

    /// Counted from the middle of the screen.
    Absolute,
}

/// The side of the target on which the arrow stands.
public enum ArrowOrientation
{
    Top,
    Bottom,
    Left,
    Right,
}

public enum PointerAnchor
{
    Center,
    Pivot,
}

public enum CompletionType
{
    ClickAnywhere,
    ClickTarget,
    EngineEvent,
    CustomCondition,
    MethodCall,
}

public sealed class HighlightConfig
{
    public bool Enabled { get; set; } = true;

    /// Asked when the stage begins, so that a tour can be written before its things are there. Other records name
    /// the things by their number in this list. Offsets count upwards from there, in design pixels.
    public List<Func<SceneObject?>> TargetResolvers { get; } = [];

    public HighlightMethod Method { get; set; }

    public float OverlayAlpha { get; set; } = 0.97f;

    /// What is lit can still be tapped.
    public bool PreserveInteractivity { get; set; } = true;

    /// Waits until one of them is there.
    public bool WaitForTarget { get; set; }

    public float WaitTimeout { get; set; } = 5;

    public int WaitPollIntervalMs { get; set; } = 100;

    /// How dark the board gets. Below 0 it is as dark as for boosters.
    public float HighlightIntensity { get; set; } = -1;
}

public sealed class TextBoxConfig
{
    public bool Enabled { get; set; }

    public string Text { get; set; } = "";

    /// For texts that are known only when they are shown.
    public Func<string>? TextResolver { get; set; }

    public TextBoxPosition Position { get; set; }

    public Vector2 Offset { get; set; }

    public int TargetIndex { get; set; }

    /// Instead of the usual bubble.
    public PanelStyle? BackgroundImage { get; set; }

    public string GetText() => TextResolver != null ? TextResolver() : Text;
}

public sealed class ArrowConfig
{
    public bool Enabled { get; set; }

    public ArrowOrientation Orientation { get; set; } = ArrowOrientation.Left;

    public int TargetIndex { get; set; }

    public Vector2 Offset { get; set; }

    public bool Animate { get; set; } = true;

    public float AnimationDistance { get; set; } = 20;

    public float AnimationDuration { get; set; } = 0.5f;
}

public sealed class PointerConfig
{
    public bool Enabled { get; set; }

    public int TargetIndex { get; set; }

    public PointerAnchor Anchor { get; set; }

    public Vector2 Offset { get; set; }

    public bool Animate { get; set; } = true;

    public float AnimationDistance { get; set; } = 15;

    public float AnimationDuration { get; set; } = 0.6f;
}

public sealed class CompletionConfig
{
    public CompletionType Type { get; set; }

    /// Every lit thing counts as the target, whatever stands here.
    public int ClickTargetIndex { get; set; }

    /// Only this has to be tapped, instead of anything that is lit.
    public Func<SceneObject?>? ClickTargetResolver { get; set; }

    public Func<bool>? CustomCondition { get; set; }

    public AnySignal? EngineEvent { get; set; }

    /// The stage then ends by itself. 0: never.
    public float TimeoutSeconds { get; set; }

    public bool ShowTapToContinue { get; set; } = true;
}
