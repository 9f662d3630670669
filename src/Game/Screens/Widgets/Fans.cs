using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Friends around the hole who can't wait: now and then one of them hops, and all do when somebody dives in.
internal sealed class Fans : Component
{
    private const float HopSeconds = 0.42f;
    private const float HopHeight = 0.375f;

    /// Beside the middle of the hole.
    private static readonly (ColorType Colour, float X, float Y, float Facing)[] _places =
    [
        (ColorType.Pink, -250, 20, 150), (ColorType.LightBlue, -195, 120, 160), (ColorType.Purple, -85, 195, 175),
        (ColorType.Orange, 75, 200, 185), (ColorType.Green, 190, 125, 200), (ColorType.Red, 250, 20, 215),
    ];

    private readonly Figure[] _fans;
    private float _nextHop = 1.2f;

    public Fans(Stage stage, Vector2 hole) =>
        _fans = [.. _places.Select(place => stage.PutFigure(place.Colour, stage.At(hole.X + place.X, hole.Y + place.Y, IslandShapes.Top), 0.56f, facing: place.Facing))];

    /// They stand still while nobody is there to see them.
    public bool IsAsleep
    {
        get;
        set
        {
            field = value;
            foreach (var fan in _fans)
                fan.Liveliness = value ? 0 : 1;
        }
    }

    public void Cheer()
    {
        for (int i = 0; i < _fans.Length; i++)
            Hop(_fans[i], after: i * 0.03f);
    }

    protected override void OnFrame()
    {
        _nextHop -= Time.Delta;
        if (_nextHop > 0 || IsAsleep)
            return;

        var random = GameLoop.Current.Random;
        _nextHop = 0.9f + 1.4f * random.NextSingle();
        Hop(_fans[random.Next(_fans.Length)]);
    }

    private static void Hop(Figure fan, float after = 0)
    {
        if (fan.Pose == Pose.Jump)
            return;

        fan.Pose = Pose.Jump;
        Tween.Hop(fan, HopHeight, HopSeconds)
            .After(after)
            .Then(() => fan.Pose = Pose.Idle);
    }
}
