/*
 * Starts a game on a calendar of two weekly quests and gives tests short ways to drive it. The
 * constructor hands the calendar to the base class, which supplies the game, then marks two tours
 * as shown and saves. Tests open the menu, tap by text and raise a lost level, then read the
 * outcome from the quest state. The static accessors go through the service locator, so they are
 * of use only once the game has been built.
 */
using Scurry.Game.App;
using Scurry.Game.Events.DynamicQuest;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Events;

/// A player of level 26 with two short quests, from Monday to Friday and over the weekend.
internal sealed class QuestGame : WeeksGame
{
    /// <summary>
    /// The two windows meet: one ends on Friday at 10:00 as the other starts. Its lists also hold
    /// null entries, tiers from high to low, "Currency" in two spellings, an amount of -1 and a
    /// step without a reward, so a reader of this data has to cope with each of them.
    /// </summary>
    private const string Calendar =
        """
        {
          "isEnabled": true,
          "multiplierTiers": [{ "streakThreshold": 5, "multiplier": 2 }, null, { "streakThreshold": 3, "multiplier": 1.5 }],
          "eventDefinitions": [
            null,
            {
              "eventId": "week", "eventName": "Star Week", "entranceLevel": 26, "revealLevel": 23, "themeId": "stars",
              "startDayOfWeek": "Monday", "startTime": "10:00", "endDayOfWeek": "Friday", "endTime": "10:00",
              "rewardSteps": [
                { "requiredProgress": 5, "rewardData": { "rewardType": "Currency", "amount": 50 } },
                { "requiredProgress": 10, "rewardData": { "rewardType": "HeartMinutes", "amount": 15 } },
                { "requiredProgress": 20, "rewardData": { "rewardType": "currency", "amount": 30 } }
              ]
            },
            {
              "eventId": "end", "entranceLevel": 26, "themeId": "chips",
              "startDayOfWeek": "Friday", "startTime": "10:00", "endDayOfWeek": "Monday", "endTime": "10:00",
              "rewardSteps": [null, { "requiredProgress": 1, "rewardData": { "rewardType": "UfoBooster", "amount": 2 } }, { "requiredProgress": 2, "rewardData": { "amount": -1 } }, { "requiredProgress": 9 }]
            }
          ]
        }
        """;

    public QuestGame(string quests = Calendar)
        : base(level: 26, ("dynamic_quest_data", quests))
    {
        (Player.PlayerSaveDataStorage.IsDSTutorialShown, Player.PlayerSaveDataStorage.DQTutorial) = (true, true);
        // Written out at once, so that the two flags don't depend on a later save.
        Player.SaveStorage();
    }

    public static DynamicQuestSystem Quests => ServiceLocator.DynamicQuestSystem;

    public static DynamicQuestStorageData Quest => Quests.State;

    public static DataManager Player => ServiceLocator.DataManager;

    public static void Lose() => GameplayEvents.OnLevelFail.Raise();

    public void OpenMenu()
    {
        Home.Open().Forget();
        // The task of opening is not awaited, so what counts is the menu being there and its panel
        // being active.
        Assert.True(Game.Driver.WaitUntil(static () => MenuManager.instance != null && ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel), seconds: 3));
    }

    /// As soon as it can be tapped.
    public void Tap(string text, float within = 12)
    {
        // The message is put together after the wait, so it lists the texts on the screen when the
        // time ran out.
        Assert.True(Game.Driver.WaitUntil(() => Game.Driver.Find(text) != null, within), $"\"{text}\" is not among {string.Join(" / ", Game.Driver.Texts.Select(static seen => seen.Text))}");
        Game.Driver.Wait(1);
        Game.Driver.Tap(text);
        Game.Driver.Wait(0.5f);
    }
}
