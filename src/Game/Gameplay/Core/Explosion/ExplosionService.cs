using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Sets off blasts and takes them back, all at once, when the player keeps playing.
public static class ExplosionService
{
    private static readonly PerGame<List<ReversibleExplosion>> _active = new(static () => []);

    public static int ActiveCount => _active.Value.Count;

    /// Such a blast cannot be taken back yet.
    public static bool IsScattering => _active.Value.Exists(static explosion => explosion.State == ExplosionState.Exploding);

    public static ReversibleExplosion Explode(Vector3 position, float radius = 5, float force = 10)
    {
        var explosion = new ReversibleExplosion(radius, force);
        explosion.Object.Parent = GameLoop.Current.Scenes.Active;
        explosion.Position = position;
        explosion.Destroyed += () => _active.Value.Remove(explosion);
        _active.Value.Add(explosion);
        explosion.Explode();
        return explosion;
    }

    /// The last one first. Blasts still scattering are left alone.
    public static void RewindAll()
    {
        for (int i = _active.Value.Count - 1; i >= 0; i--)
            _active.Value[i].Rewind();
    }

    /// Leaves everybody where they lie.
    public static void CancelAll()
    {
        for (int i = _active.Value.Count - 1; i >= 0; i--)
        {
            _active.Value[i].Cancel();
            _active.Value[i].Object.Destroy();
        }
    }
}
