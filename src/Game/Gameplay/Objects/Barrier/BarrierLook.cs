/*
 * Draws a seat that stays in place and a block that slides between floor level and Sunk. IsOpen
 * puts the block at its first height without any motion, and MoveTo tweens it from then on. Leave
 * flattens the seat and then hides it.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A striped block. While it is sunk into the floor, its seat shows where it will rise again.
internal sealed class BarrierLook : Component
{
    private const float Height = 0.8f;

    /// Below the tiles.
    private const float Sunk = -1.2f;

    private static readonly Shape _seatShape = new("Barrier seat", static mesh => mesh
        .Gloss(0.3f).Frame(1.98f, 1.98f, corner: 0.2f, wall: 0.14f, height: 0.08f, colour: Materials.Indigo));

    private static readonly Shape _blockShape = new("Barrier block", static mesh =>
    {
        mesh.Gloss(0.6f).Box(1.72f, Height, 1.72f, corner: 0.2f, edge: 0.08f, colour: Materials.Indigo);
        for (int i = -1; i <= 1; i++)
        {
            // The middle stripe is 1.36 long, the outer two 1.36 - 0.6 = 0.76: turned by 45
            // degrees at 0.5 from the middle, a full one would jut out over the block's edge at
            // 0.86.
            mesh.Box(
                0.26f, 0.03f, 1.36f - 0.6f * Math.Abs(i), corner: 0.06f, edge: 0.02f,
                at: new(0.5f * i, Height - 0.005f, 0), colour: Materials.Gold, turn: Turn.Degrees(0, 45, 0));
        }
    });

    private readonly Model _seat = new(_seatShape, Colour.White);
    private readonly Model _block = new(_blockShape, Colour.White);

    public BarrierLook() => Attach(_seat, _block);

    public required bool IsOpen
    {
        init => _block.LocalPosition = new(0, value ? Sunk : 0, 0);
    }

    public void MoveTo(bool open)
    {
        // The last move may still be running, and two tweens would pull at the same height.
        Tween.StopAll(_block);
        Tween.Height(_block, open ? Sunk : 0, 0.3f, open ? Ease.InBack : Ease.OutBack);
    }

    /// It will not rise again.
    public void Leave() => Tween.Scale(_seat, new Vector3(1, 0, 1), 0.3f, Ease.InQuad).Then(() => _seat.Active = false);
}
