/*
 * Loads and saves the HealthModel for HealthSystem. Load picks one of the two copies and writes it
 * over the other; Save writes both and flushes the settings. The copy in the settings is written
 * online and offline alike, the player's record only with a connection. Each write to the settings
 * is stamped with the server time, which IsOwnCopyValid checks on the next Load.
 */
using System.Globalization;
using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Keeps the hearts twice: in the player's record, and beside it with the time of writing. The second wins, unless
/// it comes from the future: then somebody has played with the clock while offline.
internal sealed class HeartStore(DataManager data)
{
    /// <summary>
    /// Under a new name a copy already on the device would no longer be found, and the record would
    /// be loaded instead.
    /// </summary>
    private const string HeartsKey = "HEALTH_LOCAL_SAVE";
    private const string TimeKey = "HEALTH_SAVE_TIMESTAMP";

    private static readonly TimeSpan _toleratedDrift = TimeSpan.FromMinutes(5);

    private static KeyValueStore Settings => Platform.Current.Settings;

    public HealthModel Load()
    {
        if (!IsOwnCopyValid())
        {
            var recorded = data.PlayerSaveDataStorage.Health;
            // Stamps the copy anew, so that a time from the future does not spoil the next load
            // too.
            SetOwnCopy(recorded);
            Rarodo.FlushSettings();
            Log.Info("[HealthSystem] Loaded from server and updated local cache");
            return recorded;
        }

        var hearts = ReadOwnCopy();
        SaveToRecord(hearts);
        Log.Info("[HealthSystem] Loaded from local storage and synced to server");
        return hearts;
    }

    /// Both reach the disk together.
    public void Save(HealthModel hearts)
    {
        SetOwnCopy(hearts);
        SaveToRecord(hearts);
        Rarodo.FlushSettings();
    }

    private static bool IsOwnCopyValid()
    {
        if (!Settings.Has(HeartsKey) || !Settings.Has(TimeKey))
            return false;

        // Adjusted to UTC because the subtraction below ignores time zones.
        if (!DateTime.TryParse(Settings.GetText(TimeKey), CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var written))
        {
            Log.Warning("[HealthSystem] Invalid timestamp in local storage");
            return false;
        }

        // Positive means in the future: 4 minutes ahead pass, 6 do not. A stamp from the past
        // gives a negative value and passes however old it is.
        var ahead = written - ServerTimev2.NowUtc;
        if (ahead <= _toleratedDrift)
            return true;

        Log.Warning(string.Create(CultureInfo.InvariantCulture, $"[HealthSystem] Time travel detected: Saved time is {ahead.TotalMinutes:F1} minutes in the future"));
        return false;
    }

    private HealthModel ReadOwnCopy()
    {
        try
        {
            // The nullable type lets a stored JSON null fall back to the record, as broken JSON
            // does below.
            return JsonConvert.DeserializeObject<HealthModel?>(Settings.GetText(HeartsKey)) ?? data.PlayerSaveDataStorage.Health;
        }
        catch (JsonException e)
        {
            Log.Warning($"[HealthSystem] Failed to load local health data: {e.Message}. The player's record serves instead.");
            return data.PlayerSaveDataStorage.Health;
        }
    }

    private void SaveToRecord(HealthModel hearts)
    {
        // Offline the record falls behind; a later Load or Save with a connection can bring it up
        // to date.
        if (!Utils.IsConnected())
            return;

        data.PlayerSaveDataStorage.Health = hearts;
        data.SaveStorage();
    }

    private static void SetOwnCopy(HealthModel hearts)
    {
        Settings.Set(HeartsKey, JsonConvert.SerializeObject(hearts));
        Settings.Set(TimeKey, DateTexts.Write(ServerTimev2.NowUtc));
    }
}
