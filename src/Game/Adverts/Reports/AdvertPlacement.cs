/*
 * Follows one request for a fullscreen advert up to its outcome and sends an analytics event at
 * each turn. Asked stores who asked and Found the mediation's details; Report sends them with the
 * id and the result so far. The id is fixed for the life of the object, so RewardedAdverts puts a
 * new object in its place for the next request.
 */
using System.Security.Cryptography;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Where the advert that comes next was asked for, and what became of it.
public sealed class AdvertPlacement(TVAdFormat format)
{
    private const string Letters = "0123456789ABCDEFGHJKMNPQRSTVWXYZ";

    private string _mediation = "";

    public enum Outcome
    {
        None = -1,
        Success,
        LoadFailed,
        ShowFailed,
    }

    public string Uuid { get; } = NewUlid();

    /// Of rewarded adverts only, as is the item.
    public string Category { get; private set; } = "";

    public string Source { get; private set; } = "";

    public string Item { get; private set; } = "";

    public Outcome Result { get; set; } = Outcome.None;

    /// A time and some chance, so that later ones sort behind earlier ones.
    public static string NewUlid()
    {
        Span<byte> bytes = stackalloc byte[16];
        RandomNumberGenerator.Fill(bytes);
        // The upper half is the timestamp moved up by 16 bits with two random bytes below it, the
        // lower half eight more random bytes. Ids with the same timestamp therefore sort by
        // chance.
        var number = new UInt128((ulong)Utils.Timestamp() << 16 | BitConverter.ToUInt16(bytes), BitConverter.ToUInt64(bytes[8..]));
        return string.Create(26, number, static (text, rest) =>
        {
            // Five bits give one letter, filled from the right, so the highest bits come first and
            // the text sorts like the number. 26 letters could hold 130 bits, so the first one
            // carries only the top three and lies between 0 and 7.
            for (int i = text.Length - 1; i >= 0; i--, rest >>= 5)
                text[i] = Letters[(int)(rest & 31)];
        });
    }

    public void Found(AdInfo ad) => _mediation = $"{ad.Creative}|{ad.Network}|{ad.Placement}";

    public void Asked(string source, string category = "", string item = "")
    {
        (Source, Category, Item) = (source, category, item);
        Report(format == TVAdFormat.RewardedAd ? "tapped" : "show_called");
    }

    public void Failed()
    {
        // Set before the report, which sends the result along.
        Result = Outcome.ShowFailed;
        Report("show_failed");
    }

    /// Closed, or closed without a reward.
    public void Ended()
    {
        Result = Outcome.Success;
        Report(format == TVAdFormat.RewardedAd ? "skipped" : "closed");
    }

    private void Report(string what)
    {
        bool isRewarded = format == TVAdFormat.RewardedAd;
        var parameters = Params.New();
        if (isRewarded)
            parameters.Set("ad_placement_category", Category);

        parameters.Set("ad_placement_source", Source);
        if (isRewarded)
            parameters.Set("ad_placement_item", Item);

        parameters.Set("mediation_info", $"{_mediation}|{Uuid}").Set("result", (int)Result);
        Rarodo.Event($"ad_placement_{(isRewarded ? "rewarded" : "interstitial")}_ad_{what}", MonitoringUtils.GetInstance().CurrentLevel.level, parameters);
    }
}
