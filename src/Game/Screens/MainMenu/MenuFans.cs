/*
 * Places figures around the menu's hole and makes them hop. The constructor sets them out from the
 * table of places; OnFrame then counts down to the next hop of one picked at random, while Cheer
 * sends them all up in a quick wave. Both go through Hop, where a figure's pose tells whether it
 * is already jumping.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Friends around the hole who can't wait: now and then one of them hops, and all do when somebody dives in.
internal sealed class MenuFans : Component
{
    private const float HopSeconds = 0.42f;

    private static readonly (ColorType Colour, float X, float Y, float Facing)[] _places =
    [
        (ColorType.Pink, 290, 1190, 150), (ColorType.LightBlue, 345, 1290, 160), (ColorType.Purple, 455, 1365, 175),
        (ColorType.Orange, 615, 1370, 185), (ColorType.Green, 730, 1295, 200), (ColorType.Red, 790, 1190, 215),
    ];

    private readonly Figure[] _fans;
    private float _nextHop = 1.2f;

    public MenuFans(Stage stage) =>
        _fans = [.. _places.Select(place => stage.PutFigure(place.Colour, stage.At(place.X, place.Y, IslandShapes.Top), 0.56f, facing: place.Facing))];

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
        // The countdown runs on during sleep, so a hop can come on the first frame after waking.
        if (_nextHop > 0 || IsAsleep)
            return;

        var random = GameLoop.Current.Random;
        _nextHop = 0.9f + 1.4f * random.NextSingle();
        Hop(_fans[random.Next(_fans.Length)]);
    }

    private static void Hop(Figure fan, float after = 0)
    {
        // A second hop begun in mid-air would take the raised height for the ground.
        if (fan.Pose == Pose.Jump)
            return;

        float ground = fan.LocalPosition.Y;
        fan.Pose = Pose.Jump;
        // The height is 0 at both ends and peaks halfway, at 1.5 * 0.5 * 0.5 = 0.375 above the
        // ground.
        Tween.Run(fan, HopSeconds, part => fan.LocalPosition = fan.LocalPosition with { Y = ground + 1.5f * part * (1 - part) }, Ease.Linear)
            .After(after)
            .Then(() => fan.Pose = Pose.Idle);
    }
}
