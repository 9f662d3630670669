using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The key to a locked hole, lying on another one.
public sealed class PortalKeyModifier : Component
{
    public ILevelStateQuery? LevelState { get; set; }

    public PortalLockModifier? LinkedLock { get; private set; }

    public void Setup()
    {
    }

    public void SetLinkedLockModifier(PortalLockModifier linked) => LinkedLock = linked;
}
