/*
 * Builds the meshes for boxes, lids, trays and the small UFO from one set of measurements. Seats,
 * the slot row and the number plate take their places from the tray's constants, so a change here
 * moves them too. Heights are measured from a common zero, with Ground below it.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What targets, slots and the UFOs above them are made of.
internal static class ReceiverShapes
{
    /// They stand beside the board, on lower ground.
    public const float Ground = -0.45f;

    public const float BoxWidth = 2.1f;
    public const float BoxDepth = 1.06f;
    public const float BoxHeight = 0.5f;
    public const float TrayWidth = 3;
    public const float TrayDepth = 1.9f;
    /// <summary>
    /// Works out at -0.09, with the floor at -0.33.
    /// </summary>
    public const float TrayRim = Ground + 0.36f;
    public const float TrayFloor = Ground + 0.12f;

    /// Where the cups of a box are, from left to right.
    public static readonly SeatRows Cups = new(Columns: 3, XSpacing: 0.62f, ZSpacing: 0);

    public static readonly Shape Box = new("Target box", static mesh =>
    {
        // The height adds the depth below zero, 0.5 + 0.45 = 0.95, so that a box standing on
        // Ground still ends at BoxHeight.
        mesh.Gloss(0.6f).Box(BoxWidth, BoxHeight - Ground, BoxDepth, corner: 0.28f, edge: 0.12f, at: new(0, Ground, 0));
        for (int i = 0; i < Cups.Columns; i++)
        {
            // Place gives x of -0.62, 0 and 0.62 at height 0, so the height is replaced to put the
            // cups on the lid side.
            var place = Cups.Place(i, Cups.Columns) with { Y = BoxHeight };
            mesh.Loft([Ring.Round(0.2f, 0, 0.2f), Ring.Round(0.2f, 0.012f, 0.2f), Ring.Round(0.02f, 0.013f, 0.35f)], at: place)
                .Hoop(0.21f, 0.05f, at: place);
        }
    });

    /// Snaps onto a box when it is full.
    public static readonly Shape Lid = new("Target lid", static mesh => mesh
        .Gloss(0.8f)
        .Box(BoxWidth + 0.06f, 0.16f, BoxDepth + 0.06f, corner: 0.3f, edge: 0.08f)
        .Box(BoxWidth - 0.5f, 0.05f, BoxDepth - 0.55f, corner: 0.2f, edge: 0.04f, at: new(0, 0.16f, 0)));

    public static readonly Shape Tray = new("Slot tray", static mesh =>
    {
        // Half sizes, since rings reach out from the middle. They climb the outside, cross the rim
        // and go down the inside to just below the floor, where the mat covers the end.
        const float Width = TrayWidth / 2, Depth = TrayDepth / 2, Wall = 0.17f, Height = TrayRim;
        mesh.Gloss(0.4f).Loft(
        [
            new Ring(Width, Depth, 0.45f, Ground, 0.8f),
            new Ring(Width, Depth, 0.45f, Height - 0.07f),
            new Ring(Width - 0.02f, Depth - 0.02f, 0.43f, Height - 0.02f),
            new Ring(Width - 0.07f, Depth - 0.07f, 0.38f, Height),
            new Ring(Width - Wall + 0.05f, Depth - Wall + 0.05f, 0.33f, Height),
            new Ring(Width - Wall, Depth - Wall, 0.28f, Height - 0.05f),
            new Ring(Width - Wall, Depth - Wall, 0.28f, TrayFloor - 0.08f, 0.7f),
        ]);
    });

    /// <summary>
    /// Takes 0.36 off the tray where the two walls take 0.34, which leaves a gap of 0.01 on each
    /// side.
    /// </summary>
    public static readonly Shape TrayMat = new("Slot mat", static mesh => mesh
        .Box(TrayWidth - 0.36f, 0.03f, TrayDepth - 0.36f, corner: 0.27f, edge: 0.01f, at: new(0, TrayFloor, 0)));

    public static readonly Shape Ufo = new("Small ufo", static mesh => mesh
        .Gloss(0.9f)
        .Loft(
        [
            Ring.Round(0.11f, -0.08f, 0.7f), Ring.Round(0.29f, -0.05f, 0.85f), Ring.Round(0.4f, 0),
            Ring.Round(0.38f, 0.04f), Ring.Round(0.25f, 0.1f), Ring.Round(0.18f, 0.12f),
        ])
        .Ball(0.18f, at: new(0, 0.11f, 0), colour: 0xbdf3ff));
}
