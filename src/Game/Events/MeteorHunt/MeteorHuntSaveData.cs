using Newtonsoft.Json;

namespace Scurry.Game.Events.MeteorHunt;

public sealed class MeteorHuntSaveData
{
    /// The event plays from this copy, so that later remote changes leave it alone.
    public MeteorHuntEventData? CurrentEventData;
    public string? EventID;
    public int CurrentTokenCount;
    public int CurrentGemCount;
    public int CurrentTokenMultiplierIndex;
    public int CurrentGemMultiplierIndex;
    public int CurrentStageIndex;
    public bool IsTutorialCompleted = true;
    public bool IsGemMultiplierLocked;

    /// False while the player still sees what lies where.
    public bool IsStageShuffled;
    public List<int> RevealedItemIndices = [];
    public List<int> CompletedStageIDs = [];
    public List<int> CompletedBonusStageIDs = [];
    public List<int> ClaimedRewardIndices = [];
    public int LastBonusRewardMilestone;
    public DateTime EventStartTime;
    public DateTime EventEndTime;
    public bool IsEventActive;
    public bool HasJoined;
    public bool IsCompleted;
    public int ConsecutiveWins;

    /// Won in levels, not yet flown to the balance.
    public int PendingTokens;
    public int PendingTokensPreX2;
    public MeteorHuntStageSnapshot? CurrentStageSnapshot;

    public void ResetForNewEvent(string eventId, DateTime startTime, DateTime endTime)
    {
        (EventID, EventStartTime, EventEndTime) = (eventId, startTime, endTime);
        IsGemMultiplierLocked = IsStageShuffled = false;
        CurrentTokenCount = CurrentGemCount = CurrentTokenMultiplierIndex = CurrentGemMultiplierIndex = CurrentStageIndex = 0;
        RevealedItemIndices.Clear();
        CompletedStageIDs.Clear();
        CompletedBonusStageIDs.Clear();
        ClaimedRewardIndices.Clear();
        LastBonusRewardMilestone = 0;
        IsEventActive = HasJoined = true;
        IsCompleted = false;
        ConsecutiveWins = PendingTokens = PendingTokensPreX2 = 0;
        CurrentStageSnapshot = null;
    }
}

/// The board of the current stage, enough to lay it out again.
public sealed class MeteorHuntStageSnapshot
{
    public int StageId;

    /// As they lie on the board now; null where items lie instead.
    [JsonProperty(NullValueHandling = NullValueHandling.Include)]
    public int[]? GemValues = [];
    public bool IsBonusStage;
    public int GridWidth = 3;
    public int GridHeight = 4;

    /// As they lie once the board is shuffled.
    public int[]? ConfigGemValues;
    public int[]? StackIndices;
    public int[]? ConfigStackIndices;
    public MeteorRewardItem[]? StageItems;
    public MeteorRewardItem[]? ConfigStageItems;
}
