/*
 * Gives the meteor's two colours and the one shape that all meteors share, a ball with craters set
 * into it by angle.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Events.MeteorHunt;

/// A round rock full of craters.
public static class Meteor
{
    public static readonly Colour Rock = 0xffa552;
    public static readonly Colour Gold = 0xffd24a;

    /// How far from the top, at what side, how wide.
    private static readonly (float Slope, float Side, float Size)[] _craters =
    [
        (0.35f, 0.5f, 0.17f), (0.85f, 2.4f, 0.13f), (0.9f, 4.1f, 0.16f), (0.8f, 5.5f, 0.1f),
        (1.25f, 0.3f, 0.12f), (1.3f, 1.4f, 0.1f), (1.35f, 3.2f, 0.11f), (1.3f, 4.9f, 0.09f),
    ];

    public static readonly Shape Shape = new("Meteor", static mesh =>
    {
        mesh.Gloss(0.3f).Ball(0.5f);
        foreach (var (slope, side, size) in _craters)
        {
            // Both angles are in radians: the point at the top is tilted by the slope, then
            // carried around the upright axis by the side. The largest slope, 1.35, is below a
            // quarter turn (1.57), so the craters' middles stay on the upper half.
            var turn = Quaternion.CreateFromYawPitchRoll(side, slope, 0);
            var at = Vector3.Transform(new(0, 0.47f, 0), turn);
            mesh.Cylinder(size * 0.9f, 0.03f, edge: 0.01f, at: at, colour: 0xc9682c, turn: turn).Hoop(size, 0.075f, at: at, turn: turn);
        }
    });
}
