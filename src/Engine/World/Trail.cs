/*
 * Keeps a history of where the object has been and, after each frame, hands the places younger
 * than Seconds to the rope, oldest first.
 */
using System.Numerics;

namespace Scurry.Engine;

/// A fading ribbon behind something that flies.
public sealed class Trail : Rope
{
    private readonly List<(Vector3 Place, double Time)> _path = [];

    public Trail()
    {
        Kind = RopeKind.Beam;
        Width = 0.02f;
        EndWidth = 0.3f;
        Colour = Colour.White.WithAlpha(0);
        EndColour = Colour.White;
    }

    /// How long it takes to fade.
    public float Seconds { get; set; } = 0.35f;

    public bool IsEmitting { get; set; } = true;

    protected override void OnAfterFrame()
    {
        if (IsEmitting)
            _path.Add((Position, Time.Now));

        // Runs even when nothing is emitted, so a stopped trail still shrinks to nothing.
        _path.RemoveAll(point => point.Time < Time.Now - Seconds);
        Points = _path.ConvertAll(static point => point.Place);
    }
}
