/*
 * Gives remote settings and level data typed shapes, mostly plain public fields without logic. A
 * field initializer is what a reader sees when the JSON lacks that key. Json.NET matches keys by
 * member name, so renaming a field cuts it off from its value. The few computed members judge or
 * look up what was loaded: IsPlayable and IsFair tell whether the numbers can be used, and
 * GetCurrency picks a coin amount.
 */
using Scurry.Game.Economy;

namespace Scurry.Game.App;

public sealed class HealthConfig
{
    public int baseMaxHealth = 5;
    public int cooldownDurationMinutes = 30;

    /// <summary>
    /// Both must be at least 1; a single 0 or negative value makes the whole record unplayable.
    /// </summary>
    internal bool IsPlayable => baseMaxHealth > 0 && cooldownDurationMinutes > 0;
}

public sealed class KeepPlayingConfig
{
    public int clearCount = 2;
}

public sealed class CompensationConfig
{
    /// Gifts are shown at once; otherwise they wait for the game to ask for them.
    public bool IsAutoClaim = true;
}

/// Coins for a won level by its difficulty.
public sealed class LevelEconomyConfig
{
    private const int DefaultCurrency = 40;

    public List<LevelEconomyEntry>? LevelEconomy =
    [
        new() { LevelDifficulty = "normal", LevelCurrency = DefaultCurrency },
        new() { LevelDifficulty = "hard", LevelCurrency = DefaultCurrency },
        new() { LevelDifficulty = "veryhard", LevelCurrency = DefaultCurrency },
    ];

    /// <summary>
    /// Very hard wins when both flags are set. The first entry with exactly this lower-case name
    /// and an amount of 0 or more counts; null entries and negative amounts are passed over. A null
    /// list or no match gives 40.
    /// </summary>
    public int GetCurrency(bool isHard, bool isVeryHard)
    {
        string wanted = isVeryHard ? "veryhard" : isHard ? "hard" : "normal";
        return LevelEconomy?.Find(entry => entry is { LevelCurrency: >= 0 } && entry.LevelDifficulty == wanted)?.LevelCurrency ?? DefaultCurrency;
    }
}

public sealed class LevelEconomyEntry
{
    public string? LevelDifficulty;
    public int LevelCurrency;
}

public sealed class UpdatePopup
{
    public string? LastVersionIOS;
    public string? IOS_Url;
    public string? LastVersionDRD;
    public string? DRD_Url;
    public string? Header;
    public string? Message;
}

public sealed class BoosterJsonData
{
    /// <summary>
    /// A booster missing from the text stays null, and IsFair lets that pass, so readers must
    /// expect null.
    /// </summary>
    public BoosterData? extraSlot;
    public BoosterData? rainbowHole;
    public BoosterData? ufo;

    /// Nobody is paid for taking a booster, or begins with fewer than none.
    internal bool IsFair => new[] { extraSlot, rainbowHole, ufo }.All(static booster => booster is null or { currency: >= 0, defaultCount: >= 0 });
}

public sealed class BoosterData
{
    /// The booster is offered from this level on.
    public int activeLevel;

    /// What a new player has of it.
    public int defaultCount;

    /// Its price in coins.
    public int currency;
}

public sealed class AdminPanel
{
    /// Without one the panel stays locked.
    public string? AdminPanelPassword;
    /// <summary>
    /// GameInstaller combines this with the developer start, so false does not shut the panel for a
    /// developer.
    /// </summary>
    public bool isOpen;
}

public sealed class GameLevelData
{
    public List<LevelJsonData>? levels;
}

public sealed class LevelJsonData
{
    public string? LevelText;
    public int LevelID;
    public int LevelCurrency;
    /// <summary>
    /// Empty when the key is missing, but an explicit null in the JSON still arrives as null.
    /// </summary>
    public List<HoleData> HoleDatas = [];
    public bool hard;
    public bool veryhard;
}

public sealed class HoleData
{
    public bool isBomb;
    public int bombMoveCount;
    public string? color;
    public List<InnerHoleData> InnerHoleDatas = [];
}

public sealed class InnerHoleData
{
    public bool isBomb;
    public string? color;
    public int bombMoveCount;
}

/// Level ids by level number.
public sealed class GameLevelIndexData
{
    public List<LevelIndexData>? levels;
}

public sealed class LevelIndexData
{
    public string? LevelText;
    public int LevelID;
}

public sealed class LevelNewFeatureList
{
    /// <summary>
    /// Despite the name, LevelLoader compares these with level ids, not with positions or player
    /// levels.
    /// </summary>
    public List<int>? levelIndex;
}

public sealed class LevelLoopList
{
    public List<LoopLevel>? loopLevels;
}

public sealed class LoopLevel
{
    public int levelIndex;
    public bool isTimer;
    public List<float>? time;
}

/// The first version of the battle pass.
public sealed class BattlePassData
{
    public List<BattlePassItemData>? BattlePassItemData;
    public BattlePassBank? battlePassBank;
    public int startLevel;
    public int version;
    /// <summary>
    /// Both dates stay raw text; nothing here parses or checks them.
    /// </summary>
    public string? startDate;
    public string? endDate;
}

public sealed class BattlePassItemData
{
    public BattlePassItemValuesData? battlePassFreeData;
    public BattlePassItemValuesData? battlePassIapData;
    public int itemExp;
}

public sealed class BattlePassItemValuesData
{
    public FlatItemData? itemData;
}

public sealed class BattlePassBank
{
    public int maxExpValue;
    public int currentExpCurrency;
}

public sealed class TournamentRemoteData
{
    public int tournamentID;
    /// <summary>
    /// May be null, though the list inside it starts empty, so check this before reading itemData.
    /// </summary>
    public TournamentRewardsData? rewardsData;
    public int tournamentLevelsCurrency;
    public LevelLoopList? levelLoopList;
    public int tournamentStartLevelIndex;
}

public sealed class TournamentRewardsData
{
    public List<FlatItemData> itemData = [];
}
