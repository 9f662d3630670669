using Newtonsoft.Json;

namespace Scurry.Game.App;

/// Which levels there are and in which order they come.
public sealed class RemoteLevelConfig
{
    /// Hard and very hard marks begin here.
    [JsonProperty(Required = Required.Always)]
    public int DifficultyUIStartLevel;
    public bool normalLevelTimerEnabled;

    /// Played once each.
    [JsonProperty(Required = Required.Always)]
    public List<LevelDef> UniqueLevels = [];

    /// Played over and over afterwards.
    [JsonProperty(Required = Required.Always)]
    public List<LoopLevelDef> LoopLevels = [];

    [JsonProperty(Required = Required.Always)]
    public FeatureUnlockDef[] FeatureUnlocks = [];

    /// There is always a next level to play, whatever somebody has written.
    internal bool IsComplete =>
        UniqueLevels.TrueForAll(static level => level != null)
        && LoopLevels.Count > 0 && LoopLevels.TrueForAll(static level => level?.LevelTime is { Length: > 0 });
}

public sealed class LevelDef
{
    public int LevelID;

    /// Seconds; -1 for no countdown.
    public int LevelTime;
}

public sealed class LoopLevelDef
{
    public int LevelID;

    /// Seconds by pass, the last one for all later passes; -1 for no countdown.
    public int[] LevelTime = [];
}

public sealed class FeatureUnlockDef
{
    public int FeatureID;

    /// Id of the level, not the player's level number.
    public int UnlockLevelID;
}
