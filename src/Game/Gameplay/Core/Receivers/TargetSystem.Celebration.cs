using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The last one to arrive in a level comes out again and jumps for joy.
public sealed partial class TargetSystem
{
    private Figure? _hero;

    private void Celebrate(Target last)
    {
        var place = last.Position with { Y = 0 };
        _hero = new Figure { Name = "Hero", Colour = Palette.Of(last.GetColor()), Pose = Pose.Jump };
        _hero.Object.Parent = Object;
        _hero.Position = place with { Y = ReceiverShapes.BoxHeight };
        _hero.LocalRotation = Turn.Degrees(0, 180, 0);

        var confetti = Burst.At(Object, place with { Y = 1 }, 0xff5a6e, 0xffd026, 0x3ed052, 0x3a70ff, 0xff60b8, Colour.White);
        confetti.Count = 50;
        confetti.Spread = 5;
        confetti.Lift = 9;
        confetti.Play();

        new Sequence(_hero)
            .Append(Tween.Height(_hero, 3.2f, 0.34f))
            .Join(Tween.Spin(_hero, new Vector3(0, 360, 0), 0.34f, Ease.Linear))
            .Join(Tween.Scale(_hero, 1.5f, 0.34f, Ease.OutBack))
            .Append(Tween.Height(_hero, ReceiverShapes.Ground, 0.3f, Ease.InQuad))
            .Then(Hop);
    }

    private void Hop() =>
        Tween.Height(_hero!, 0.4f, 0.22f).Loop(12, yoyo: true).Then(() => _hero!.Pose = Pose.Idle);
}
