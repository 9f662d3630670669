/*
 * Puts together an ordinary person of one colour, with its figure, collider and explosion part,
 * and answers whether it blocks the way or can be called.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Comes when its colour is called and the way is free.
public class SimpleStickman : Stickman
{
    public SimpleStickman(ColorType color)
    {
        ColorProperty = new SingleColor(color);
        Figure = Object.Add(new Figure { Colour = Palette.Of(color) });
        Object.Add(new BoxCollider { Centre = new Vector3(0, 0.5f, 0), Size = new Vector3(0.6f, 1, 0.6f) });
        Object.Add(new StickmanExplodable());
        LocalRotation = Turn.Degrees(0, 180, 0);
    }

    public override IColorProperty ColorProperty { get; }

    /// <summary>
    /// Somebody without a group blocks as well: the pattern fails on null, and only a waiting group
    /// lets others through.
    /// </summary>
    public override bool IsBlocking() => Group is not { IsWaitingForSelection: true };

    public override bool IsAvailable() => State == StickmanState.Idle;
}
