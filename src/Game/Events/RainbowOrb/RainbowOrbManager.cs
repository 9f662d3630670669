using Scurry.Game.App;

namespace Scurry.Game.Events.RainbowOrb;

/// Charges the rainbow orb with wins. There is no orb yet.
public sealed class RainbowOrbManager : IManager, ILiveEvent
{
    public bool IsReady => true;

    public bool IsActive => IsAvailableInLevel;

    public bool IsAvailableInLevel => false;

    public int UsedCountInLevel => 0;

    public Stake? AtStake => new("Rainbow Orb", "rainbow");

    public void Initialize(GameInstaller installer, Action onReady) => onReady();
}
