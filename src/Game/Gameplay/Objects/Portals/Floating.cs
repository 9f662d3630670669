/*
 * Hangs a model over a portal and moves it up and down until Rest is called.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Bobs gently above a hole, turned a little towards the player.
internal sealed class Floating : Component
{
    private const float Distance = 0.15f;
    private const float Seconds = 0.8f;

    private readonly Vector3 _place;
    private Tween? _bobbing;

    public Floating(Shape shape, Vector3 place)
    {
        _place = place;
        Model = Object.Add(new Model { Shape = shape });
        LocalRotation = Turn.Degrees(-20, 0, 0);
    }

    public Model Model { get; }

    /// <summary>
    /// Reads the look's position once, so the portal must have placed its look before. The model
    /// then swings between that height and 0.15 above it.
    /// </summary>
    public void Over(Portal portal)
    {
        Object.Parent = portal.Object;
        LocalPosition = portal.Look.LocalPosition + _place;
        _bobbing = Tween.Height(Object, LocalPosition.Y + Distance, Seconds, Ease.InOutSine).Forever(yoyo: true);
    }

    public void Rest() => _bobbing?.Stop();
}
