namespace Scurry.Game.Gameplay.Journey;

public enum LevelResult
{
    Unknown,
    Win,
    Fail,
}

/// One played level: how it stood at the start, what the player did, and how it ended.
public sealed class JourneySession
{
    /// 32 hexadecimal digits.
    public string? SessionId { get; set; }

    public string? CreatedAtUtc { get; set; }

    public int SchemaVersion { get; set; } = 1;

    public StartSnapshot? Snapshot { get; set; }

    public List<JourneyEvent> Events { get; set; } = [];

    public long DurationMs { get; set; }

    public LevelResult Result { get; set; }

    public int MoveCount { get; set; }

    public int FailCount { get; set; }
}

/// What of the player's record shapes a level, as it was when the level began.
public sealed class StartSnapshot
{
    public int LevelId { get; set; }

    public int PlayerLevel { get; set; }

    public int AlienWinStreak { get; set; }

    public int WinStreak { get; set; }

    public int UfoBoosterCount { get; set; }

    public int RainbowBoosterCount { get; set; }

    public int ExtraSlotBoosterCount { get; set; }

    public int LoopLevelId { get; set; }

    public int LoopId { get; set; }

    public int LastPlayedUniqueLevel { get; set; }

    public bool IsLooped { get; set; }

    /// The level file, where it may have changed by the time somebody looks at the recording.
    public string? LevelJsonText { get; set; }

    public Dictionary<string, string?> PinnedRemoteConfig { get; set; } = [];

    public int RngSeed { get; set; }

    public string? CapturedAtUtc { get; set; }
}
