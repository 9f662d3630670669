/*
 * Draws four corner posts and a beam for each side of a hole. LaserShieldPortal sets IsShut for
 * the colour of the posts and calls ShowBeam for each listed side. _lit remembers which beams are
 * on, so that repeated calls with the same state change nothing.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Posts at the corners of a hole, red until it is open, with a beam along each side where people still stand.
internal sealed class LaserShieldPortalLook : Component
{
    private const float Corner = 0.9f;
    private const float BeamSeconds = 0.5f;

    private static readonly Shape _post = new("Laser post", static mesh => mesh
        .Gloss(0.6f)
        .Cylinder(0.17f, 0.5f, edge: 0.08f, colour: Materials.Indigo)
        .Ball(0.17f, at: new(0, 0.58f, 0)));

    private readonly Model _topLeft = Post(-Corner, Corner);
    private readonly Model _topRight = Post(Corner, Corner);
    private readonly Model _bottomLeft = Post(-Corner, -Corner);
    private readonly Model _bottomRight = Post(Corner, -Corner);
    private readonly Dictionary<LaserSide, Rope> _beams;
    private readonly HashSet<LaserSide> _lit = [];

    public LaserShieldPortalLook()
    {
        // Filled here because a field initialiser cannot use the posts, which are instance fields.
        // The beams run clockwise from post to post.
        _beams = new()
        {
            [LaserSide.Left] = Beam(_bottomLeft, _topLeft),
            [LaserSide.Right] = Beam(_topRight, _bottomRight),
            [LaserSide.Top] = Beam(_topLeft, _topRight),
            [LaserSide.Bottom] = Beam(_bottomRight, _bottomLeft),
        };
        Attach(_topLeft, _topRight, _bottomLeft, _bottomRight);
        Attach([.. _beams.Values]);
    }

    public bool IsShut
    {
        set => _topLeft.Colour = _topRight.Colour = _bottomLeft.Colour = _bottomRight.Colour = value ? Materials.Danger : Palette.Of(ColorType.Green);
    }

    public void ShowBeam(LaserSide side, bool isOn, bool atOnce)
    {
        // Add and Remove return false when the side is already in the wanted state.
        if (isOn ? !_lit.Add(side) : !_lit.Remove(side))
            return;

        var beam = _beams[side];
        // Switched on even for a beam going out, so that it can be seen drawing back; it goes off
        // only at the end.
        beam.Active = true;
        Tween.StopAll(beam);
        // Starts from the present reach, so a beam turned round halfway does not jump.
        var change = Tween.Value(beam.Reach, isOn ? 1 : 0, BeamSeconds, reach => beam.Reach = reach, Ease.InQuad, beam).Then(() => beam.Active = isOn);
        if (atOnce)
            change.Stop(complete: true);
    }

    private static Model Post(float x, float z) => new(_post, Materials.Danger) { LocalPosition = new Vector3(x, 0.03f, z) };

    private static Rope Beam(Model from, Model to) => new()
    {
        Kind = RopeKind.Beam,
        From = from,
        To = to,
        Offset = new Vector3(0, 0.5f, 0),
        Colour = Materials.Danger,
        Width = 0.2f,
        Reach = 0,
        Active = false,
    };
}
