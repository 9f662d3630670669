/*
 * Changes the player's coins, boosters and switches and tells the rest of the game about it.
 * Initialize loads the record before it calls onReady; until then the properties that read
 * PlayerSaveDataStorage have nothing to read. A normal change goes through the record, whose
 * setters limit the values, then is saved, and then raises a signal, so listeners find the new
 * state. Sound, vibration and a few marks live in the device settings instead.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;

namespace Scurry.Game.App;

/// The player's belongings. Everybody reads the record freely; what changes them goes through here, so that it is
/// saved, counted and heard of.
public sealed partial class DataManager : IManager
{
    /// <summary>
    /// These texts name values already stored on devices. Changing one makes its readers fall back
    /// to their defaults.
    /// </summary>
    private const string SoundKey = "sound";
    private const string VibrationKey = "vibration";
    /// <summary>
    /// Holds no amount, only the mark that start coins were dealt with: 0 or missing means not yet.
    /// The old coins are under MoneyKey.
    /// </summary>
    private const string CurrencyKey = "currency";
    private const string MoneyKey = "money";
    private const string LevelKey = "level";
    private const string NoAdsKey = "no_ads";
    private const string NoAdsOfferKey = "no_ads_offer";

    /// Tournament screens are shown in their own colours.
    public bool isTournament;

    public readonly Signal NoAdsPurchasedAction = new();
    public Action? BattlePassIAPPurchasedAction;
    public Action? BattlePassInfoAction;
    public readonly Signal OnCurrencyChanged = new();
    public readonly Signal OnBoosterChanged = new();
    public readonly Signal<int> CoinsEarned = new();

    /// Everything is as on the first day.
    public event Action? GameDataReset;

    public bool IsReady => true;

    public JsonController JsonController { get; private set; } = null!;

    /// A replay puts a copy here for as long as it lasts. Only the player's own record is ever saved.
    public RarodoSaveData PlayerSaveDataStorage { get; internal set; } = null!;

    public bool sound { get; private set; }

    public bool vibration { get; private set; }

    public bool isLoad { get; private set; }

    public bool GetDeliveryUfo { get; set; }

    public bool IsAnimatedExp { get; set; }

    public bool IsCollectBattlePassItems { get; set; }

    /// <summary>
    /// The record keeps this between 1 and a billion. Setting it does not save; the caller has to.
    /// </summary>
    public int level
    {
        get => PlayerSaveDataStorage.Level;
        set => PlayerSaveDataStorage.Level = value;
    }

    public int Money => PlayerSaveDataStorage.Currency;

    public int GetUfoBoosterCount => PlayerSaveDataStorage.UfoBooster;

    public int GetRainbowBoosterCount => PlayerSaveDataStorage.RainbowBooster;

    public int GetExtraSlotBoosterCount => PlayerSaveDataStorage.ExtraSlotBooster;

    public bool GetNoAdsBuy => PlayerSaveDataStorage.NoAds;

    public bool GetStartCurrecy => PlayerSaveDataStorage.IsStartCurrency;

    private static KeyValueStore Settings => Platform.Current.Settings;

    public void Initialize(GameInstaller installer, Action onReady)
    {
        Load();
        Log.Info("DataManager Initialized");
        onReady();
    }

    /// The part of the player's record that belongs to a feature.
    public T Record<T>(string key) where T : class, new() => PlayerSaveDataStorage.Record<T>(key);

    public void SaveStorage() => Rarodo.SaveStorage();

    /// More coins, or fewer.
    public void SetMoney(int money)
    {
        // Adds to what is there, despite the name. The sum is made in long and cut to the int
        // range, then the record limits it: 100 coins and -300 leave 0, not a debt.
        PlayerSaveDataStorage.Currency = Sum(Money, money);
        SaveStorage();
        OnCurrencyChanged.Raise();
        // Spending raises OnCurrencyChanged alone. The amount passed on is the one asked for, even
        // if the record's upper limit let in less.
        if (money >= 1)
            CoinsEarned.Raise(money);
    }

    /// For developers: exactly so many coins.
    public void SetMoneyGM(int money)
    {
        // Replaces the amount and does not raise CoinsEarned, so listeners to earnings do not take
        // it for income.
        PlayerSaveDataStorage.Currency = money;
        SaveStorage();
        OnCurrencyChanged.Raise();
    }

    public void AddUfoBooster(int count, string source)
    {
        PlayerSaveDataStorage.UfoBooster = Sum(GetUfoBoosterCount, count);
        // The final amount is read back from the record, so it is the limited one, while count is
        // reported as given.
        Count("UfoBooster", count, GetUfoBoosterCount, source);
        SaveBoosters();
    }

    public void AddRainbowHoleBooster(int count, string source)
    {
        PlayerSaveDataStorage.RainbowBooster = Sum(GetRainbowBoosterCount, count);
        Count("RainbowBooster", count, GetRainbowBoosterCount, source);
        SaveBoosters();
    }

    public void AddExtraSlotBooster(int count, string source)
    {
        PlayerSaveDataStorage.ExtraSlotBooster = Sum(GetExtraSlotBoosterCount, count);
        Count("ExtraSlotBooster", count, GetExtraSlotBoosterCount, source);
        SaveBoosters();
    }

    /// For recording videos: one or two more of each.
    public void CreativeBoosterCounts()
    {
        var random = GameLoop.Current.Random;
        // The upper bound of Next is exclusive, so this gives 1 or 2. Nothing is saved or counted
        // here; only the signal is raised.
        PlayerSaveDataStorage.UfoBooster += random.Next(1, 3);
        PlayerSaveDataStorage.RainbowBooster += random.Next(1, 3);
        PlayerSaveDataStorage.ExtraSlotBooster += random.Next(1, 3);
        OnBoosterChanged.Raise();
    }

    public void SetSound(bool isOn)
    {
        Switch(SoundKey, isOn);
        sound = isOn;
    }

    public void SetVibration(bool isOn)
    {
        Switch(VibrationKey, isOn);
        vibration = isOn;
    }

    /// <summary>
    /// True until StartCurrencyChanged has run on this device; a missing key reads as 0.
    /// </summary>
    public bool IsStartCurrecyPref() => Settings.GetInt(CurrencyKey) == 0;

    public void StartCurrencyChanged() => Settings.Set(CurrencyKey, 1);

    public void UpdateLastLoginTime()
    {
        // Written in a format that DateTexts.TryParse knows, since IsReturningPlayer reads it back
        // that way.
        PlayerSaveDataStorage.LastLoginTime = DateTexts.WriteSeconds(GetSecureServerTime());
        SaveStorage();
    }

    /// <summary>
    /// An empty or unreadable time, as in a new record, counts as not returning. Exactly absentDays
    /// away is enough.
    /// </summary>
    public bool IsReturningPlayer(float absentDays) =>
        DateTexts.TryParse(PlayerSaveDataStorage.LastLoginTime, out var last) && (GetSecureServerTime() - last).TotalDays >= absentDays;

    /// For developers: the first day again.
    public void ResetGameData()
    {
        // Also removes the start-coin mark, so IsStartCurrecyPref is true again. The event comes
        // last, so its listeners find settings, record and health already reset.
        Settings.DeleteAll();
        PlayerSaveDataStorage.ResetStorage();
        ServiceLocator.HealthSystem.ResetAllHealthData();
        GameDataReset?.Invoke();
    }

    private static void Switch(string key, bool isOn)
    {
        // Flushed at once instead of waiting for a later write of the settings.
        Settings.Set(key, isOn ? 1 : 0);
        Settings.Flush();
    }

    /// However much is given, nobody has less for it.
    private static int Sum(int owned, int more) => int.CreateSaturating((long)owned + more);

    private void SaveBoosters()
    {
        // Saved before the signal, so a listener that fails cannot cost the player the booster.
        SaveStorage();
        OnBoosterChanged.Raise();
    }

    private void Count(string type, int amount, int finalAmount, string source) =>
        Rarodo.Transaction(type, level, amount, finalAmount, source);
}
