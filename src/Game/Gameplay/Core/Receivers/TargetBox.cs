using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What the player sees of a target.
public sealed class TargetBox : Component
{
    public SceneObject SpawnPoint { get; } = new("Spawn point");

    public SceneObject Ufo { get; } = new("Ufo") { Active = false };

    public ColorType Color { get; set; }

    public void ShowCount(int remaining, int capacity, bool isFront)
    {
    }
}
