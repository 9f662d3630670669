using Scurry.Game.App;

namespace Scurry.Game.Events.RainbowOrb;

/// Charges the rainbow orb with wins. There is no orb yet.
public sealed class RainbowOrbManager : IManager
{
    public bool IsReady => true;

    public bool IsAvailableInLevel => false;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();
}
