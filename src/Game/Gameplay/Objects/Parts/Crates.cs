/*
 * Builds wooden crates to fit a given number of cells. Of passes the size to the sized shape,
 * whose builder takes a little off each side and calls Build. Build lays a core, planks across the
 * top, a frame above and below, and a gold stud at each corner.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Boxes that stand in the way for good. Others are made of the same wood.
internal static class Crates
{
    public const float Height = 0.9f;

    /// <summary>
    /// Taking 0.08 off the width and depth leaves a narrow gap between crates on neighbouring
    /// cells.
    /// </summary>
    private static readonly SizedShape<Vector2Int> _shapes = new("Crate", static (mesh, size) => Build(mesh, size.X - 0.08f, size.Y - 0.08f));

    /// So many cells large.
    public static Shape Of(Vector2Int size) => _shapes.Of(size);

    private static void Build(Mesh mesh, float width, float depth)
    {
        const float Beam = 0.24f;
        mesh.Gloss(0.25f).Box(width - 0.06f, Height - 0.08f, depth - 0.06f, corner: 0.12f, edge: 0.04f, colour: 0xb56a34);
        // The number of planks follows the width, and the step then shares out the space exactly.
        // Two cells give a width of 1.92, so 4 planks with a step of 0.43, each 0.39 wide with a
        // gap of 0.04.
        int planks = (int)MathF.Round(width / 0.48f);
        float step = (width - 0.2f) / planks;
        for (int i = 0; i < planks; i++)
        {
            // Plank middles are spread evenly about zero; for two cells the first lies at -0.645.
            var place = new Vector3((i + 0.5f) * step - (width - 0.2f) / 2, Height - 0.09f, 0);
            mesh.Box(step - 0.04f, 0.06f, depth - 0.2f, corner: 0.05f, edge: 0.04f, at: place, colour: Materials.Wood);
        }

        mesh.Frame(width, depth, corner: 0.16f, wall: Beam, height: 0.14f, at: new(0, Height - 0.1f, 0), colour: Materials.PaleWood)
            .Frame(width, depth, corner: 0.16f, wall: 0.1f, height: 0.2f, colour: Materials.PaleWood);
        foreach (int x in (int[])[-1, 1])
        {
            // Half of the width less one beam is the middle of the beam, so each stud sits centred
            // where two beams meet.
            foreach (int z in (int[])[-1, 1])
                mesh.Gloss(0.7f).Cylinder(0.07f, 0.05f, at: new(x * (width - Beam) / 2, Height + 0.02f, z * (depth - Beam) / 2), colour: Materials.Gold);
        }
    }
}
