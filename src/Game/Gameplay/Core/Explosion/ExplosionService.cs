using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Sets off blasts and takes them back, all at once, when the player keeps playing.
public static class ExplosionService
{
    private static readonly List<ReversibleExplosion> _active = [];

    static ExplosionService() => GameLoop.Ended += Clear;

    public static int ActiveCount => _active.Count;

    public static ReversibleExplosion Explode(Vector3 position, float radius = 5, float force = 10)
    {
        var explosion = new ReversibleExplosion(radius, force);
        explosion.Object.Parent = GameLoop.Current.Scenes.Active;
        explosion.Position = position;
        explosion.Destroyed += () => _active.Remove(explosion);
        _active.Add(explosion);
        explosion.Explode();
        return explosion;
    }

    /// The last one first. Blasts still scattering are left alone.
    public static void RewindAll()
    {
        for (int i = _active.Count - 1; i >= 0; i--)
            _active[i].Rewind();
    }

    /// Leaves everybody where they lie.
    public static void CancelAll()
    {
        for (int i = _active.Count - 1; i >= 0; i--)
        {
            _active[i].Cancel();
            _active[i].Object.Destroy();
        }
    }

    public static void Clear() => _active.Clear();
}
