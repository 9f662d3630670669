namespace Scurry.Game.Economy;

/// The gift for players who come back after some days.
public sealed class WelcomeBackConfig
{
    public bool IsActive;

    /// Below 1: from the first level on.
    public int UnlockLevel;
    public List<WelcomeBackSegment> Segments = [];
}

public sealed class WelcomeBackSegment
{
    public float NotShownDays;
    public float Cooldown;
    public List<WelcomeBackItem> Items = [];
}

public sealed class WelcomeBackItem
{
    public int ItemType;
    public int Quantity;
}

public sealed class WelcomeBackSaveData
{
    public string LastOnlineDate = "";
    public bool HasEverBeenOnline;
    public bool IsTimeCheater;
    public string LastClaimDate = "";
    public float LastClaimCooldownDays;

    /// The gift that was shown but not taken yet; -1 for none.
    public int PendingSegmentIndex = -1;
}
