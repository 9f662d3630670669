/*
 * Turns the player's level number into a level id, using three configured lists and the progress
 * kept in the save record. LevelIdLoopCalculateNew looks up the current level and leaves in
 * _isFeatureLoop whether it falls among the feature levels; LevelLoopCalculateLevelIDNew looks
 * further ahead. SetLevel then moves the loop or the feature counter by what the last look left
 * there, so the look has to come first. The loop counter may run past its list;
 * LevelIdLoopCalculate brings it back to 0.
 */
using Scurry.Engine;

namespace Scurry.Game.App;

/// The older order of levels, which the menu's hard-level marks and the developers' level picker still go by:
/// a table by level number, then levels that show a feature, then loop levels.
public sealed partial class DataManager
{
    private const int FirstLevelWithLateFeatures = 350;

    /// The last look found the player among the feature levels.
    private bool _isFeatureLoop;

    public bool IsLooped => PlayerSaveDataStorage.IsLooped;

    public int GetLoopID => PlayerSaveDataStorage.LoopID;

    public bool IsFeatureLoop => _isFeatureLoop;

    public int IsFeatureLoopID => PlayerSaveDataStorage.LoopLevelFeatureID;

    public int IsLoopLevelID => PlayerSaveDataStorage.LoopLevelID;

    private List<LevelIndexData> Table => JsonController.LevelIndexData?.levels ?? [];

    private List<int> Features => JsonController.LevelNewFeatureList?.levelIndex ?? [];

    private List<LoopLevel> LoopLevels => JsonController.LevelLoopList?.loopLevels ?? [];

    /// <summary>
    /// Levels count from 1 and entries from 0. A number without an entry, such as 0 or one behind
    /// the table, is answered with itself.
    /// </summary>
    public int GetConfigLevelID(int currentLevel) => Table.ElementAtOrDefault(currentLevel - 1)?.LevelID ?? currentLevel;

    public bool LevelLoopCalculateLevelHardChecked(int totalLevelCount, int addLevel) =>
        level + addLevel > totalLevelCount && IsFeatureLoopID + addLevel >= Features.Count;

    /// Id of the level so many steps ahead.
    public int LevelLoopCalculateLevelIDNew(int totalLevelCount, int addLevel)
    {
        int wanted = level + addLevel;
        int feature = IsFeatureLoopID + addLevel;
        if (wanted > totalLevelCount)
            return feature >= Features.Count ? GetFeatureLevelHard(totalLevelCount, addLevel) : Features[Math.Max(feature, 0)];

        // Asking for the current level can change the record: the loop may begin a new pass here,
        // and the flag set here steers the next SetLevel.
        if (feature < Features.Count && addLevel == 0 && IsLooped)
        {
            _isFeatureLoop = true;
            SaveStorage();
            return LevelIdLoopCalculate(totalLevelCount);
        }

        // With features 12, 30, 45 and a table entry of 30, known is 1. A counter of 2 gives back
        // the level number, a counter of 1 gives 30, and a counter of 5 is clamped to the last,
        // 45.
        int known = Features.IndexOf(GetConfigLevelID(wanted));
        if (known >= 0)
            return feature == known + 1 ? wanted : Features[Clamp(feature, Features.Count)];

        if (Table.ElementAtOrDefault(wanted - 1) is { } entry)
            return entry.LevelID;

        Log.Warning($"LevelLoopCalculateLevelIDNew: Invalid level index {wanted}, returning safe value");
        return wanted <= 0 ? 1 : Table.Count;
    }

    public int GetFeatureLevelHard(int totalLevelCount, int addLevel)
    {
        // Stays on the current loop level instead of wrapping: with 20 loop levels and the counter
        // at 18, one step ahead gives 19, two steps give 18 again.
        int index = IsLoopLevelID + addLevel < LoopLevels.Count ? IsLoopLevelID + addLevel : IsLoopLevelID;
        return GetLoopLevel(nameof(GetFeatureLevelHard), "loop index", index, totalLevelCount);
    }

    /// The loop level to play now. Behind the last one the next pass begins.
    public int LevelIdLoopCalculate(int totalLevelCount)
    {
        var record = PlayerSaveDataStorage;
        // A pass also ends early when the next loop level's number lies above totalLevelCount. The
        // count is tested first because indexing an empty list would throw.
        if (LoopLevels.Count > 0
            && (record.LoopLevelID >= LoopLevels.Count || totalLevelCount < LoopLevels[Clamp(record.LoopLevelID, LoopLevels.Count)].levelIndex))
        {
            record.LoopLevelID = 0;
            record.LoopID++;
            SaveStorage();
        }

        return GetLoopLevel(nameof(LevelIdLoopCalculate), "loop level ID", record.LoopLevelID, totalLevelCount);
    }

    public int LevelIdLoopCalculateNew(int totalLevelCount)
    {
        var record = PlayerSaveDataStorage;
        bool hasFeatures = record.LoopLevelFeatureID < Features.Count;
        if (record.Level > totalLevelCount)
        {
            if (Features.Count == 0 || totalLevelCount < Features[Clamp(record.LoopLevelFeatureID, Features.Count)] || !hasFeatures)
            {
                record.IsLooped = true;
            }
            else
            {
                _isFeatureLoop = true;
                // While IsLooped is set, a loop level comes first; StepLoop then clears the mark,
                // and the next look gets the feature level here.
                if (!record.IsLooped)
                    return Features[Math.Max(record.LoopLevelFeatureID, 0)];
            }
        }
        else if (hasFeatures && record.IsLooped)
        {
            // The player had already looped, but the table now reaches past their level and
            // features remain: one more loop level is played before those.
            _isFeatureLoop = true;
        }
        else
        {
            int id = GetConfigLevelID(record.Level);
            int known = Features.IndexOf(id);
            _isFeatureLoop = known >= 0;
            if (known < 0)
                return id;

            return record.LoopLevelFeatureID == known + 1 ? record.Level : Features[Clamp(record.LoopLevelFeatureID, Features.Count)];
        }

        SaveStorage();
        return LevelIdLoopCalculate(totalLevelCount);
    }

    public void SetLevel(int level)
    {
        this.level = level;
        // Only one counter moves per call: after a loop step the feature counter stays, so the
        // waiting feature is not skipped.
        if (!StepLoop() && _isFeatureLoop)
            PlayerSaveDataStorage.LoopLevelFeatureID++;

        SaveStorage();
    }

    /// For the developers' level picker: a level of the table.
    public void SetAdminLevel(int level)
    {
        this.level = level;
        int feature = Features.IndexOf(GetConfigLevelID(level));
        if (feature < 0 && level > FirstLevelWithLateFeatures)
        {
            // Takes the last feature level before the chosen one. The default is -1 because 0 is a
            // valid position; if none is found, the counter stays.
            int nearest = Table.Take(level - 1).Select(entry => Features.IndexOf(entry.LevelID)).LastOrDefault(static known => known >= 0, -1);
            if (nearest >= 0)
                PlayerSaveDataStorage.LoopLevelFeatureID = nearest;
        }
        else
        {
            PlayerSaveDataStorage.LoopLevelFeatureID = Math.Max(feature, 0);
        }

        StepLoop();
        SaveStorage();
    }

    /// <summary>
    /// Gives 0 for an empty list, so callers make sure there is an entry before indexing.
    /// </summary>
    private static int Clamp(int index, int count) => Math.Max(0, Math.Min(index, count - 1));

    private bool StepLoop()
    {
        if (!IsLooped)
            return false;

        PlayerSaveDataStorage.LoopLevelID++;
        if (_isFeatureLoop)
            PlayerSaveDataStorage.IsLooped = false;

        return true;
    }

    private int GetLoopLevel(string asker, string what, int index, int totalLevelCount)
    {
        if (LoopLevels.ElementAtOrDefault(index) is { } level)
            return level.levelIndex;

        // Reached with an index outside the loop list. With an empty list, index 7 and 500 levels,
        // the answer is 7.
        Log.Warning($"{asker}: Invalid {what} {index}, returning safe value");
        return index <= 0 ? 1 : Math.Min(index, totalLevelCount);
    }
}
