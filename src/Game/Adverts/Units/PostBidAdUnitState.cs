namespace Scurry.Game.Adverts;

/// One unit of a chain.
internal sealed class PostBidAdUnitState(int index, string id, string name, FloorMultiplier floor, int maxRetries, int maxFailCycles)
{
    public const int Unlimited = -1;

    public int Index => index;

    public string Id => id;

    /// As reports call it.
    public string Name => name;

    public FloorMultiplier Floor => floor;

    /// What the last advert it found pays; 0 before.
    public double LastEcpm { get; set; }

    /// What was asked of its last advert; 0 before.
    public double LastLoadMultiplier { get; set; }

    public int RetryAttempts { get; set; }

    /// How many rounds in a row it found nothing.
    public int ConsecutiveFailCycles { get; set; }

    public int MaxConsecutiveFailCycles => maxFailCycles;

    public bool UseRetry()
    {
        bool isLeft = maxRetries == Unlimited || RetryAttempts < maxRetries;
        RetryAttempts = isLeft ? RetryAttempts + 1 : 0;
        return isLeft;
    }
}
