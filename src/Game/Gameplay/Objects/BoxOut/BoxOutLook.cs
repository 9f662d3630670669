/*
 * Shows the tray from the start and keeps the crate hidden until Rise; Leave shrinks both together
 * and then switches them off.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A wooden tray, and the crate that comes out of it.
internal sealed class BoxOutLook : Component
{
    private static readonly Shape _tray = new("Box out tray", static mesh => mesh
        .Gloss(0.25f)
        .Box(1.86f, 0.05f, 1.86f, corner: 0.14f, edge: 0.02f, colour: Materials.Wood)
        .Frame(1.98f, 1.98f, corner: 0.18f, wall: 0.16f, height: 0.44f, colour: Materials.PaleWood));

    /// <summary>
    /// Starts at full width but nearly flat, so that the tween to scale 1 in Rise lets it grow in
    /// height alone.
    /// </summary>
    private readonly Model _crate = new(Crates.Of(new Vector2Int(2, 2)), Colour.White) { LocalScale = new Vector3(1, 0.05f, 1) };

    public BoxOutLook()
    {
        Attach(new Model(_tray, Colour.White), _crate);
        _crate.Active = false;
    }

    public void Rise()
    {
        _crate.Active = true;
        Tween.Scale(_crate, 1, 0.3f, Ease.OutBack);
    }

    public void Leave() => Tween.Scale(Object, 0, 0.3f, Ease.InBack).Then(() => Active = false);
}
