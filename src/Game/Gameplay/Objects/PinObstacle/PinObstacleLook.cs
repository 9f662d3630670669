using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// A steel pin whose head has the colour of those who must leave before it is pulled out.
internal sealed class PinObstacleLook : Component
{
    private const float ShaftHeight = 0.46f;

    private static readonly Shape _headShape = new("Pin head", static mesh => mesh
        .Gloss(1)
        .Capsule(0.72f, 0.72f, 0, at: new(0, 0.62f, 0))
        .Gloss(0.6f)
        .Cylinder(0.5f, 0.3f, edge: 0.1f, at: new(0, 0.5f, -0.55f), colour: Materials.Steel, turn: Turn.Degrees(-90, 0, 0)));

    private static readonly SizedShape<int> _shaft = new("Pin shaft", static (mesh, bodyLength) =>
    {
        var lying = Turn.Degrees(-90, 0, 0);
        mesh.Gloss(0.9f)
            .Cylinder(0.27f, bodyLength + 0.3f, edge: 0.2f, colour: Materials.Steel, turn: lying)
            .Cylinder(0.42f, 0.14f, edge: 0.06f, at: new(0, 0, -0.36f), colour: Materials.Gold, turn: lying);

        // What is longer than the box lies in a groove as wide as the way that it blocks.
        float rest = bodyLength - 2;
        if (rest > 0)
        {
            mesh.Cylinder(0.42f, 0.14f, edge: 0.06f, at: new(0, 0, -2.3f), colour: Materials.Gold, turn: lying)
                .Gloss(0.3f)
                .Box(1.86f, 0.16f, rest - 0.08f, corner: 0.2f, edge: 0.05f, at: new(0, -ShaftHeight, -2.4f - rest / 2), colour: Materials.Indigo);
        }
    });

    private readonly Model _head = new(_headShape, Materials.Steel) { LocalPosition = new Vector3(0, 0, 2) };

    /// Its middle is that of the box.
    public PinObstacleLook(int bodyLength, FacingDirection facing)
    {
        Attach(new Model(_shaft.Of(bodyLength), Colour.White) { LocalPosition = new Vector3(0, ShaftHeight, 1.4f) }, _head);
        LocalRotation = Turn.Degrees(0, facing switch
        {
            FacingDirection.Up => 180,
            FacingDirection.Left => 90,
            FacingDirection.Right => -90,
            _ => 0,
        }, 0);
    }

    public Colour Colour { set => _head.Colour = value; }

    /// Out of the box, and gone with a pop.
    public void PullOut() => new Sequence(Object)
        .Append(Tween.MoveLocal(Object, Vector3.Transform(new Vector3(0, 0.2f, 1.6f), LocalRotation), 0.3f, Ease.InQuad))
        .Call(Pop)
        .Append(Tween.Scale(Object, 0, 0.2f, Ease.InBack))
        .Then(() => Active = false);

    private void Pop()
    {
        Burst.At(Object.Parent!, _head.Position, _head.Colour, Materials.Steel, Materials.Gold);
        Feedback.Sound(SoundType.Vanish);
    }
}
