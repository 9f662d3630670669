namespace Scurry.Game.Adverts;

/// What happens to an advert, in its usual order.
public enum AdvertStep
{
    Requested,
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    Paid,
    Clicked,
    Rewarded,
    Hidden,
    Expanded,
    Collapsed,
}

/// Told by a network, with the advert or with what went wrong.
public sealed record AdvertNews(TVAdFormat Format, AdvertStep Step, string Unit, AdInfo? Ad = null, AdError? Error = null);

/// An advert that a network has found. Revenue is in dollars, for being seen once.
public sealed record AdInfo(string Unit, string Network, string Creative, double Revenue)
{
    public string Format { get; init; } = "";

    public string Placement { get; init; } = "";

    public string NetworkPlacement { get; init; } = "";

    public string Precision { get; init; } = "";

    public long LatencyMs { get; init; }

    /// For being seen a thousand times, which is how adverts are compared.
    public double Ecpm => Revenue * 1000;
}

public sealed record AdError(string Code, string Message, int Number = -1)
{
    /// Another advert fills the screen.
    public const int AlreadyShowing = -23;

    public string LoadInfo { get; init; } = "";

    public long LatencyMs { get; init; }
}
