using System.Numerics;

namespace Scurry.Engine;

public enum RopeKind
{
    /// Twisted cord with a shadow.
    Cord,

    /// Light: laser beams, lines that point somewhere.
    Beam,

    /// Light in the background, behind all people.
    Ray,
}

/// A line between two places whose width and colour may change along the way.
public class Rope : Visual, IHasColour, IHasAlpha
{
    /// In the world. Empty while From and To say where it runs.
    public IReadOnlyList<Vector3> Points { get; set; } = [];

    /// The objects it is tied to.
    public SceneObject? From { get; set; }

    public SceneObject? To { get; set; }

    /// Added to the places of From and To, such as the height of a belt.
    public Vector3 Offset { get; set; }

    /// How far the middle hangs down.
    public float Sag { get; set; }

    public RopeKind Kind { get; set; }

    public float Width { get; set; } = 0.12f;

    /// At its far end; as wide as at the near one when not given.
    public float? EndWidth { get; set; }

    public Colour Colour { get; set; } = Colour.White;

    public Colour? EndColour { get; set; }

    public float Alpha { get; set; } = 1;

    /// How much of it is drawn from its start: beams grow and shrink with this.
    public float Reach { get; set; } = 1;

    protected override void OnEnabled() => Shown<Rope>.All.Add(this);

    protected override void OnDisabled() => Shown<Rope>.All.Remove(this);
}
