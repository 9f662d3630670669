namespace Scurry.Game.App;

/// Which level comes next, and what is special about it.
public interface ILevelLoadingSystem
{
    /// After a win.
    void AdvanceLevel();

    bool IsHardLevel(int playerLevel);

    bool IsVeryHardLevel(int playerLevel);

    int GetCurrentLevelId();

    bool ShouldShowFeatureUnlock(out int featurePanelIndex);

    bool IsInFeatureLoop();

    int GetLevelIdAtOffset(int offset);

    bool IsHardLevelAtOffset(int offset);

    bool IsVeryHardLevelAtOffset(int offset);

    bool ShouldSkipHardDisplayAtOffset(int offset);

    /// For developers.
    void SetPlayerLevel(int targetPlayerLevel);

    void MigrateLegacyUserIfNeeded();

    /// False when the level has no countdown.
    bool GetLevelTimer(out float timeInSeconds);

    bool GetFeatureProgress(
        out int featurePanelIndex,
        out float progressPercentage,
        out int previousFeaturePlayerLevel,
        out int nextFeaturePlayerLevel);

    bool IsInLoopLevels();
}
