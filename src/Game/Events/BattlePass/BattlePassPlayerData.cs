using Scurry.Game.Economy;

namespace Scurry.Game.Events.BattlePass;

public sealed class BattlePassPlayerSaveData
{
    /// By season, only those the player joined.
    public Dictionary<int, BattlePassPlayerData> BattlePasses = [];

    /// Reached in ended seasons but never taken.
    public List<ItemData> PendingRewards = [];
    public int PendingBankCoin;
}

public sealed class BattlePassPlayerData
{
    public int CurrentExp;

    /// How many tiers were reached.
    public int CurrentLevel;
    public List<int> ClaimedFreeRewards = [];
    public List<int> ClaimedPremiumRewards = [];
    public bool HasPremiumPass;

    /// The season is over, and what was left of it waits with the pending rewards.
    public bool IsFinished;
    public int BankCoin;

    /// The player has been told of the season.
    public bool IsStarted;
    public bool IsFinishPopupShown;
    public bool HasBankCompletedEventFired;
    public string? StartDate;
    public string? EndDate;
    public int ActivatedLevel;

    /// Won in levels, not yet flown to the pass.
    public int PendingExp;
    public int PendingExpPreX2;
}

/// The gold pass was paid for while the player had not joined a season yet. The next one gets it.
public sealed class PaidPass
{
    public const string Key = "PaidBattlePass";

    public bool IsWaiting;
}
