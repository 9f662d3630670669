/*
 * Keeps a yes or no for each tour id, in one of two stores. An id in the table is a flag on the
 * player's save record, another id is a number in the platform settings. Contains and Set make the
 * same lookup, so what one writes the other reads; Remember is Set followed by saving the storage.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Tutorials;

/// Which tours the player has seen to their end. Those of live events travel with the save record, the others stay
/// on this machine.
internal static class SeenTutorials
{
    /// <summary>
    /// Ids are matched exactly, case included. Getter and setter of an entry must name the same
    /// property, or a tour marked as seen would still read as unseen.
    /// </summary>
    private static readonly Dictionary<string, (Func<RarodoSaveData, bool> Get, Action<RarodoSaveData, bool> Set)> _inRecord = new()
    {
        ["DSTutorial"] = (static record => record.IsDSTutorialShown, static (record, isSeen) => record.IsDSTutorialShown = isSeen),
        ["BattlePassInfo"] = (static record => record.BattlePassInfoShow, static (record, isSeen) => record.BattlePassInfoShow = isSeen),
        ["BattlePassTutorial"] = (static record => record.BattlePassTutorial, static (record, isSeen) => record.BattlePassTutorial = isSeen),
        ["WeeklyQuestTutorial"] = (static record => record.WeeklyQuestTutorial, static (record, isSeen) => record.WeeklyQuestTutorial = isSeen),
        ["MeteorHuntTutorial"] = (static record => record.MeteorHuntTutorial, static (record, isSeen) => record.MeteorHuntTutorial = isSeen),
        ["DQTutorial"] = (static record => record.DQTutorial, static (record, isSeen) => record.DQTutorial = isSeen),
        ["RainbowOrbTutorial"] = (static record => record.RainbowOrbTutorial, static (record, isSeen) => record.RainbowOrbTutorial = isSeen),
        ["RainbowOrbInGameTutorial"] = (static record => record.RainbowOrbInGameTutorial, static (record, isSeen) => record.RainbowOrbInGameTutorial = isSeen),
    };

    public static bool Contains(string tutorialId) => _inRecord.TryGetValue(tutorialId, out var flag)
        ? flag.Get(ServiceLocator.DataManager.PlayerSaveDataStorage)
        : Platform.Current.Settings.GetInt(KeyOf(tutorialId)) == 1;

    /// From now on, whatever becomes of the game.
    public static void Remember(string tutorialId)
    {
        Set(tutorialId, true);
        // For ids in the table, Set changes just the record in memory, so without this step their
        // flag would not be stored.
        ServiceLocator.DataManager.SaveStorage();
    }

    public static void Set(string tutorialId, bool isSeen)
    {
        if (_inRecord.TryGetValue(tutorialId, out var flag))
        {
            flag.Set(ServiceLocator.DataManager.PlayerSaveDataStorage, isSeen);
            return;
        }

        // Contains takes 1 alone as seen, so 0 puts the tour back to unseen.
        Platform.Current.Settings.Set(KeyOf(tutorialId), isSeen ? 1 : 0);
        Platform.Current.Settings.Flush();
    }

    private static string KeyOf(string tutorialId) => $"tutorial_completed_{tutorialId}";
}
