using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Keeps its hole shut until the key comes.
public sealed class PortalLockModifier : Component
{
    public bool IsLocked { get; private set; }

    public void Setup() => IsLocked = true;
}
