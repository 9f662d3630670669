/*
 * Listens to the orb and to the levels and passes what happens on to RainbowOrbTavrinEvents. A
 * level load starts a new round: it resets the count of uses, notes whether the orb is active and
 * subscribes to the orb's current service. Progress is followed apart from that, through the last
 * value seen.
 */
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.RainbowOrb;

/// Reports what becomes of the orb.
public sealed class RainbowOrbAnalyticsBridge
{
    private readonly RainbowOrbManager _orb;
    private int _prevProgress;
    private bool _wasActivatedAtLevelStart;
    private IDisposable? _uses;

    /// Created after the orb has begun to listen, so that it hears of a new level first.
    public RainbowOrbAnalyticsBridge(RainbowOrbManager orb)
    {
        _orb = orb;
        _prevProgress = orb.CurrentProgress;
        _wasActivatedAtLevelStart = orb.IsActivated;
        orb.OnProgressChanged.Listen(ReportActivation);
        GameplayEvents.OnLevelFail.Listen(ReportLoss);
        GameEvents.OnLevelLoaded.Listen(FollowLevel);
    }

    /// Stays known until the next level is loaded.
    public int UsedCountInLevel { get; private set; }

    private void ReportActivation()
    {
        int needed = _orb.Config.activationThreshold;
        // Reports the crossing and not the state: with 5 needed, 4 to 5 counts and 5 to 6 doesn't,
        // until progress has dropped below 5 again.
        if (needed > 0 && _orb.CurrentProgress >= needed && _prevProgress < needed)
            RainbowOrbTavrinEvents.Activated();

        _prevProgress = _orb.CurrentProgress;
    }

    private void ReportLoss()
    {
        if (_wasActivatedAtLevelStart)
            RainbowOrbTavrinEvents.Lost();

        // A second failure in the same level isn't reported again.
        _wasActivatedAtLevelStart = false;
    }

    private void FollowLevel()
    {
        UsedCountInLevel = 0;
        _wasActivatedAtLevelStart = _orb.IsActivated;
        var data = ServiceLocator.DataManager;
        if (_orb.IsUnlocked && !data.PlayerSaveDataStorage.RainbowOrbUnlockedReported)
        {
            RainbowOrbTavrinEvents.Unlocked();
            data.PlayerSaveDataStorage.RainbowOrbUnlockedReported = true;
            data.SaveStorage();
        }

        // Without this, a service that outlives the level would have each use counted twice.
        _uses?.Dispose();
        _uses = _orb.Service?.OnUsed.Listen(ReportUse);
    }

    private void ReportUse(int collectedStickman)
    {
        UsedCountInLevel++;
        RainbowOrbTavrinEvents.Used(collectedStickman);
    }
}
