/*
 * Sets the scene of the event. Build makes the sky with its stars, and PutHunters and PutParty
 * each add figures to a stage they are given, which also turns their layout points into places
 * through At.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// The night in which the hunt takes place.
public static class MeteorSky
{
    private static readonly Shape _star = new("Far star", static mesh => mesh.Ball(0.02f));

    public static Stage Build()
    {
        var sky = new Stage(pixelsPerUnit: 222, far: 0x2b1a86, near: 0x7a3fd6);
        // The fixed seed gives the same sky each time. Every star draws its x, y and size in this
        // order, so an extra draw or another order moves the stars that follow.
        var random = new Random(5);
        for (int i = 0; i < 110; i++)
        {
            sky.Put(new Model(_star, Colour.White) { Surface = Surface.Glow, CastsShadow = false, Alpha = 0.9f },
                sky.At(random.Next(-1100, 2200), random.Next(1920), -4), 0.4f + random.NextSingle());
        }

        return sky;
    }

    /// Two who float beside the board.
    public static Figure[] PutHunters(Stage sky) =>
    [
        Float(sky.PutFigure(ColorType.LightBlue, sky.At(82, 1330, 1), 0.5f, Pose.Fall, 150, leans: true), 2.6f),
        Float(sky.PutFigure(ColorType.Pink, sky.At(1000, 800, 1), 0.5f, Pose.Fall, 215, leans: true), 3.1f),
    ];

    /// Everything is found: they dance on the last meteor.
    public static void PutParty(Stage sky)
    {
        sky.PutGlow(540, 980, new Colour(0.85f, 0.75f, 1, 0.3f));
        sky.Put(Meteor.Shape, Meteor.Rock, sky.At(540, 1330), 4).LocalRotation = Turn.Degrees(0, 40, 0);
        foreach (var (colour, x, y, scale) in ((ColorType, float, float, float)[])
            [(ColorType.LightBlue, 290, 1130, 1.15f), (ColorType.Yellow, 540, 1070, 1.5f), (ColorType.Pink, 790, 1130, 1.15f)])
            sky.PutFigure(colour, sky.At(x, y, 4), scale, Pose.Jump, leans: true);
    }

    private static Figure Float(Figure hunter, float seconds)
    {
        // The target is reckoned from where the hunter stands, so it has to be placed before.
        // Durations of 2.6 and 3.1 seconds keep the two out of step.
        Tween.MoveLocal(hunter, hunter.LocalPosition + new Vector3(0, 0, 0.16f), seconds, Ease.InOutSine).Forever(yoyo: true);
        return hunter;
    }
}
