/*
 * Draws the ice block around a frozen group, which sinks through three stages. The group calls
 * Hold once, Show while ice remains and Break at the end. The stage picks the entry in both
 * _heights and _shapes, so ice, snow and splinters stay at one level.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Four people stuck in a block of ice, first up to their chins, in the end only with their feet.
internal sealed class FrozenGroupLook : Component
{
    private const float MeltSeconds = 0.3f;

    private static readonly float[] _heights = [0.68f, 0.48f, 0.26f];
    /// <summary>
    /// Must stay below _heights, since static fields are set in the order they are written. The
    /// stage is also the number of cracks: 0, 1 and 2.
    /// </summary>
    private static readonly Shape[] _shapes = [.. _heights.Select(static (height, stage) => new Shape($"Group ice {stage}", mesh => Build(mesh, height, stage)))];

    private readonly int _total;
    private readonly Model _ice = IceParts.Block(_shapes[0]);
    private readonly SceneObject _top = new("Top");
    private readonly WorldText _number = IceParts.Number(new Vector3(0, 1.05f, 0), 0.74f);
    private int _stage;

    public FrozenGroupLook(int total)
    {
        _total = total;
        _number.Text = total.ToString();
        Attach(_ice, _top, _number);
        _top.LocalPosition = new Vector3(0, _heights[0], 0);
        _top.Attach(
            IceParts.Snow(new Vector3(-0.78f, -0.04f, -0.76f), 0.42f), IceParts.Snow(new Vector3(0.74f, -0.04f, -0.8f), 0.5f),
            IceParts.Snow(new Vector3(0.8f, -0.04f, 0.1f), 0.4f));
    }

    /// They cannot even breathe.
    public void Hold(IEnumerable<Stickman> people)
    {
        foreach (var person in people)
            person.Figure!.Liveliness = 0;
    }

    public void Show(int count)
    {
        _number.Text = count.ToString();
        IceParts.Beat(_number);
        // Whole-number division sets the limits. With a total of 8 they are 5 and 2, so 6 and more
        // is stage 0, 3 to 5 is stage 1, and 2 or 1 is stage 2.
        int stage = count > 2 * _total / 3 ? 0 : count > _total / 3 ? 1 : 2;
        if (stage == _stage)
            return;

        // Set before Splinter, which reads it to burst at the new top of the ice.
        _stage = stage;
        _ice.Shape = _shapes[stage];
        _top.LocalPosition = new Vector3(0, _heights[stage], 0);
        Splinter(count: 12);
    }

    public void Break(IEnumerable<Stickman> people)
    {
        foreach (var person in people)
            person.Figure!.Liveliness = 1;

        _number.Active = false;
        Splinter(count: 28);
        Tween.Scale(Object, 0, MeltSeconds, Ease.InBack).Then(() => Active = false);
    }

    /// Each stage has more cracks, from the middle of the front upwards.
    private static void Build(Mesh mesh, float height, int cracks)
    {
        mesh.Gloss(1).Box(1.94f, height, 1.94f, corner: 0.34f, edge: 0.16f);
        for (int i = 0; i < cracks; i++)
        {
            float side = i % 2 == 0 ? 1 : -1;
            var at = new Vector3(-0.12f * side, height - 0.02f, -0.82f);
            foreach (float angle in (float[])[25, -50, 35, -20])
            {
                // at is where a piece of the crack starts and half leads to its middle. Steps of
                // 0.26 with pieces 0.3 long make them overlap.
                var turn = Turn.Degrees(0, angle * side, 0);
                var half = Vector3.Transform(new Vector3(0, 0, 0.13f), turn);
                mesh.Box(0.05f, 0.03f, 0.3f, corner: 0.02f, edge: 0.01f, at: at + half, colour: Materials.Snow, turn: turn);
                at += 2 * half;
            }
        }
    }

    private void Splinter(int count)
    {
        var splinters = new Burst { Colours = [Materials.Ice, Materials.Snow, Colour.White], Count = count, Spread = 1.6f, DestroyWhenOver = true };
        // Hung on the parent, because Break shrinks the ice and switches it off while the
        // splinters may still fly.
        Object.Parent!.Attach(splinters);
        splinters.Position = Position + new Vector3(0, _heights[_stage], 0);
        splinters.Play();
    }
}
