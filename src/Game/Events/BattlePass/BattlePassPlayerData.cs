using Scurry.Game.Economy;

namespace Scurry.Game.Events.BattlePass;

public sealed class BattlePassPlayerSaveData
{
    /// By season, only those the player joined.
    public Dictionary<int, BattlePassPlayerData>? BattlePasses = [];

    /// Reached in ended seasons but never taken.
    public List<ItemData>? PendingRewards = [];
    public int PendingBankCoin;
}

public sealed class BattlePassPlayerData
{
    public int CurrentExp;
    public int CurrentLevel;
    public List<int>? ClaimedFreeRewards;
    public List<int>? ClaimedPremiumRewards;
    public bool HasPremiumPass;
    public bool IsFinished;
    public int BankCoin;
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
