/*
 * Describes five extra meshes, each a name with a static recipe that captures nothing, for
 * BoardMoves to put down as models. Parts that name a colour carry their own, while the ice shapes
 * leave it to the colour given with the model.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

/// What the gallery's boards have beyond those of the game.
internal static class BoardShapes
{
    public static readonly Shape Lid = new("Gallery lid", static mesh => mesh
        .Gloss(0.8f).Cylinder(0.84f, 0.14f, edge: 0.07f)
        .Cylinder(0.2f, 0.12f, edge: 0.06f, at: new Vector3(0, 0.13f, 0), colour: 0xffffff));

    /// <summary>
    /// The two crossed bars start at 0.58, slightly below the body's 0.62, so that they sink in and
    /// leave no gap.
    /// </summary>
    public static readonly Shape Crate = new("Gallery crate", static mesh => mesh
        .Gloss(0.3f).Box(0.92f, 0.62f, 0.92f, corner: 0.12f, edge: 0.06f, colour: 0xd98a4a)
        .Box(1.0f, 0.12f, 0.2f, corner: 0.04f, edge: 0.04f, at: new Vector3(0, 0.58f, 0), colour: 0xf6c487)
        .Box(0.2f, 0.12f, 1.0f, corner: 0.04f, edge: 0.04f, at: new Vector3(0, 0.58f, 0), colour: 0xf6c487));

    /// <summary>
    /// A hole spans two cells of size 1, so 1.96 just stays inside its edges.
    /// </summary>
    public static readonly Shape IceBlock = new("Gallery ice", static mesh => mesh.Box(1.96f, 0.6f, 1.96f, corner: 0.4f, edge: 0.25f));

    public static readonly Shape IceCube = new("Gallery ice cube", static mesh => mesh.Box(0.86f, 1.25f, 0.7f, corner: 0.28f, edge: 0.24f));

    public static readonly Shape Post = new("Gallery post", static mesh => mesh
        .Gloss(0.6f).Cylinder(0.16f, 0.5f, edge: 0.1f).Ball(0.15f, at: new Vector3(0, 0.55f, 0), colour: 0xffffff));
}
