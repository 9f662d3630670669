/*
 * Fetches gifts from the server, holds them in order, offers the first one on screen and applies
 * it to the player's record when it is taken. Request fills the queue through Receive; OfferNext
 * shows the head without removing it, and ClaimNext dequeues it, applies it and offers the one
 * after. An offer needs both the record from Begin and a Dialog, which may arrive in either order.
 * Ids of claimed gifts are kept in the settings, so a gift that the server lists again is reported
 * again instead of being given twice.
 */
using Newtonsoft.Json.Linq;
using Scurry.Engine;

namespace Scurry.Game.App;

#pragma warning disable IDE1006

/// A gift from the server: a small change to the player's record.
public sealed class Collectible
{
    public int id;
    public string? message;
    public List<KV>? payload;
    public string? button_name;
}

/// One member of the record, by its path, and what becomes of it.
public sealed class KV
{
    public string key = "";
    public JToken? value;

    /// "add", "set" or nothing: numbers are added, everything else is set.
    public string? operation;
}

public sealed record CollectibleInfo(int Id, string? Message, string? ButtonName, IReadOnlyDictionary<string, object?> Payload);

/// Gifts that wait for the player to take them.
public sealed class CollectibleQueue
{
    private const string Tag = "RARODO-StorageManager";
    private const string ClaimedKey = "RARODO_CLAIMED_COLLECTIBLES";

    private readonly Queue<Collectible> _waiting = [];
    private RarodoSaveData? _record;
    /// <summary>
    /// When false, OfferNext shows nothing and gifts stay queued until ClaimNext is called.
    /// </summary>
    private bool _autoClaim = true;

    /// Shows a gift and calls back when the player takes it. Set once there is a screen to show it on.
    public Action<CollectibleInfo, Action>? Dialog
    {
        get;
        set
        {
            // Gifts may have come in before there was a screen, so the first is offered now;
            // without a record Begin does it later.
            field = value;
            if (_record != null)
                OfferNext();
        }
    }

    public int Count => _waiting.Count;

    public IReadOnlyList<CollectibleInfo> Waiting => [.. _waiting.Select(Describe)];

    /// <summary>
    /// Ids joined by commas, such as "3,8", read afresh from the settings on each use; an empty
    /// text gives no ids.
    /// </summary>
    private static IEnumerable<string> Claimed => Platform.Current.Settings.GetText(ClaimedKey).Split(',', StringSplitOptions.RemoveEmptyEntries);

    public async Task Request()
    {
        // Also stops when there is no core, which GenericNetworkManager and Wrap both need.
        if (RarodoCore.Instance?.IsStorageRemoteEnabled != true)
            return;

        var listed = await new GenericNetworkManager<List<Collectible>>().PostWithResponse(
            BackendSettings.Current.Url("liveops", "/api/v2/collectibles"),
            RarodoData.Wrap(new BaseData()),
            StorageMirror.Timeout);
        if (listed.IsSuccess)
            Receive(listed.data);
        else
            RarodoLog.LogError("RARODO-CollectibleOps", $"Failed to get collectibles due to: {listed.errorMessage}");
    }

    /// Takes the first gift.
    public void ClaimNext()
    {
        if (_record == null || !_waiting.TryDequeue(out var gift))
        {
            RarodoLog.Log(Tag, "No collectibles available to claim.");
            return;
        }

        Claim(gift, _record);
        OfferNext();
    }

    internal void Begin(RarodoSaveData record, bool autoClaim)
    {
        (_record, _autoClaim) = (record, autoClaim);
        OfferNext();
    }

    private void Receive(List<Collectible>? gifts)
    {
        if (gifts == null)
        {
            RarodoLog.LogError("RARODO-CollectibleOps", "Response data is null");
            return;
        }

        // If gifts were already waiting, the first has had its offer, and a second call would show
        // it again.
        bool wasEmpty = _waiting.Count == 0;
        // The filter runs lazily, between one Enqueue and the next, so an id that comes twice in
        // the same answer is queued once.
        foreach (var gift in gifts.Where(gift => gift != null && _waiting.All(other => other.id != gift.id)))
        {
            // Drops empty entries and those without a key, because Describe builds a dictionary
            // and a null key would throw there.
            gift.payload?.RemoveAll(static change => change?.key == null);

            // The server did not hear that this one was taken.
            if (Claimed.Contains(Text(gift.id)))
                Report(gift).Forget();
            else
                _waiting.Enqueue(gift);
        }

        if (wasEmpty && _record != null)
            OfferNext();
    }

    private void OfferNext()
    {
        if (!_waiting.TryPeek(out var gift))
            RarodoLog.Log(Tag, "No more collectibles to show.");
        else if (!_autoClaim)
            RarodoLog.Log(Tag, "AutoClaim disabled. Collectibles queued for manual claim.");
        else
            Dialog?.Invoke(Describe(gift), () => Take(gift));
    }

    /// <summary>
    /// An offer may be answered late or twice; only the gift still at the head, compared by
    /// reference, goes on to be claimed.
    /// </summary>
    private void Take(Collectible gift)
    {
        if (_waiting.TryPeek(out var first) && first == gift)
            Analytics.Rarodo.ClaimNextCollectible();
    }

    /// The gift and the note that it was taken are saved together; only then the server hears of it.
    private static void Claim(Collectible gift, RarodoSaveData record)
    {
        // Remembered before the changes, as any of them may set the level; only then must the
        // level progress be moved to match, and never below level 1.
        int level = record.Level;
        foreach (var change in gift.payload ?? [])
            RecordChange.Apply(record, change);

        if (record.Level != level)
        {
            LevelLoader.MoveTo(Math.Max(1, record.Level), record, JsonController.RemoteLevelConfig);
            Log.Info($"[CompensationPopup] SyncLevelProgress: Set to level {record.Level}, UniqueProgress={record.LastPlayedUniqueLevel}, LoopID={record.LoopID}, LoopLevelID={record.LoopLevelID}");
        }

        var settings = Platform.Current.Settings;
        // The id is noted before the flush, so that record and note go out together: "3,8" and
        // gift 12 become "3,8,12".
        settings.Set(ClaimedKey, string.Join(',', Claimed.Append(Text(gift.id))));
        RarodoStorageManager.GetInstance().SaveStorage();
        // If the flush fails the server is not told, and so still counts the gift as unclaimed.
        if (settings.Flush())
            Report(gift).Forget();
    }

    /// <summary>
    /// Nobody waits for this, and a failure is only logged: the id stays in Claimed, so the next
    /// Receive that lists the gift reports it again.
    /// </summary>
    private static async Task Report(Collectible gift)
    {
        var told = await new GenericNetworkManager<JToken>().PostWithResponse(
            BackendSettings.Current.Url("liveops", $"/api/v2/collectibles/{gift.id}/claim"),
            RarodoData.Wrap(new BaseData()));
        RarodoLog.Log(Tag, told.IsSuccess ? $"Collectible {gift.id} claimed" : $"Collectible {gift.id} not reported: {told.errorMessage}");
    }

    private static string Text(int id) => id.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// Keys may repeat in a payload, and a dictionary would refuse that, so they are grouped and
    /// the last value is the one shown.
    /// </summary>
    private static CollectibleInfo Describe(Collectible gift) => new(
        gift.id,
        gift.message,
        gift.button_name,
        (gift.payload ?? []).GroupBy(change => change.key).ToDictionary(same => same.Key, same => same.Last().value?.ToObject<object>()));
}
