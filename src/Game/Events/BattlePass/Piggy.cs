/*
 * Draws a piggy bank from plain solids. The shape is static, so every piggy shares one, and
 * OnCreated only attaches a model of it.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Events;

/// Saves coins. It looks at the player.
public sealed class Piggy : Component
{
    /// <summary>
    /// A quarter turn about x, so that the snout's flat end looks along z, where the eyes are too.
    /// </summary>
    private static readonly Quaternion _ahead = Turn.Degrees(-90, 0, 0);

    private static readonly Shape _shape = new("Piggy bank", static mesh =>
    {
        mesh.Gloss(1).Ball(1, default, 0xff8cc6);
        // One pass for each side: the sign mirrors x and the ear's tilt. The left ear sits at
        // -0.54 turned by 30 degrees, the right at 0.54 turned by -30.
        foreach (int side in (int[])[-1, 1])
        {
            mesh.Capsule(0.22f, 0.2f, 0.22f, new(side * 0.5f, -1.02f, -0.42f), 0xf56fb4)
                .Capsule(0.22f, 0.2f, 0.22f, new(side * 0.52f, -1, 0.3f), 0xf56fb4)
                .Capsule(0.29f, 0.07f, 0.26f, new(side * 0.54f, 0.72f, -0.22f), 0xf56fb4, Turn.Degrees(0, 0, side * -30))
                .Ball(0.1f, new(side * 0.34f, 0.3f, -0.92f), 0x2a1538)
                .Ball(0.055f, new(side * 0.12f, -0.02f, -1.24f), 0xa8286c);
        }

        mesh.Cylinder(0.33f, 0.3f, 0.08f, new(0, -0.02f, -0.94f), 0xffb0da, _ahead)
            .Box(0.56f, 0.05f, 0.14f, 0.07f, 0.02f, new(0, 0.98f, -0.02f), 0x7a1c50);
    });

    protected override void OnCreated() => Attach(new Model(_shape, Colour.White) { CastsShadow = false });
}
