/*
 * Shows the dynamite of a group and how close it is to going off. The group attaches it, calls
 * Show whenever the counter changes, and ends it with Explode or Leave. The trembling moves _load
 * inside this component, while being dropped and lifted moves the component itself, so the two
 * tweens do not disturb each other and the dial stays readable.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The four carry a bundle of dynamite on their heads. The dial counts the moves they have left. Near the end they tremble.
internal sealed class DynamiteGroupLook : Component
{
    private const float CarryHeight = 1.45f;
    private const float DropHeight = 0.25f;

    /// <summary>
    /// The spark and the burst both sit here, so a change to the fuse in _bundle needs a change
    /// here too.
    /// </summary>
    private static readonly Vector3 _fuseEnd = new(-1.08f, 0.62f, 0);

    private static readonly Shape _bundle = new("Dynamite", static mesh =>
    {
        mesh.Gloss(0.5f);
        // Two sticks lie side by side and the third rests on them. A cylinder grows from its base,
        // so once laid down it is shifted by half its length: 0.85 for 1.7. The core is 0.08
        // longer and shows 0.04 at either end.
        foreach (var place in (Vector3[])[new(0, 0, -0.2f), new(0, 0, 0.2f), new(0, 0.3f, 0)])
        {
            mesh.Cylinder(0.23f, 1.7f, edge: 0.05f, at: place + new Vector3(0.85f, 0, 0), colour: Materials.Danger, turn: Turn.Degrees(0, 0, 90))
                .Cylinder(0.12f, 1.78f, edge: 0.03f, at: place + new Vector3(0.89f, 0, 0), colour: Materials.Cord, turn: Turn.Degrees(0, 0, 90));
        }

        foreach (int side in (int[])[-1, 1])
        {
            mesh.Box(0.14f, 0.26f, 0.96f, corner: 0.06f, edge: 0.06f, at: new(0.62f * side, 0, 0), colour: Materials.Night)
                .Box(0.14f, 0.3f, 0.52f, corner: 0.06f, edge: 0.1f, at: new(0.62f * side, 0.26f, 0), colour: Materials.Night);
        }

        mesh.Capsule(0.05f, 0.05f, 0.3f, at: new(-0.9f, 0.3f, 0), colour: Materials.Enamel, turn: Turn.Degrees(0, 0, 30));
    });

    private readonly SceneObject _load = new("Load");
    private readonly NumberPlate _moves = NumberPlate.ForMoves(0.9f);
    private readonly Burst _sparks = new()
    {
        Colours = [0xffe060, 0xff8a1a, 0xfff3a0],
        PerSecond = 5,
        BallSize = 0.06f,
        Spread = 0.8f,
        Lift = 2,
        Seconds = 0.4f,
        LocalPosition = _fuseEnd,
        LocalScale = new Vector3(0.1f),
    };

    /// <summary>
    /// Must hold at least one person, and all need a figure: the first one's pose stands for the
    /// whole group.
    /// </summary>
    private readonly IReadOnlyList<Stickman> _carriers;
    private Tween? _trembling;
    private bool _isDropped;

    public DynamiteGroupLook(IReadOnlyList<Stickman> carriers)
    {
        _carriers = carriers;
        Attach(_load, _moves);
        _load.Attach(new Model(_bundle, Colour.White) { CoversFigures = true }, Spark.At(_fuseEnd), _sparks);
        // The group adds its middle to this position afterwards.
        Object.LocalPosition = new Vector3(0, CarryHeight, 0);
        _moves.LocalPosition = new Vector3(0, 0.2f, -0.15f);
    }

    public void Show(int moves, bool isUrgent)
    {
        _moves.Number = moves;
        _moves.Warn(isUrgent);
        if (!isUrgent)
            return;

        Excite(3);
        _sparks.PerSecond = 15;
        _trembling?.Stop();
        // A stopped tween may leave the load off centre, and the next one would sway from there.
        _load.LocalPosition = Vector3.Zero;
        // The sway widens as the moves run out: about 0.023 at three moves, 0.07 at one. Math.Max
        // keeps a counter of zero from dividing by zero.
        _trembling = Tween.MoveLocal(_load, new Vector3(0.07f / Math.Max(1, moves), 0, 0), 0.06f, Ease.InOutSine).Forever(yoyo: true);
    }

    public void Explode()
    {
        Excite(1);
        Active = false;
        // The blast hangs on the parent, because this object has just been switched off.
        // LocalPosition is already in the parent's space.
        Blast.Show(Object.Parent!, LocalPosition);
    }

    public void Leave()
    {
        Excite(1);
        Tween.Scale(Object, 0, 0.3f, Ease.InBack).Then(() => Active = false);
    }

    /// Another blast may knock them over. Then it lies on the ground until they are back.
    protected override void OnFrame()
    {
        bool isDropped = _carriers[0].Figure!.Pose == Pose.Dead;
        // A tween starts when the pose changes, not on every frame.
        if (isDropped == _isDropped)
            return;

        _isDropped = isDropped;
        Tween.Height(Object, isDropped ? DropHeight : CarryHeight, isDropped ? 0.5f : 0.8f, isDropped ? Ease.OutBounce : Ease.InOutQuad);
    }

    /// <summary>
    /// Explode and Leave set 1 again, or the carriers would stay as restless as Show made them.
    /// </summary>
    private void Excite(float liveliness)
    {
        foreach (var carrier in _carriers)
            carrier.Figure!.Liveliness = liveliness;
    }
}
