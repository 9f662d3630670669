/*
 * Draws the shutter as a fixed roll and a sheet of slats that is scaled in depth. The constructor
 * sets the starting scale at once, and MoveTo runs to the other one.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Slats roll over the cups and back with every move.
internal sealed class ShutterTargetLook : Component
{
    private const int Slats = 4;
    private const float Depth = 0.98f;

    private static readonly Shape _roll = new("Shutter roll", static mesh => mesh
        .Gloss(0.7f)
        .Cylinder(0.17f, 2.14f, edge: 0.06f, at: new(1.07f, 0, 0), colour: Materials.Indigo, turn: Turn.Degrees(0, 0, 90)));

    /// <summary>
    /// The slats run from z 0 towards -Depth, so scaling pulls them up to the roll's side instead
    /// of to their middle. Each gets 0.98 / 4 = 0.245 of depth, less a gap of 0.01.
    /// </summary>
    private static readonly Shape _slats = new("Shutter slats", static mesh =>
    {
        mesh.Gloss(0.6f);
        for (int i = 0; i < Slats; i++)
            mesh.Box(1.96f, 0.12f, Depth / Slats - 0.01f, corner: 0.05f, edge: 0.06f, at: new(0, 0, -(i + 0.5f) * Depth / Slats));
    });

    private readonly Model _shutter = new(_slats, Materials.Steel);

    public ShutterTargetLook(bool isOpen)
    {
        var roll = new Model(_roll, Colour.White);
        Attach(roll, _shutter);
        roll.LocalPosition = new Vector3(0, 0.62f, 0.42f);
        _shutter.LocalPosition = new Vector3(0, 0.5f, 0.46f);
        _shutter.LocalScale = ScaleWhen(isOpen);
    }

    public void MoveTo(bool open)
    {
        // A move may come before the last 0.25 seconds are over; two tweens would then pull at the
        // same scale.
        Tween.StopAll(_shutter);
        Tween.Scale(_shutter, ScaleWhen(open), 0.25f, open ? Ease.OutBack : Ease.OutBounce);
    }

    private static Vector3 ScaleWhen(bool open) => new(1, 1, open ? 0.1f : 1);
}
