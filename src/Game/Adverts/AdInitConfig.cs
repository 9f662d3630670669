namespace Scurry.Game.Adverts;

/// What is looked for as soon as adverts can be had.
public sealed record AdInitConfig
{
    public bool LoadsInterstitial { get; init; } = true;

    public bool LoadsRewarded { get; init; } = true;

    public bool LoadsBanner { get; init; }
}
