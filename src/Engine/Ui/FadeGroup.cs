namespace Scurry.Engine;

/// Added to an element, it fades that element with everything on it, and can switch off its taps.
public sealed class FadeGroup : Component, IHasAlpha
{
    public float Alpha { get; set; } = 1;

    /// Off: buttons stay where they are, but nothing on it can be pressed.
    public bool Interactable { get; set; } = true;

    /// Off: taps go through it to what is behind.
    public bool TakesTaps { get; set; } = true;

    /// Stands apart from the groups above it.
    public bool IgnoresParents { get; set; }
}
