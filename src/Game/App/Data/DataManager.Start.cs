/*
 * Fills PlayerSaveDataStorage once, when Initialize calls Load, and carries over values that used
 * to live in the device settings. The steps depend on each other: start coins go into the old
 * settings, TakeOverOldStorage copies those into the record, and only then are streaks converted
 * and winnings paid. Marks in the settings and in the record keep each takeover from running
 * twice.
 */
using Scurry.Game.Analytics;
using Scurry.Game.Economy;

namespace Scurry.Game.App;

/// Finding the player's record at start, and bringing older versions' records into it.
public sealed partial class DataManager
{
    public int GetUfoBoosterCountPrefs() => GetOldStock("ufo_booster", JsonController.BoosterJsonData?.ufo);

    public int GetRainbowHoleBoosterCountPrefs() => GetOldStock("rainbowhole_booster", JsonController.BoosterJsonData?.rainbowHole);

    public int GetExtraSlotBoosterCountPrefs() => GetOldStock("extraslot_booster", JsonController.BoosterJsonData?.extraSlot);

    private static int GetOldStock(string key, BoosterData? booster) => Settings.GetInt(key, booster?.defaultCount ?? 1);

    private void Load()
    {
        JsonController ??= new JsonController();
        sound = Settings.GetInt(SoundKey, 1) == 1;
        vibration = Settings.GetInt(VibrationKey, 1) == 1;
        // A repeated call only rereads the two switches above.
        if (PlayerSaveDataStorage != null)
            return;

        PlayerSaveDataStorage = RarodoStorageManager.GetInstance().LoadStorage(JsonController.CompensationConfig.IsAutoClaim);
        // Must precede TakeOverOldStorage, which reads the coins written here from MoneyKey.
        GrantStartCoins();
        SaveStorage();
        TakeOverOldStorage();
        TakeOverStreaks();
        // Comes after the takeover, because AllDataSaved overwrites Currency and would wipe out
        // coins paid earlier.
        PayWinnings();
        isLoad = true;
    }

    private void PayWinnings()
    {
        var winnings = Winnings.Of(this);
        int coins = winnings.Coins;
        if (coins <= 0)
            return;

        // Emptied before SetMoney, which saves; the local copy is what gets paid and reported.
        winnings.Coins = 0;
        SetMoney(coins);
        Rarodo.Transaction("coin", level - 1, coins, Money, "level_end_ui");
    }

    private void GrantStartCoins()
    {
        if (!IsStartCurrecyPref())
            return;

        // Marked before the check below, so a restored record uses up the grant as well.
        StartCurrencyChanged();

        // Restored from the server: its coins were granted long ago.
        if (PlayerSaveDataStorage.IsDefaultDataSaved)
            return;

        Settings.Set(MoneyKey, JsonController.startCurrencyData);
        Count("coin", JsonController.startCurrencyData, Money, "game_start_currency");
    }

    private void TakeOverOldStorage()
    {
        if (PlayerSaveDataStorage.IsDefaultDataSaved)
            return;

        // GetNoAdsBuyPrefs is true when nothing was bought, and AllDataSaved turns it round. The
        // last argument is 0 once GrantStartCoins has set its mark, so the coins come from
        // MoneyKey.
        PlayerSaveDataStorage.AllDataSaved(
            Guid.NewGuid().ToString(),
            Settings.GetInt(LevelKey, 1),
            Settings.GetInt(MoneyKey),
            GetUfoBoosterCountPrefs(),
            GetRainbowHoleBoosterCountPrefs(),
            GetExtraSlotBoosterCountPrefs(),
            GetNoAdsBuyPrefs(),
            IsStartCurrecyPref() ? JsonController.startCurrencyData : 0);
    }

    private void TakeOverStreaks()
    {
        var record = PlayerSaveDataStorage;
        if (!record.winStreakSaved)
        {
            record.winStreakSaved = true;
            record.winStreak = Settings.GetInt("winstreak");
            SaveStorage();
        }

        if (!record.alienWinStreakMigrated)
        {
            // It used to hold the level at which the streak began.
            record.alienWinStreakMigrated = true;
            // A streak begun at level 33 becomes 7 at level 40. Zero means no streak and must stay
            // zero; the mark above prevents a second conversion, which would take the 7 for a
            // level.
            if (record.alienWinStreak != 0)
                record.alienWinStreak = Math.Max(0, level - record.alienWinStreak);

            SaveStorage();
        }
    }
}
