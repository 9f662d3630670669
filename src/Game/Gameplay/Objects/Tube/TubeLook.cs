/*
 * Draws a tube as a foot that stays put, a glass wall that is scaled in height and a rim that
 * rides on top. The constructor sets the starting state without a tween, MoveTo runs between open
 * and closed, and Leave opens the tube and then makes it vanish.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The glass sinks into its coloured foot when people may leave.
internal sealed class TubeLook : Component
{
    private const float Height = 1.45f;
    private const float OpenHeight = 0.12f;

    /// Of the glass that is still seen then.
    private const float OpenScale = 0.1f;

    private static readonly Shape _foot = new("Tube foot", static mesh => mesh
        .Gloss(0.8f).Frame(1.98f, 1.98f, corner: 0.7f, wall: 0.16f, height: 0.16f));

    private static readonly Shape _rim = new("Tube rim", static mesh => mesh
        .Gloss(0.8f).Frame(1.96f, 1.96f, corner: 0.7f, wall: 0.17f, height: 0.2f));

    /// <summary>
    /// The glass starts at y 0, so scaling its height keeps the lower end on the ground. Open, it
    /// is 1.45 x 0.1 = 0.145 high, close to the rim's 0.12.
    /// </summary>
    private static readonly Shape _glass = new("Tube glass", static mesh => mesh
        .Loft([new Ring(0.94f, 0.94f, 0.66f, 0), new Ring(0.94f, 0.94f, 0.66f, Height)], open: true));

    private readonly Model _wall = new(_glass, 0xa8e4ff) { Surface = Surface.Ice, CoversFigures = true };
    private readonly Model _top;

    public TubeLook(ColorType color, bool isOpen)
    {
        _top = new Model(_rim, Palette.Of(color)) { CoversFigures = true };
        Attach(new Model(_foot, Palette.Of(color)), _wall, _top);
        _top.LocalPosition = new Vector3(0, isOpen ? OpenHeight : Height, 0);
        _wall.LocalScale = new Vector3(1, isOpen ? OpenScale : 1, 1);
    }

    /// <summary>
    /// Rim and glass share time and easing so that they stay together. The glass tween is returned
    /// for Leave to wait on.
    /// </summary>
    public Tween MoveTo(bool open)
    {
        Tween.StopAll(_top);
        Tween.StopAll(_wall);
        Tween.Height(_top, open ? OpenHeight : Height, 0.4f, open ? Ease.OutBack : Ease.InQuad);
        return Tween.Scale(_wall, new Vector3(1, open ? OpenScale : 1, 1), 0.4f, open ? Ease.OutBack : Ease.InQuad);
    }

    /// <summary>
    /// Sinks for 0.4 seconds, shrinks for 0.25, and only then turns inactive, so that both
    /// movements are seen.
    /// </summary>
    public void Leave() => MoveTo(open: true).Then(() => Tween.Scale(Object, 0, 0.25f, Ease.InBack).Then(() => Active = false));
}
