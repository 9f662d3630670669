namespace Scurry.Game.Adverts;

/// Bids for an advert before the networks are asked.
public interface IPreBid
{
    void Start(string appId);

    /// Always answers, with a setting for the network and its value: the bid, or why there is none.
    void AskFor(string slot, int width, int height, Action<string, string> answer);
}

/// Always bids the same.
public sealed class LocalPreBid : IPreBid
{
    public void Start(string appId)
    {
    }

    public void AskFor(string slot, int width, int height, Action<string, string> answer) => answer("amazon_ad_response", $"{slot} {width}x{height} 1.00");
}
