using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

/// The toys that the gallery's boards are built of.
internal static class BoardShapes
{
    public static readonly Shape Tile = new("Gallery tile", static mesh => mesh
        .Gloss(0.12f).Box(0.95f, 0.16f, 0.95f, corner: 0.19f, edge: 0.06f, at: new Vector3(0, -0.16f, 0)));

    public static readonly Shape Hole = new("Gallery hole", static mesh => mesh
        .Gloss(0.12f).Box(1.95f, 0.11f, 1.95f, corner: 0.2f, edge: 0.06f, at: new Vector3(0, -0.11f, 0), colour: 0xf3f1ff)
        .Hole(0.74f, at: new Vector3(0, 0.02f, 0)));

    /// Apart from the hole, so that only the rim takes patterns.
    public static readonly Shape Rim = new("Gallery rim", static mesh => mesh.Loft(
        [
            .. Enumerable.Range(0, 13).Select(static i =>
            {
                float angle = i / 12f * MathF.PI;
                return Ring.Round(0.80f + 0.125f * MathF.Cos(angle), 0.02f + 0.15f * MathF.Sin(angle));
            }),
        ],
        open: true,
        smoothness: 14));

    public static readonly Shape Tray = new("Gallery tray", static mesh => mesh
        .Gloss(0).Loft([new Ring(5.2f, 6.2f, 0.36f, -0.13f, 0.9f), new Ring(5.19f, 6.19f, 0.36f, -0.13f, 0.9f)], colour: 0x9d97ea)
        .Gloss(0.55f).Loft(
            [
                new Ring(5.62f, 6.62f, 0.62f, -0.75f, 0.55f), new Ring(5.62f, 6.62f, 0.62f, -0.2f), new Ring(5.62f, 6.62f, 0.62f, 0.08f),
                new Ring(5.60f, 6.60f, 0.61f, 0.16f), new Ring(5.54f, 6.54f, 0.57f, 0.22f), new Ring(5.46f, 6.46f, 0.52f, 0.245f),
                new Ring(5.32f, 6.32f, 0.43f, 0.245f), new Ring(5.24f, 6.24f, 0.39f, 0.22f), new Ring(5.18f, 6.18f, 0.36f, 0.15f),
                new Ring(5.14f, 6.14f, 0.34f, -0.10f, 0.7f),
            ],
            colour: 0x7d70f6,
            open: true,
            smoothness: 10));

    public static readonly Shape Bench = new("Gallery bench", static mesh => mesh
        .Gloss(0.4f).Loft(
            [
                new Ring(0.70f, 0.56f, 0.27f, 0, 0.7f), new Ring(0.70f, 0.56f, 0.27f, 0.33f), new Ring(0.68f, 0.54f, 0.26f, 0.40f),
                new Ring(0.64f, 0.50f, 0.24f, 0.43f), new Ring(0.60f, 0.46f, 0.22f, 0.43f), new Ring(0.57f, 0.43f, 0.20f, 0.40f),
                new Ring(0.55f, 0.41f, 0.19f, 0.29f, 0.8f),
            ],
            open: true)
        .Gloss(0).Loft([new Ring(0.56f, 0.42f, 0.19f, 0.28f), new Ring(0.55f, 0.41f, 0.19f, 0.28f)], colour: 0xa79cf4));

    /// Three seats in a row.
    public static readonly Shape Bus = new("Gallery bus", static mesh =>
    {
        mesh.Gloss(0.7f).Box(2.5f, 0.74f, 1.26f, corner: 0.34f, edge: 0.13f);
        foreach (int seat in (int[])[-1, 0, 1])
        {
            mesh.Gloss(0.6f).Loft(
                [
                    Ring.Round(0.33f, 0, 0.9f), Ring.Round(0.325f, 0.05f), Ring.Round(0.295f, 0.08f), Ring.Round(0.27f, 0.07f, 0.7f),
                    Ring.Round(0.25f, 0.01f, 0.34f),
                ],
                new Vector3(seat * 0.74f, 0.735f, 0));
        }
    });

    public static readonly Shape Lid = new("Gallery lid", static mesh => mesh
        .Gloss(0.8f).Cylinder(0.84f, 0.14f, edge: 0.07f)
        .Cylinder(0.2f, 0.12f, edge: 0.06f, at: new Vector3(0, 0.13f, 0), colour: 0xffffff));

    public static readonly Shape Crate = new("Gallery crate", static mesh => mesh
        .Gloss(0.3f).Box(0.92f, 0.62f, 0.92f, corner: 0.12f, edge: 0.06f, colour: 0xd98a4a)
        .Box(1.0f, 0.12f, 0.2f, corner: 0.04f, edge: 0.04f, at: new Vector3(0, 0.58f, 0), colour: 0xf6c487)
        .Box(0.2f, 0.12f, 1.0f, corner: 0.04f, edge: 0.04f, at: new Vector3(0, 0.58f, 0), colour: 0xf6c487));

    public static readonly Shape IceBlock = new("Gallery ice", static mesh => mesh.Box(1.96f, 0.6f, 1.96f, corner: 0.4f, edge: 0.25f));

    public static readonly Shape IceCube = new("Gallery ice cube", static mesh => mesh.Box(0.86f, 1.25f, 0.7f, corner: 0.28f, edge: 0.24f));

    public static readonly Shape Post = new("Gallery post", static mesh => mesh
        .Gloss(0.6f).Cylinder(0.16f, 0.5f, edge: 0.1f).Ball(0.15f, at: new Vector3(0, 0.55f, 0), colour: 0xffffff));
}
