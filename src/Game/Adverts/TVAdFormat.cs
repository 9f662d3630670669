/*
 * Tells the kinds of advert apart and names them for reports, where anything unlisted counts as
 * "Banner".
 */
namespace Scurry.Game.Adverts;

public enum TVAdFormat
{
    Interstitial,
    RewardedAd,
    Banner,
}

public static class AdFormatNames
{
    /// As reports call it.
    public static string Text(this TVAdFormat format) => format switch
    {
        TVAdFormat.Interstitial => "Fullscreen",
        TVAdFormat.RewardedAd => "Rewarded Video",
        _ => "Banner",
    };
}
