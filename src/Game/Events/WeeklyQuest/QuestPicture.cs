/*
 * Picks the picture for a quest from its QuestType and, where the kind needs one, its Parameter.
 * Boosters, wins and colours are parsed from Parameter as enum names, while coin and meteor quests
 * do not read it.
 */
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events.WeeklyQuest;

/// What a quest is about, in one picture.
internal static class QuestPicture
{
    /// <summary>
    /// Enum.Parse throws on an empty or unknown name, so Parameter must fit the kind. A QuestType
    /// without a case of its own is taken for a win and parsed as a WinType.
    /// </summary>
    public static Toy Of(QuestProgress quest, float size) => quest.QuestType switch
    {
        QuestKinds.UseBooster => new Toy(BoosterWords.Of(Enum.Parse<BoosterType>(quest.Parameter)).Picture, size),
        QuestKinds.CollectPeople => Coloured("person-jump", quest, size),
        QuestKinds.FillHole => Coloured("kind-white-box", quest, size),
        QuestKinds.EarnCoin => new Toy("coin", size),
        QuestKinds.CompleteMeteorHunt => new Toy("comet", size),
        _ => new Toy(Enum.Parse<WinType>(quest.Parameter) switch
        {
            WinType.FirstTry => "medal-gold",
            WinType.Consecutive => "fire",
            WinType.Hard => "muscle",
            WinType.VeryHard => "skull",
            _ => "trophy",
        }, size),
    };

    private static Toy Coloured(string picture, QuestProgress quest, float size) =>
        new(picture, size) { Colour = Palette.Of(Enum.Parse<ColorType>(quest.Parameter)) };
}
