/*
 * Finds the current and coming levels, their countdown and the next feature from the cursors in
 * the save record and the lists in RemoteLevelConfig. LastPlayedUniqueLevel is the index of the
 * unique level to play next, LoopLevelID the index in the loop, and LoopID the number of finished
 * passes. AdvanceLevel moves these after a win and saves; SetPlayerLevel computes them afresh from
 * a level number. The countdown is kept apart in _levelTimer, which advancing does not refresh, so
 * SetTimer has to run for a new level before GetLevelTimer is asked.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;

namespace Scurry.Game.App;

/// The order of the levels: first each unique level once, then the loop levels over and over.
public sealed class LevelLoader(DataManager dataManager, RemoteLevelConfig remoteConfig) : ILevelLoadingSystem
{
    private const int NoCountdown = -1;

    private int _levelTimer = NoCountdown;

    private RarodoSaveData Record => dataManager.PlayerSaveDataStorage;

    private List<LevelDef> Unique => remoteConfig.UniqueLevels;

    private List<LoopLevelDef> Loop => remoteConfig.LoopLevels;

    /// When new unique levels arrive, a player in the loop goes over to them after each tenth level.
    private bool IsInUniqueLevels =>
        Record.LastPlayedUniqueLevel >= 0 && Record.LastPlayedUniqueLevel < Unique.Count && Record.LoopLevelID % 10 == 0;

    /// <summary>
    /// The answer comes from the record alone; playerLevel only goes into the log. With 60 unique
    /// levels, a cursor of 50 and LoopLevelID 13, the loop goes on until LoopLevelID reaches 20 or
    /// wraps to 0.
    /// </summary>
    public bool ShouldPlayUniqueLevels(int playerLevel)
    {
        bool isUnique = IsInUniqueLevels;
        Log.Info($"[LevelLoader] ShouldPlayUniqueLevels: {isUnique} (PlayerLevel={playerLevel}, UniqueProgress={Record.LastPlayedUniqueLevel}, TotalUnique={Unique.Count}, LoopLevelID={Record.LoopLevelID})");
        return isUnique;
    }

    public bool IsInLoopLevels() => !ShouldPlayUniqueLevels(Record.Level);

    /// <summary>
    /// The double remainder brings any stored index into range, even after the loop list has
    /// shrunk: of 30 levels, 35 gives 5 and -1 gives 29. The list must not be empty, which
    /// RemoteLevelConfig.IsComplete checks.
    /// </summary>
    public LoopLevelDef GetLoopLevelId(int playerLevel) => Loop[((Record.LoopLevelID % Loop.Count) + Loop.Count) % Loop.Count];

    public int GetCurrentLevelId()
    {
        if (!ShouldPlayUniqueLevels(Record.Level))
            return GetLoopLevelId(Record.Level).LevelID;

        var current = Unique[Record.LastPlayedUniqueLevel];
        // Asking for the id of a unique level also sets its countdown, replacing one given by
        // SetLevelTimer. The loop branch above leaves the countdown alone.
        _levelTimer = current.LevelTime;
        return current.LevelID;
    }

    public int GetLevelIdAtOffset(int offset)
    {
        int ahead = Record.LastPlayedUniqueLevel + offset;
        if (ahead >= 0 && ahead < Unique.Count)
            return Unique[ahead].LevelID;

        // The steps to the end of the unique levels are not steps in the loop.
        int steps = offset - Math.Max(0, Unique.Count - Record.LastPlayedUniqueLevel);
        // With 50 unique levels, cursor 48 and LoopLevelID 0, offset 3 uses two steps to reach the
        // end, so one is left and Loop[1] is next. A remainder keeps its sign in C#, hence the
        // correction below.
        int index = (Record.LoopLevelID + steps) % Loop.Count;
        return Loop[index < 0 ? index + Loop.Count : index].LevelID;
    }

    /// Looks up the countdown of the current level.
    public void SetTimer()
    {
        if (ShouldPlayUniqueLevels(Record.Level))
        {
            _levelTimer = Unique[Record.LastPlayedUniqueLevel].LevelTime;
            return;
        }

        int[] times = GetLoopLevelId(Record.Level).LevelTime;
        // Times of 90 and 60 give 90 on pass 0 and 60 on every later one. An empty array would
        // make Clamp throw; IsComplete rules that out.
        _levelTimer = times[Math.Clamp(Record.LoopID, 0, times.Length - 1)];
    }

    public void SetLevelTimer(int timeInSeconds) => _levelTimer = timeInSeconds;

    public bool GetLevelTimer(out float timeInSeconds)
    {
        // Without a countdown the caller still receives -1 here, so the return value must be
        // checked first.
        timeInSeconds = _levelTimer;
        return _levelTimer != NoCountdown;
    }

    public void AdvanceLevel()
    {
        if (ShouldPlayUniqueLevels(Record.Level))
        {
            Record.LastPlayedUniqueLevel++;
            // Runs after the cursor has moved, so it examines the level that comes next, not the
            // one just won.
            UpdateFeatureLoopIdForBackwardCompatibility();
        }
        else if (++Record.LoopLevelID >= Loop.Count)
        {
            // With 30 loop levels, winning the one at index 29 leads back to index 0 and starts a
            // new pass, for which SetTimer may pick another time.
            Record.LoopLevelID = 0;
            Record.LoopID++;
        }

        Record.Level++;
        dataManager.SaveStorage();
    }

    public void SetPlayerLevel(int targetPlayerLevel)
    {
        MoveTo(targetPlayerLevel, Record, remoteConfig);
        dataManager.SaveStorage();
        Log.Info($"[LevelLoader] SetPlayerLevel: Set to level {targetPlayerLevel}, UniqueProgress={Record.LastPlayedUniqueLevel}, LoopID={Record.LoopID}, LoopLevelID={Record.LoopLevelID}");
    }

    /// The order of levels goes on from this one.
    internal static void MoveTo(int level, RarodoSaveData record, RemoteLevelConfig levels)
    {
        // With 50 unique and 30 loop levels, level 51 is the first in the loop, so beyond is 0.
        // Level 83 gives 32, which is LoopID 1 and LoopLevelID 2.
        int unique = levels.UniqueLevels.Count, beyond = Math.Max(0, level - unique - 1);
        record.Level = level;
        // A cursor equal to the count means that all unique levels are done.
        record.LastPlayedUniqueLevel = Math.Clamp(level - 1, 0, unique);
        (record.LoopID, record.LoopLevelID) = Math.DivRem(beyond, levels.LoopLevels.Count);
    }

    /// Saves from before this order have a level but no place in the unique levels.
    public void MigrateLegacyUserIfNeeded()
    {
        if (Record.IsLevelLoaderMigrated)
            return;

        // In the unique levels the cursor is normally Level - 1, so a new player (level 1, cursor
        // 0) is left alone, while level 40 with cursor 0 is moved.
        if (Record.LastPlayedUniqueLevel + 1 < Record.Level && Record.LastPlayedUniqueLevel < Unique.Count)
        {
            // Must be taken before SetPlayerLevel, which overwrites LoopID and LoopLevelID; the
            // event below reports the old values from it.
            var backup = Record.LevelBackup = new LevelBackup
            {
                Level = Record.Level,
                LoopID = Record.LoopID,
                LoopLevelID = Record.LoopLevelID,
                LoopLevelFeatureID = Record.LoopLevelFeatureID,
                IsLooped = Record.IsLooped,
            };

            SetPlayerLevel(Record.Level);
            Rarodo.Event("legacy_level_loader_migration", -1, Params.New()
                .Set("legacy_level", Record.Level)
                .Set("loop_id", backup.LoopID)
                .Set("loop_level_id", backup.LoopLevelID)
                .Set("unique_count", Unique.Count));
            Log.Info($"[LevelLoader] Migrated legacy user: Level={Record.Level} → cursor={Record.LastPlayedUniqueLevel}, LoopID={Record.LoopID}");
        }

        // Set even when nothing had to move, so the check runs once per save.
        Record.IsLevelLoaderMigrated = true;
        dataManager.SaveStorage();
    }

    /// <summary>
    /// Goes by the player's level number, not the level id: 5, 15, 25 and so on, from the start
    /// level up.
    /// </summary>
    public bool IsHardLevel(int playerLevel) => playerLevel >= remoteConfig.DifficultyUIStartLevel && playerLevel % 10 == 5;

    public bool IsVeryHardLevel(int playerLevel) => playerLevel >= remoteConfig.DifficultyUIStartLevel && playerLevel % 10 == 9;

    public bool IsHardLevelAtOffset(int offset) => IsHardLevel(Record.Level + offset);

    public bool IsVeryHardLevelAtOffset(int offset) => IsVeryHardLevel(Record.Level + offset);

    public bool ShouldSkipHardDisplayAtOffset(int offset) => false;

    public bool IsInFeatureLoop() => false;

    public bool ShouldShowFeatureUnlock(out int featurePanelIndex)
    {
        featurePanelIndex = -1;
        if (remoteConfig.FeatureUnlocks is not { Length: > 0 } unlocks || IsInLoopLevels())
            return false;

        int current = GetCurrentLevelId();
        if (Array.Find(unlocks, unlock => unlock.UnlockLevelID == current) is not { } found)
            return false;

        featurePanelIndex = found.FeatureID;
        return true;
    }

    public bool GetFeatureProgress(
        out int featurePanelIndex,
        out float progressPercentage,
        out int previousFeaturePlayerLevel,
        out int nextFeaturePlayerLevel)
    {
        (featurePanelIndex, progressPercentage, previousFeaturePlayerLevel, nextFeaturePlayerLevel) = (-1, 0, 0, 0);
        if (remoteConfig.FeatureUnlocks is not { Length: > 0 } unlocks || IsInLoopLevels())
            return false;

        int now = Record.LastPlayedUniqueLevel;
        // The search includes the current level. Its start index is valid because the loop case
        // has already returned.
        int next = Unique.FindIndex(now, UnlocksFeature);
        if (next < 0)
            return false;

        // At the first level there is nothing to search behind, and a start index of -1 would
        // throw.
        int previous = now == 0 ? -1 : Unique.FindLastIndex(now - 1, UnlocksFeature);
        int from = Math.Max(previous, 0);
        featurePanelIndex = Array.Find(unlocks, unlock => unlock.UnlockLevelID == Unique[next].LevelID)!.FeatureID;
        nextFeaturePlayerLevel = next + 1;
        previousFeaturePlayerLevel = previous + 1;
        // With features at indices 4 and 10 and the player at 7, this is 3 / 6 = 0.5. If the very
        // first level unlocks one, next and from are both 0, and the check avoids dividing by
        // zero.
        progressPercentage = next > from ? Math.Clamp((now - from) / (float)(next - from), 0, 1) : 0;
        return true;

        bool UnlocksFeature(LevelDef level) => Array.Exists(unlocks, unlock => unlock.UnlockLevelID == level.LevelID);
    }

    /// Keeps the place in the older list of feature levels, which some screens still go by.
    public void UpdateFeatureLoopIdForBackwardCompatibility()
    {
        // Only changes the record; saving is left to the caller, as AdvanceLevel does.
        if (ShouldPlayUniqueLevels(Record.Level)
            && dataManager.JsonController.LevelNewFeatureList?.levelIndex?.Contains(GetCurrentLevelId()) == true)
            Record.LoopLevelFeatureID++;

        Log.Info($"[LevelLoader] Updated LoopLevelFeatureID to {Record.LoopLevelFeatureID} for backward compatibility (UniqueProgress={Record.LastPlayedUniqueLevel})");
    }
}
