using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Analytics;

/// The publisher's services as the game speaks to them.
public static class Rarodo
{
    private static bool _savesTogether;

    static Rarodo() => GameLoop.Ended += static () => OnCollectibleClaimed = null;

    /// The player has taken a gift from the server.
    public static event Action? OnCollectibleClaimed;

    public static void Event(string type, int level, Params parameters, string originalLevelId = "")
    {
        if (originalLevelId.Length > 0)
            parameters.Set("original_level_id", originalLevelId);

        RarodoCore.Instance?.Events.Add(type, level, parameters.Values);
    }

    /// Coins or boosters that came (a positive amount) or went, and what the player has now.
    public static void Transaction(string type, int level, long amount, long finalAmount, string source)
    {
        if (RarodoCore.Instance == null)
            RarodoLog.LogError("RARODO", "A transaction before the services have started is lost.");

        Event("transaction", level, Params.New()
            .Set("type", type)
            .Set("amount", amount)
            .Set("final_amount", finalAmount)
            .Set("source", source));
    }

    /// Whatever is saved in here reaches the disk in one piece, at the end: a crash can't leave half of it.
    public static void SaveTogether(Action changes)
    {
        if (_savesTogether)
        {
            changes();
            return;
        }

        _savesTogether = true;
        try
        {
            changes();
        }
        finally
        {
            _savesTogether = false;
            SaveStorage();
            FlushSettings();
        }
    }

    /// Writes what is kept beside the record.
    public static void FlushSettings()
    {
        if (!_savesTogether)
            Platform.Current.Settings.Flush();
    }

    public static void SaveStorage()
    {
        if (_savesTogether)
            return;

        RarodoLog.Log("STORAGE", "Saving storage data");
        RarodoStorageManager.GetInstance().SaveStorage();
    }

    public static int GetPendingCollectiblesCount() => RarodoStorageManager.GetInstance().Collectibles.Count;

    public static bool HasPendingCollectibles() => GetPendingCollectiblesCount() > 0;

    public static IReadOnlyList<CollectibleInfo> GetPendingCollectibles() => RarodoStorageManager.GetInstance().Collectibles.Waiting;

    public static void ClaimNextCollectible()
    {
        bool hasOne = HasPendingCollectibles();
        RarodoStorageManager.GetInstance().Collectibles.ClaimNext();
        if (!hasOne)
            return;

        Event("collectible_claimed", -1, Params.New());
        OnCollectibleClaimed?.Invoke();
    }
}
