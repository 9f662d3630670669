using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.WeeklyQuest;

/// What quests count, by the name that is configured and saved.
public static class QuestKinds
{
    public const string UseBooster = "UseBooster";
    public const string WinLevel = "WinLevel";
    public const string CollectPeople = "CollectPeople";
    public const string FillHole = "FillHole";
    public const string EarnCoin = "EarnCoin";
    public const string CompleteMeteorHunt = "CompleteMeteorHunt";

    /// Some count only one booster, way to win or colour.
    private static readonly Dictionary<string, Type?> _parameters = new()
    {
        [UseBooster] = typeof(BoosterType),
        [WinLevel] = typeof(WinType),
        [CollectPeople] = typeof(ColorType),
        [FillHole] = typeof(ColorType),
        [EarnCoin] = null,
        [CompleteMeteorHunt] = null,
    };

    /// What is wrong with a quest, or null. The parameter comes out as it is saved.
    public static string? FindFault(string? type, string? parameter, out string name)
    {
        name = "";
        if (type == null || !_parameters.TryGetValue(type, out var kind))
            return $"Unknown quest type '{type}'";

        if (kind == null)
            return null;

        if (!Enum.TryParse(kind, parameter, ignoreCase: true, out object? value) || !Enum.IsDefined(kind, value))
            return $"Invalid {kind.Name} '{parameter}'";

        name = value.ToString()!;
        return null;
    }
}

/// Ways to win that quests can ask for. One win may be several of them.
public enum WinType
{
    Normal,
    FirstTry,

    /// Without a loss in between.
    Consecutive,
    Hard,
    VeryHard,
}
