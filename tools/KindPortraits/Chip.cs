/*
 * Describes the mesh in one static shape that the chips share, and attaches a model of it, tilted
 * by 48 degrees, when the component is created.
 */
using System.Numerics;

namespace Scurry.KindPortraits;

/// What is collected at a carnival. It looks at the player.
internal sealed class Chip : Component
{
    private const int Marks = 6;

    private static readonly Colour _white = 0xfff6ea;

    private static readonly Shape _shape = new("Chip", static mesh =>
    {
        mesh.Gloss(0.7f).Cylinder(1, 0.34f, edge: 0.1f, colour: 0xff3f6e);
        for (int i = 0; i < Marks; i++)
        {
            float angle = i * MathF.Tau / Marks;
            // Six marks stand 60 degrees apart: the first at (0, 0, 0.86), the second at about
            // (0.74, 0, 0.43). The same angle turns the box below, so that each mark faces
            // outward.
            var at = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * 0.86f;
            mesh.Box(0.34f, 0.37f, 0.32f, corner: 0.06f, edge: 0.05f, at: at with { Y = -0.01f }, colour: _white, turn: Quaternion.CreateFromYawPitchRoll(angle, 0, 0));
        }

        mesh.Cylinder(0.66f, 0.04f, edge: 0.02f, at: new(0, 0.33f, 0), colour: _white)
            .Cylinder(0.54f, 0.05f, edge: 0.02f, at: new(0, 0.35f, 0), colour: 0xff3f6e)
            .Cylinder(0.26f, 0.12f, edge: 0.06f, at: new(0, 0.37f, 0), colour: 0xffd24a);
    });

    protected override void OnCreated() => Attach(new Model(_shape, Colour.White) { CastsShadow = false, LocalRotation = Turn.Degrees(-48, 0, 0) });
}
