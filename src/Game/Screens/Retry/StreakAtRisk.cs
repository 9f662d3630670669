/*
 * Lists what winning in a row has brought and a lost level would take, and words the warning about
 * it. Entries hold functions instead of values, so the table is built once while names, amounts
 * and activity are read from the save data and managers at each use. Shown picks the active
 * entries, and Warn turns such a list into one sentence. IsAny goes by the streaks alone, so it
 * can be true while Shown is empty, as with a quest that is fully resolved.
 */
using Scurry.Game.App;
using Scurry.Game.Events.DynamicQuest;

namespace Scurry.Game.Screens;

/// Something that the player has by winning in a row, and loses with this level.
public sealed record StreakAtRisk(Func<string> Name, string Picture, Func<bool> IsActive, Func<string> Amount, bool IsMultiplier = false)
{
    /// <summary>
    /// The table has four entries: when all are active, the last one, the meteor multiplier, is
    /// left out.
    /// </summary>
    private const int MostShown = 3;

    /// The most valuable first.
    private static readonly StreakAtRisk[] _all =
    [
        new(static () => "Rainbow Orb", "rainbow", static () => ServiceLocator.RainbowOrbManager.IsAvailableInLevel, static () => ""),
        new(static () => "Alien Delivery", "ufo", static () => IsUfoStreak, static () => UfoGift),
        new(static () => $"{QuestName} multiplier", "scroll", static () => IsQuestStreak && !Quest.IsActiveEventFullyResolved(),
            static () => $"x{Math.Max(1, MathF.Round(ServiceLocator.DynamicQuestSystem.GetCurrentStreakMultiplier()))}", IsMultiplier: true),
        new(static () => "Meteor Hunt multiplier", "comet", static () => IsMeteorStreak,
            static () => $"x{ServiceLocator.MeteorHuntManager.TokenMultiplier}", IsMultiplier: true),
    ];

    /// What the player is warned of.
    public static IReadOnlyList<StreakAtRisk> Shown => [.. _all.Where(static streak => streak.IsActive()).Take(MostShown)];

    /// Wins in a row count even where there is nothing left to get for them.
    public static bool IsAny => IsUfoStreak || IsMeteorStreak || IsQuestStreak;

    private static DataManager Data => ServiceLocator.DataManager;

    private static DynamicQuestStorageData Quest => Data.PlayerSaveDataStorage.DynamicQuest;

    private static bool IsQuestStreak => !string.IsNullOrEmpty(Quest.activeEventId) && Quest.winStreak > 0;

    private static bool IsMeteorStreak =>
        ServiceLocator.MeteorHuntManager.IsEventActive && Data.PlayerSaveDataStorage.MeteorHuntSaveData.ConsecutiveWins > 0;

    /// <summary>
    /// The pattern also fails when there is no drop data, and then neither the level nor the streak
    /// is asked.
    /// </summary>
    private static bool IsUfoStreak =>
        Data.JsonController.UfoDropDataJson is { isActiveTest: true } drop && Data.level >= drop.activeLevel && Data.CalculateWinStreak() > 0;

    /// <summary>
    /// Takes the highest step that gives a rainbow and whose levelID the win streak, not the level,
    /// has reached. With such steps at 1, 3 and 5 and a streak of 4, step 3 counts. Empty when none
    /// is reached.
    /// </summary>
    private static string UfoGift
    {
        get
        {
            var drop = Data.JsonController.UfoDropDataJson;
            var reached = drop?.DropLevelsData?
                .Where(static step => step is { rainbowText: true, rainbowCount: > 0 })
                .Where(step => step.levelID <= Data.CalculateWinStreak())
                .MaxBy(static step => step.levelID);
            // Without drop data reached is null too, so drop is there whenever it is multiplied.
            return reached == null ? "" : $"+{reached.rainbowCount * drop!.rainbowCapacityPerDrop}";
        }
    }

    private static string QuestName
    {
        get
        {
            var definition = JsonController.DynamicQuestConfig.eventDefinitions?.FirstOrDefault(static entry => entry?.eventId == Quest.activeEventId);
            // Falls back to a general word when no definition matches the active event, or its
            // name is null or empty.
            return definition?.eventName is { Length: > 0 } name ? name : "Event";
        }
    }

    /// "You will lose your Rainbow Orb, Alien Delivery, and event multipliers!"
    public static string Warn(IReadOnlyList<StreakAtRisk> streaks)
    {
        // Two or more multipliers are told as one thing: Alien Delivery with both multipliers
        // reads "your Alien Delivery and event multipliers", while a single one keeps its own
        // name.
        string[] multipliers = [.. streaks.Where(static streak => streak.IsMultiplier).Select(static streak => streak.Name())];
        string[] lost =
        [
            .. streaks.Where(static streak => !streak.IsMultiplier).Select(static streak => streak.Name()),
            .. multipliers.Length > 1 ? ["event multipliers"] : multipliers,
        ];
        return lost switch
        {
            [] => "",
            [var one] => $"You will lose your {one}!",
            [var one, var two] => $"You will lose your {one} and {two}!",
            _ => $"You will lose your {string.Join(", ", lost[..^1])}, and {lost[^1]}!",
        };
    }
}
