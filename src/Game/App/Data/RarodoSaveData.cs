using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scurry.Game.Analytics;
using Scurry.Game.Economy;
using Scurry.Game.Events.BattlePass;
using Scurry.Game.Events.DynamicQuest;
using Scurry.Game.Events.MeteorHunt;
using Scurry.Game.Events.WeeklyQuest;

namespace Scurry.Game.App;

/// Everything the game remembers about the player. There is one; read and write it freely, then save.
public sealed class RarodoSaveData : IRarodoStorage
{
    /// Far more than anybody has, and still room to add as much.
    private const int Most = 1_000_000_000;

    /// By key. What no feature has asked for yet stays as it was read, also that of a newer version of the game.
    [JsonExtensionData]
    private Dictionary<string, object?> _features = [];

    public string Name { get; set; } = "PlayerOne";

    /// Counts from 1 and rises with every win.
    public int Level { get; set => field = Math.Clamp(value, 1, Most); } = 1;

    public int Currency { get; set => field = Math.Clamp(value, 0, Most); }

    public int UfoBooster { get; set => field = Math.Clamp(value, 0, Most); } = 1;

    public int RainbowBooster { get; set => field = Math.Clamp(value, 0, Most); } = 1;

    public int ExtraSlotBooster { get; set => field = Math.Clamp(value, 0, Most); } = 1;

    public bool IsDefaultDataSaved { get; set; }

    public bool IsStartCurrency { get; set; }

    public bool NoAds { get; set; }

    public bool HasPurchasedFromDirectStore { get; set; }

    public bool IsDSTutorialShown { get; set; }

    public int LoopLevelFeatureID { get; set; }

    public int LoopLevelID { get; set; }

    /// Finished passes through the loop levels.
    public int LoopID { get; set; }

    public int LastPlayedUniqueLevel { get; set; }

    public bool IsLooped { get; set; }

    public bool IsLevelLoaderMigrated { get; set; }

    public bool BattlePassTutorial;
    public bool BattlePassInfoShow;
    public bool SocialProfileTutorial;
    public bool WeeklyQuestTutorial;
    public bool MeteorHuntTutorial;
    public bool DQTutorial;
    public bool RainbowOrbTutorial;
    public bool RainbowOrbInGameTutorial;

    public string GameStartDate = "";
    public bool HearthSave;
    public string TimeSave = "";
    public int SaveHeart = 5;
    public string HearthStartTimeSave = "";
    public string LastActiveTime = "";
    public string LastLoginTime = "";
    public string HeartInfEnd = "";
    public string LastServerTime = "";

    public int winStreak;
    public bool winStreakSaved;

    /// The current level has not been failed yet.
    public bool firstTry = true;

    public int alienWinStreak;
    public bool alienWinStreakMigrated;
    public bool alienTutorial;
    public bool isNewAlienTutorialShown;
    public int AddInfHeartLiveOps;

    /// Still set at a start: the game was ended in the middle of a level.
    public bool IsLevelBeingPlayed;
    public string LastLevelID = "";
    public int levelMoveCountSave;
    public int levelSaveID;

    /// Of the first version of the battle pass.
    public BattlePassStorageData BattlePass { get; set; } = new();

    public BattlePassPlayerSaveData BattlePassStorage { get; set; } = new();

    public WeeklyEventStorageData WeeklyEvent { get; set; } = new();

    public LevelBackup LevelBackup { get; set; } = new();

    public HealthModel Health = new(true);

    public BattlePassUnClaimedData UnClaimedBattlepassData { get; set; } = new();

    public MeteorHuntSaveData MeteorHuntSaveData { get; set; } = new();

    public WelcomeBackSaveData WelcomeBack { get; set; } = new();

    public DynamicQuestStorageData DynamicQuest { get; set; } = new();

    public string X2BonusEndTime { get; set; } = "";

    public bool X2BonusCheater { get; set; }

    public string X2BonusLastCheckedTime { get; set; } = "";

    public string X2BonusSource { get; set; } = "";

    public int RainbowOrbProgress { get; set; }

    public bool RainbowOrbStarterShown { get; set; }

    public bool RainbowOrbActivationClaimPending { get; set; }

    public bool RainbowOrbProgressFlushPending { get; set; }

    public bool RainbowOrbUnlockedReported { get; set; }

    /// What a feature remembers for itself: a class with its first values, kept under a key that no other uses.
    /// Ask each time instead of holding on to it; a reset begins a new one.
    public T Record<T>(string key) where T : class, new()
    {
        if (_features.GetValueOrDefault(key) is T known)
            return known;

        var record = _features.GetValueOrDefault(key) is JObject stored ? RecordText.Read<T>(stored) : new T();
        _features[key] = record;
        return record;
    }

    /// Takes over what versions before the save record kept.
    public void AllDataSaved(string name, int level, int currency, int ufoBooster, int rainBooster, int extraBooster, bool noAds, int isStartCurrency)
    {
        IsDefaultDataSaved = true;
        Name = "Player" + name;
        Level = level;
        Currency = isStartCurrency >= 1 ? isStartCurrency : currency;
        (UfoBooster, RainbowBooster, ExtraSlotBooster) = (ufoBooster, rainBooster, extraBooster);
        LoopID = LastPlayedUniqueLevel = LoopLevelFeatureID = LoopLevelID = 0;
        IsStartCurrency = isStartCurrency == 0;
        NoAds = !noAds;
        IsLooped = false;
        Rarodo.SaveStorage();
    }

    /// Back to a new record, but for a few members that outlive it.
    public void ResetStorage()
    {
        var fresh = new RarodoSaveData
        {
            SaveHeart = 1,
            IsLevelLoaderMigrated = true,
            DQTutorial = DQTutorial,
            LastLevelID = LastLevelID,
            LevelBackup = LevelBackup,
            X2BonusSource = X2BonusSource,
        };

        foreach (var field in typeof(RarodoSaveData).GetFields())
            field.SetValue(this, field.GetValue(fresh));

        foreach (var property in typeof(RarodoSaveData).GetProperties())
            property.SetValue(this, property.GetValue(fresh));

        _features = [];
        Rarodo.SaveStorage();
    }
}

/// Where the player stood before the current order of levels.
public sealed class LevelBackup
{
    public int Level;
    public int LoopID;
    public int LoopLevelID;
    public int LoopLevelFeatureID;
    public bool IsLooped;
}

public sealed class BattlePassUnClaimedData
{
    public DateTime EndDate;
    public List<BattlePassItemValuesData> Items = [];
    public int Money;
}
