/*
 * Draws the inner hole of a layered portal, a turning banded rim around a number. LayeredPortal
 * attaches it to the outer look, writes each new number into Count and calls Close once the inner
 * number is used up. Close plays its effects, shrinks the hole and then switches it off.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// A smaller, higher hole stands inside the other until its number is used up.
internal sealed class LayeredPortalLook : Component
{
    private const float TurnsPerSecond = 0.25f;

    private static readonly Shape _funnel = new("Inner hole", static mesh => mesh
        .Gloss(0.9f)
        .Loft([Ring.Round(0.67f, 0.02f, 0.6f), Ring.Round(0.66f, 0.24f), Ring.Round(0.62f, 0.32f)], open: true)
        .Hoop(0.58f, 0.17f, at: new(0, 0.34f, 0)));

    private readonly Model _rim = new(_funnel, Colour.White);
    private readonly WorldText _count = CountedRim.Number(0.68f);

    public LayeredPortalLook(ColorType color)
    {
        CountedRim.Paint(_rim, color);
        Attach(_rim, _count);
        _count.LocalPosition = new Vector3(0, 0.35f, -0.05f);
    }

    public int Count
    {
        set => _count.Text = value.ToString();
    }

    /// Leaves the outer hole behind.
    public void Close()
    {
        // The burst is given to the parent, since this object shrinks to nothing and is then
        // switched off.
        Burst.At(Object.Parent!, Position, _rim.Colour, _rim.SecondColour, Colour.White);
        Feedback.Sound(SoundType.Vanish);
        Tween.Scale(Object, 0, 0.3f, Ease.InBack).Then(() => Active = false);
    }

    /// <summary>
    /// The remainder keeps Spin below one whole turn, so at a quarter turn a second it begins again
    /// every four seconds.
    /// </summary>
    protected override void OnFrame() => _rim.Spin = (_rim.Spin + TurnsPerSecond * Time.Delta) % 1;
}
