namespace Scurry.Engine;

/// Names of the groups that taps and highlights tell objects apart by.
public static class Layers
{
    public const string Default = "Default";

    /// Drawn bright above everything that a Dimmer darkens.
    public const string Highlighted = "Highlighted";

    public const string Interface = "UI";
}

public sealed partial class SceneObject
{
    /// Belongs to this object alone; its children have their own.
    public string Layer { get; set; } = Layers.Default;
}
