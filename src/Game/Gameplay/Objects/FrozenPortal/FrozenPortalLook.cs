/*
 * Draws the ice on a frozen hole as three frosted lumps and a number. FrozenPortal makes it with
 * the starting count, attaches it only if there is ice, and calls Show after each step down. The
 * measures fit a hole two cells wide, and FrozenPortal scales the whole look for other sizes.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The hole is plugged with three lumps of ice, which burst one by one. The number tells how many people are still to
/// jump elsewhere.
internal sealed class FrozenPortalLook : Component
{
    /// <summary>
    /// The shapes are static and shared by all frozen holes, while the lumps made from them belong
    /// to one hole.
    /// </summary>
    private static readonly Shape _left = new("Hole ice, left", static mesh => mesh
        .Gloss(1).Box(0.74f, 0.62f, 0.86f, corner: 0.3f, edge: 0.2f, turn: Turn.Degrees(0, 30, 0)));

    private static readonly Shape _right = new("Hole ice, right", static mesh => mesh
        .Gloss(1).Box(0.8f, 0.46f, 0.8f, corner: 0.3f, edge: 0.2f, turn: Turn.Degrees(0, -20, 0)));

    private static readonly Shape _front = new("Hole ice, front", static mesh => mesh
        .Gloss(1).Box(1.3f, 0.36f, 0.74f, corner: 0.34f, edge: 0.18f));

    private readonly int _total;
    private readonly SceneObject[] _pieces =
    [
        Piece(_left, new Vector3(-0.36f, 0, 0.3f), IceParts.Snow(new Vector3(-0.08f, 0.58f, 0.12f), 0.52f)),
        Piece(_right, new Vector3(0.38f, 0, 0.28f), IceParts.Glint(new Vector3(0.05f, 0.47f, 0.02f))),
        Piece(_front, new Vector3(0, 0, -0.32f), IceParts.Snow(new Vector3(0.48f, 0.3f, -0.06f), 0.42f)),
    ];

    private readonly WorldText _number = IceParts.Number(new Vector3(0, 0.55f, -0.2f));

    public FrozenPortalLook(int total)
    {
        _total = total;
        _number.Text = total.ToString();
        Attach(_pieces);
        Attach(_number);
    }

    public void Show(int count)
    {
        // At zero the number is switched off, though its text is still set.
        _number.Active = count > 0;
        _number.Text = count.ToString();
        IceParts.Beat(_number);
        IceParts.Melt(_pieces, count, _total);
    }

    /// <summary>
    /// The frost hangs on the lump, so it moves along with it.
    /// </summary>
    private static SceneObject Piece(Shape ice, Vector3 at, Model frost)
    {
        var piece = IceParts.Block(ice);
        piece.Attach(frost);
        piece.LocalPosition = at;
        return piece;
    }
}
