/*
 * Covers a target box with two leaves and a question mark, and opens them once. The constructor
 * also changes the box itself, its colour and IsCovered, and Reveal sets both back before the look
 * destroys its own object.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Two dark leaves with a question mark on them, until the box comes to the front.
internal sealed class HiddenTargetLook : Component
{
    private const float OpenSeconds = 0.2f;

    private static readonly Shape _leaf = new("Target leaf", static mesh => mesh
        .Gloss(0.6f).Box(1.02f, 0.16f, 1.0f, corner: 0.22f, edge: 0.08f));

    private readonly TargetBox _box;
    private readonly Model[] _leaves = [new(_leaf, 0x7563b4), new(_leaf, 0x7563b4)];
    private readonly WorldText _mark = new("?") { Height = 1, Colour = Materials.Gold, OutlineColour = Materials.Night };

    public HiddenTargetLook(TargetBox box)
    {
        _box = box;
        _box.Colour = Palette.Of(ColorType.Hidden);
        _box.IsCovered = true;
        Attach(_mark);
        for (int i = 0; i < _leaves.Length; i++)
        {
            Attach(_leaves[i]);
            // i - 0.5 gives -0.5 and 0.5, so the leaves sit at -0.52 and 0.52. Being 1.02 wide,
            // they nearly meet.
            _leaves[i].LocalPosition = new Vector3(1.04f * (i - 0.5f), ReceiverShapes.BoxHeight, 0);
        }

        _mark.LocalPosition = new Vector3(0, 0.98f, -0.15f);
    }

    /// The mark jumps off, and the leaves slide into the sides.
    public void Reveal(ColorType color)
    {
        Tween.Colour(_box, Palette.Of(color), OpenSeconds);
        Tween.Height(_mark, 1.5f, OpenSeconds);
        Tween.Scale(_mark, 0, OpenSeconds, Ease.InBack);
        for (int i = 0; i < _leaves.Length; i++)
        {
            Tween.Scale(_leaves[i], new Vector3(0, 1, 1), OpenSeconds, Ease.Linear);
            // Moves the middle out to 1.02 while the width shrinks to nothing, both evenly, so the
            // outer edge hardly moves and only the inner one travels.
            Tween.MoveLocal(_leaves[i], new Vector3(2.04f * (i - 0.5f), ReceiverShapes.BoxHeight, 0), OpenSeconds, Ease.Linear);
        }

        // Waits until the leaves are open.
        Tween.Delay(OpenSeconds, () =>
        {
            _box.IsCovered = false;
            Object.Destroy();
        }, target: this);
    }
}
