/*
 * Keeps the eCPMs of interstitial and rewarded adverts in two lists, which are read from a file at
 * construction and saved after each accepted value. Add appends the newest at the end and trims
 * the list to the window; Describe and RewardedAverage read from that end. The window is taken
 * from the remote config at each use, so it can change while the lists are held.
 */
using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// What the last adverts that were seen paid. It is remembered until the next start.
public sealed class RecentEcpms
{
    private const string FileName = "recent_shown_ecpms";
    private const int Most = 20;
    private const double Highest = 10_000;

    private readonly Snapshot _shown = Load();

    /// <summary>
    /// A configured 0 becomes 1, and 50 becomes 20.
    /// </summary>
    private static int Window => Math.Clamp(RemoteConfig.GetInt("vosk_recent_shown_ecpm_count", 3), 1, Most);

    /// 0 when none was seen yet.
    public double RewardedAverage => _shown.rewardedEcpms.TakeLast(Window).DefaultIfEmpty(0).Average();

    /// <summary>
    /// 10,000 itself still counts; NaN fails the comparison and does not.
    /// </summary>
    public static bool IsValid(double ecpm) => ecpm is > 0 and <= Highest;

    public void Add(TVAdFormat format, double ecpm)
    {
        if (!IsValid(ecpm))
            return;

        var list = format == TVAdFormat.RewardedAd ? _shown.rewardedEcpms : _shown.interstitialEcpms;
        list.Add(ecpm);
        // The surplus is cut from the front, where the oldest are: four values with a window of 3
        // lose the first.
        list.RemoveRange(0, Math.Max(0, list.Count - Window));
        Utils.SaveToFile(FileName, JsonConvert.SerializeObject(_shown));
    }

    internal void Describe(Ilrd record)
    {
        record.RecentInterstitialEcpms = Recent(_shown.interstitialEcpms);
        record.RecentRewardedEcpms = Recent(_shown.rewardedEcpms);
    }

    private static double[]? Recent(List<double> list) => list.Count == 0 ? null : [.. list.TakeLast(Window)];

    private static Snapshot Load()
    {
        try
        {
            var read = Utils.IsFileExists(FileName) ? JsonConvert.DeserializeObject<Snapshot>(Utils.ReadFromFile(FileName) ?? "") : null;
            return new Snapshot { interstitialEcpms = Valid(read?.interstitialEcpms), rewardedEcpms = Valid(read?.rewardedEcpms) };
        }
        catch (JsonException e)
        {
            RarodoLog.LogError("TVADS-EVENTS", $"Failed to load persisted recent ecpms: {e.Message}");
            // Deleted so that the next start does not fail on the same text again.
            Utils.DeleteFile(FileName);
            return new Snapshot();
        }
    }

    /// <summary>
    /// Turns a missing list into an empty one. It keeps up to 20 values whatever the window is, and
    /// the next Add to that list trims it.
    /// </summary>
    private static List<double> Valid(List<double>? list) => [.. (list ?? []).Where(IsValid).TakeLast(Most)];

#pragma warning disable IDE1006 // The names are those of the file.
    private sealed class Snapshot
    {
        public List<double> interstitialEcpms = [];
        public List<double> rewardedEcpms = [];
    }
#pragma warning restore IDE1006
}
