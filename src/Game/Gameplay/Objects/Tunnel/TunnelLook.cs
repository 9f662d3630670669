/*
 * Draws a tunnel's hood, turned to the side where groups come out, and the number plate above it.
 * Tunnel sets Groups whenever it has tried to let a group out, and calls LetOut when one really
 * went.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A hood over the back half of the tunnel, with a number that counts the groups inside.
internal sealed class TunnelLook : Component
{
    /// <summary>
    /// Modelled with the mouth towards -z, which is the way for Down. The dark panel reaches to z
    /// -0.06, a little ahead of the hood's face at -0.02, or it would be hidden inside.
    /// </summary>
    private static readonly Shape _hood = new("Tunnel", static mesh =>
    {
        mesh.Gloss(0.2f).Box(1.96f, 0.05f, 1.96f, corner: 0.2f, edge: 0.02f, colour: Materials.Night)
            .Gloss(0.7f).Box(1.98f, 1.76f, 1.0f, corner: 0.24f, edge: 0.2f, at: new(0, 0, 0.48f), colour: Materials.Indigo)
            .Gloss(0).Box(1.5f, 1.45f, 0.1f, corner: 0.04f, edge: 0.3f, at: new(0, 0, -0.01f), colour: 0x1a1240);
        foreach (int side in (int[])[-1, 1])
        {
            mesh.Gloss(0.7f).Box(0.2f, 0.34f, 1.1f, corner: 0.1f, edge: 0.1f, at: new(0.89f * side, 0, -0.43f), colour: Materials.Indigo)
                .Capsule(0.08f, 0.08f, 0.36f, at: new(0, 0.08f, -0.9f), colour: Materials.Gold, turn: Turn.Degrees(90, 45 * side, 0));
        }
    });

    private readonly NumberPlate _groups = NumberPlate.ForPeople(Materials.Indigo);
    private readonly Model _tunnel;

    public TunnelLook(FacingDirection facing)
    {
        var turn = Turn.Degrees(0, facing switch
        {
            FacingDirection.Up => 180,
            FacingDirection.Left => -90,
            FacingDirection.Right => 90,
            _ => 0,
        }, 0);
        _tunnel = Attach(new Model(_hood, Colour.White) { LocalRotation = turn });
        Attach(_groups);
        // The plate is not attached to the model, so it neither turns nor swells with it, and only
        // its place is turned. For Up, z 0.45 becomes -0.45, which keeps it over the hood.
        _groups.LocalPosition = Vector3.Transform(new Vector3(0, 1.78f, 0.45f), turn);
    }

    public int Groups
    {
        set => _groups.Number = value;
    }

    /// It swells a little with those who push out.
    public void LetOut()
    {
        // Ends a punch that is still running, so that the next one starts from the resting scale
        // and not from mid-swing.
        Tween.StopAll(_tunnel, complete: true);
        Tween.PunchScale(_tunnel, new Vector3(0.08f, -0.1f, 0.08f), 0.35f, swings: 3);
    }
}
