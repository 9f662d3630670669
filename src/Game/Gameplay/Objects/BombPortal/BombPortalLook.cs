/*
 * Shows the state of a bomb that BombPortal drives. Rest comes first and sets size and height, on
 * which the later tweens build; Show then renews the number and, near the end, the throbbing
 * outline. Tremble leads to Explode, which hides the bomb at once, while Vanish shrinks it away
 * when it is put out.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A round bomb bobs over the hole with the moves that are left written on it. Near the end a red glow throbs around it, ever faster.
internal sealed class BombPortalLook : Component
{
    private const float Height = 0.75f;
    private const float BobDistance = 0.1f;

    private static readonly Shape _bomb = new("Bomb", static mesh => mesh
        .Gloss(1)
        .Ball(0.62f, colour: 0x3d3470)
        .Gloss(0.6f)
        .Cylinder(0.22f, 0.2f, edge: 0.05f, at: new(0.2f, 0.52f, 0.22f), colour: Materials.Gold, turn: Turn.Degrees(25, 0, -20))
        .Capsule(0.06f, 0.06f, 0.22f, at: new(0.3f, 0.72f, 0.32f), colour: Materials.Cord, turn: Turn.Degrees(15, 0, -50)));

    private readonly Model _body = new(_bomb, Colour.White) { CastsShadow = false, OutlineColour = Materials.Danger };
    private readonly WorldText _moves = new() { Height = 0.86f, OutlineColour = Materials.Night, LocalPosition = new Vector3(0, 0.2f, -0.45f) };
    private Tween? _throbbing;

    public BombPortalLook() => Attach(_body, Spark.At(new Vector3(0.53f, 0.92f, 0.36f)), _moves);

    public void Rest(int holeSize)
    {
        // The bomb is modelled for a hole of 2 cells: size 2 gives scale 1 and height 0.75, size 3
        // gives 1.5 and 1.125.
        float size = holeSize / 2f;
        LocalScale = new Vector3(size);
        LocalPosition = new Vector3(0, Height * size, 0);
        Tween.Height(Object, LocalPosition.Y + BobDistance, 1, Ease.InOutSine).Forever(yoyo: true);
    }

    public void Show(int moves, bool isUrgent)
    {
        _moves.Text = moves.ToString();
        _moves.Colour = isUrgent ? 0xff5a5a : Colour.White;
        if (!isUrgent)
            return;

        _throbbing?.Stop();
        // One swing takes 0.42 seconds with 3 moves left and 0.12 with none. The old tween is
        // stopped first, since it would go on forever at its slower pace.
        _throbbing = Tween.Value(0, 0.12f, 0.12f + 0.1f * moves, width => _body.Outline = width, Ease.InOutSine, this).Forever(yoyo: true);
    }

    /// The last moment before the blast.
    public Tween Tremble(float seconds)
    {
        Tween.StopAll(Object);
        // The tween is handed back so that the caller can chain the blast to its end, or stop it.
        return Tween.PunchScale(Object, 0.15f * LocalScale, seconds, swings: 8);
    }

    public void Explode()
    {
        // The blast hangs on the parent, because this object is switched off right after.
        Blast.Show(Object.Parent!, Vector3.Zero);
        Active = false;
    }

    public void Vanish()
    {
        Tween.StopAll(Object);
        _throbbing?.Stop();
        Tween.Scale(Object, 0, 0.3f, Ease.InBack).Then(() => Active = false);
    }
}
