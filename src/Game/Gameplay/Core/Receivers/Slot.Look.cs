using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The white tray and what is written on it.
public sealed partial class Slot
{
    /// Where people appear before they walk to their seat.
    public SceneObject SpawnPoint { get; } = new("Spawn point");

    /// Above a rainbow slot.
    public SceneObject UfoSpawnPoint { get; } = new("Ufo spawn point");

    public void ApplyVisualColor()
    {
    }

    public void UpdateCountText()
    {
    }

    private void BuildTray()
    {
        SpawnPoint.Parent = Object;
        UfoSpawnPoint.Parent = Object;
    }

    private void BeatCount(bool isStrong)
    {
    }

    private void ShowExpecting(bool expecting)
    {
    }
}
