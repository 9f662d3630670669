/*
 * Decides whether a returning player gets a gift, remembers the one on offer and gives it out
 * once. CheckEligibility yields a segment index, MarkPendingClaim saves it, and ClaimRewards
 * accepts only that saved index before it starts the cooldown. Time away is measured from the date
 * LastOnlineDateTracker read at the start of the session, because the saved date moves on during
 * play. Indices everywhere are places in the filtered Segments list.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Who comes back after some days finds a gift. It waits until it is taken, also over restarts.
public static class WelcomeBackService
{
    private static WelcomeBackConfig Config => JsonController.WelcomeBackConfig;

    /// <summary>
    /// Built anew on each read, without null entries. A null before a segment therefore doesn't
    /// count: in [null, A, B], A has index 0. The saved pending index follows the same counting.
    /// </summary>
    private static IReadOnlyList<WelcomeBackSegment> Segments => [.. (Config.Segments ?? []).OfType<WelcomeBackSegment>()];

    private static WelcomeBackSaveData Save => ServiceLocator.DataManager.PlayerSaveDataStorage.WelcomeBack;

    /// The segment counts only for those who are eligible; else it is -1.
    public static (bool IsEligible, int SegmentIndex) CheckEligibility()
    {
        Log.Info("[WelcomeBack] CheckEligibility started");
        var (segment, reason) = FindSegment();
        Log.Info("[WelcomeBack] " + reason);
        return (segment >= 0, segment);
    }

    /// <summary>
    /// Must come before ClaimRewards, which refuses an index that isn't pending. While it is 0 or
    /// more, LastOnlineDateTracker leaves LastOnlineDate where it is; -1 withdraws the offer.
    /// </summary>
    public static void MarkPendingClaim(int segmentIndex)
    {
        Save.PendingSegmentIndex = segmentIndex;
        ServiceLocator.DataManager.SaveStorage();
    }

    public static bool HasPendingClaim() => Save.PendingSegmentIndex >= 0;

    /// Given and closed in one; a second time there is nothing left to claim.
    public static void ClaimRewards(int segmentIndex)
    {
        if (segmentIndex < 0 || segmentIndex >= Segments.Count)
        {
            Log.Error($"[WelcomeBack] Invalid segment index: {segmentIndex}");
            return;
        }

        // After the first claim the saved index is -1, so a repeated call with the same index ends
        // here and gives nothing.
        if (Save.PendingSegmentIndex != segmentIndex)
            return;

        var segment = Segments[segmentIndex];
        var items = GetSegmentItems(segmentIndex);
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"[WelcomeBack] ClaimRewards: segmentIndex={segmentIndex}, itemCount={items.Count}, cooldown={segment.Cooldown}"));
        foreach (var item in items)
            Log.Info($"[WelcomeBack]   Reward: {item.ItemType} x{item.Quantity}");

        Rarodo.SaveTogether(() =>
        {
            Save.PendingSegmentIndex = -1;
            Save.LastClaimDate = DateTexts.Write(ServerTimev2.NowUtc);
            // The cooldown is copied into the save, so a later change of the config doesn't alter
            // the wait that follows this claim.
            Save.LastClaimCooldownDays = segment.Cooldown;
            GiverService.Give(items, "welcome_back");
        });
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"[WelcomeBack] ClaimRewards complete: LastClaimDate={Save.LastClaimDate}, cooldownDays={Save.LastClaimCooldownDays}"));
    }

    /// <summary>
    /// An index out of range, -1 included, or a segment without items gives an empty list, which
    /// FindSegment uses to recognise a gift that can't be given.
    /// </summary>
    public static IReadOnlyList<ItemData> GetSegmentItems(int segmentIndex) =>
        [.. Segments.ElementAtOrDefault(segmentIndex)?.Items?.OfType<WelcomeBackItem>().Select(static item => new ItemData { ItemType = (ItemType)item.ItemType, Quantity = item.Quantity }) ?? []];

    /// As the reports name it: "3_days".
    public static string GetRewardPeriod(int segmentIndex) => Segments.ElementAtOrDefault(segmentIndex) is { } segment
        ? segment.NotShownDays.ToString("0", CultureInfo.InvariantCulture) + "_days"
        : "0";

    public static int GetInactiveTimeDays()
    {
        // In a first session there is no start date, so the saved date, which moves on during
        // play, stands in.
        string since = LastOnlineDateTracker.SessionStartLastOnlineDate is { Length: > 0 } start ? start : Save.LastOnlineDate;
        // The cast cuts off the part of a day: 3.9 days are reported as 3. An unreadable date
        // gives 0.
        return DateTexts.TryRead(since, out var last) ? (int)(ServerTimev2.NowUtc - last).TotalDays : 0;
    }

    /// <summary>
    /// The order of the checks matters. Being offline or flagged holds back even a pending gift,
    /// without dropping it. A pending gift then skips the config switch, the level and the
    /// cooldown, since it was already offered.
    /// </summary>
    private static (int Segment, string Reason) FindSegment()
    {
        if (!Utils.IsConnected())
            return (-1, "Not eligible: device is offline");

        if (Save.IsTimeCheater)
            return (-1, "Not eligible: time cheater flag is set");

        // A gift that is no longer on offer can't be shown, and must not keep others back.
        if (HasPendingClaim() && GetSegmentItems(Save.PendingSegmentIndex).Count == 0)
            MarkPendingClaim(-1);

        if (HasPendingClaim())
            return (Save.PendingSegmentIndex, $"Eligible: pending claim from previous session, segmentIndex={Save.PendingSegmentIndex}");

        if (!Config.IsActive)
            return (-1, "Not eligible: config IsActive=false");

        int level = ServiceLocator.DataManager.level;
        if (Config.UnlockLevel >= 1 && level < Config.UnlockLevel)
            return (-1, $"Not eligible: player level {level} < required {Config.UnlockLevel}");

        return FindSegment(LastOnlineDateTracker.SessionStartLastOnlineDate, ServerTimev2.NowUtc);
    }

    /// <summary>
    /// Finds the segment from the dates alone. Each way out carries a reason for the log, and -1
    /// stands for no gift.
    /// </summary>
    private static (int Segment, string Reason) FindSegment(string lastOnline, DateTime now)
    {
        if (lastOnline.Length == 0)
            return (-1, "Not eligible: no SessionStartLastOnlineDate (first session)");

        // Without a readable claim date this stays the earliest possible date, so the last visit
        // decides alone.
        var start = DateTime.MinValue;
        if (DateTexts.TryRead(Save.LastClaimDate, out var claimed))
        {
            double daysSinceClaim = (now - claimed).TotalDays;
            if (daysSinceClaim < Save.LastClaimCooldownDays)
                return (-1, string.Create(CultureInfo.InvariantCulture, $"Not eligible: cooldown active, daysSinceClaim={daysSinceClaim:F1}, cooldown={Save.LastClaimCooldownDays}"));

            // A negative cooldown counts as 0, so the start never lies before the claim.
            start = claimed.AddDays(Math.Max(0, Save.LastClaimCooldownDays));
        }

        if (!DateTexts.TryRead(lastOnline, out var last))
            return (-1, $"Not eligible: failed to parse SessionStartLastOnlineDate={lastOnline}");

        // Days of the cooldown don't count as days away.
        start = last > start ? last : start;
        // Claimed on day 0 with a cooldown of 7, last here on day 2, back on day 9: counting
        // starts on day 7, so 2 days count and not 7.
        double inactivity = (now - start).TotalDays;
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"[WelcomeBack] Inactivity={inactivity:F2} days (lastOnline={start:O}, now={now:O})"));
        // Segments without items are left out here, so an empty one can't win over a shorter one
        // that has something to give.
        var reached = Segments.Index().Where(entry => inactivity >= entry.Item.NotShownDays && GetSegmentItems(entry.Index).Count > 0).ToArray();
        if (reached.Length == 0)
            return (-1, string.Create(CultureInfo.InvariantCulture, $"Not eligible: no segment matched (inactivity={inactivity:F2} days, segments={Segments.Count})"));

        // The longest wait that was reached wins, wherever it stands in the config: with 3, 7 and
        // 14 days and 8.5 days away, it is the 7. Of equal waits the first is taken.
        var (index, best) = reached.MaxBy(static entry => entry.Item.NotShownDays);
        return (index, string.Create(CultureInfo.InvariantCulture, $"Eligible: segmentIndex={index}, requiredDays={best.NotShownDays}, inactivity={inactivity:F2} days"));
    }
}
