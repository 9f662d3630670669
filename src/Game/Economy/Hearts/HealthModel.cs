using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Who has given extra hearts.
public enum ModifierSource
{
    BattlePass,
    IAP,
    Reward,
    Other,
}

/// While active, levels cost no hearts.
public record struct InfiniteHealthModifier(bool IsActive, DateTime ExpirationDate);

/// Raises the most hearts a player can have to an amount, for a time.
public record struct ExtraHealthModifier(int ExtraHealthAmount, DateTime ExpirationDate, ModifierSource Source);

/// The player's hearts as they are saved.
public record struct HealthModel
{
    /// Full hearts, counted from now. Without init everything is empty.
    public HealthModel(bool init)
    {
        if (!init)
            return;

        CurrentHealth = 5;
        ExtraHealthModifiers = [];
        LastHealthUpdateTime = ServerTimev2.NowUtc;
    }

    [JsonProperty("currentHealth")]
    public int CurrentHealth { get; set; }

    [JsonProperty("infiniteHealth")]
    public InfiniteHealthModifier InfiniteHealth { get; set; }

    [JsonProperty("extraHealthModifiers")]
    public IReadOnlyList<ExtraHealthModifier>? ExtraHealthModifiers { get; set; }

    /// When the running wait for the next heart began.
    public DateTime LastHealthUpdateTime { get; set; }

    /// When the last level was started. The first date there is means never.
    public DateTime KillCheckTime { get; set; }
}
