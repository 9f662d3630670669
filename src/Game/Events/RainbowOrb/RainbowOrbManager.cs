using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.RainbowOrb;

/// Wins wake the rainbow orb. From then on it helps in every level, until one is lost.
public sealed partial class RainbowOrbManager : IManager, ILiveEvent
{
    public readonly Signal OnProgressChanged = new();

    /// The player has called it, and it begins to gather its light.
    public readonly Signal OnCalled = new();

    public bool IsReady => true;

    public RainbowOrbRemoteConfig Config => JsonController.RainbowOrbConfig;

    /// The orb of the level being played; none where it sleeps.
    public RainbowOrbService? Service { get; private set; }

    public RainbowOrbAnalyticsBridge? AnalyticsBridge { get; private set; }

    /// Wins that counted. They stay until the orb is lost.
    public int CurrentProgress
    {
        get => Record.RainbowOrbProgress;
        private set
        {
            Record.RainbowOrbProgress = value;
            Data.SaveStorage();
            OnProgressChanged.Raise();
        }
    }

    public bool IsRevealed => Data.level >= Config.revealLevel;

    public bool IsUnlocked => Data.level >= Config.unlockLevel;

    public bool IsActivated => CurrentProgress >= Config.activationThreshold;

    public bool IsAvailableInLevel => Config.isActive && IsUnlocked && IsActivated;

    /// The player hasn't been told yet that it is awake.
    public bool HasPendingActivationClaim => Record.RainbowOrbActivationClaimPending;

    /// The player hasn't seen the last win arrive yet.
    public bool HasPendingProgressFlush => Record.RainbowOrbProgressFlushPending;

    public bool IsActive => IsAvailableInLevel;

    public Stake? AtStake => new("Rainbow Orb", "rainbow-orb");

    private static DataManager Data => ServiceLocator.DataManager;

    private static RarodoSaveData Record => Data.PlayerSaveDataStorage;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();

    public void Begin()
    {
        GameEvents.OnLevelLoaded.Listen(PrepareLevel);
        AnalyticsBridge = new RainbowOrbAnalyticsBridge(this);
    }

    public void LevelWon(LevelWinData level)
    {
        if (Config.isActive && IsUnlocked && !IsActivated)
        {
            Record.RainbowOrbProgressFlushPending = true;
            Record.RainbowOrbActivationClaimPending |= CurrentProgress + 1 >= Config.activationThreshold;
            CurrentProgress++;
        }

        EndLevel();
    }

    public void LevelLost()
    {
        if (IsActivated)
            Reset();

        EndLevel();
    }

    public void ConsumeActivationClaim()
    {
        Record.RainbowOrbActivationClaimPending = false;
        Data.SaveStorage();
    }

    public void ConsumeProgressFlush()
    {
        Record.RainbowOrbProgressFlushPending = false;
        Data.SaveStorage();
    }

    private void Reset()
    {
        if (CurrentProgress == 0 && !HasPendingActivationClaim && !HasPendingProgressFlush)
            return;

        Record.RainbowOrbActivationClaimPending = Record.RainbowOrbProgressFlushPending = false;
        CurrentProgress = 0;
    }

    private void PrepareLevel()
    {
        EndLevel();
        if (!IsAvailableInLevel)
            return;

        if (GameLoop.Current.Scenes.First<GameplayController>() is not { } game)
        {
            Log.Warning("[RainbowOrbManager] OnLevelLoaded fired without a GameplayController — skipping service spin-up.");
            return;
        }

        Service = new RainbowOrbService(Config, game.SlotSystem, game.TargetingService, game.TargetSystem);
        Service.StartLevel();
    }

    private void EndLevel()
    {
        Service?.EndLevel();
        Service = null;
    }
}
