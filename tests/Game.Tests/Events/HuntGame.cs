/*
 * Sets up a game with a fixed hunt and offers the short cuts the hunt tests share. Begin joins the
 * hunt and hands out tokens, Play carries one board from shuffle to payment, and OpenMenu brings
 * up the screen for tests that tap. The static members read the ServiceLocator at each use, so
 * they follow whatever it holds after a restart.
 */
using Scurry.Game.App;
using Scurry.Game.Events.MeteorHunt;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Events;

/// A player of level 18 with a hunt from Monday to Monday, on small boards.
internal sealed class HuntGame : WeeksGame
{
    /// <summary>
    /// Gem values are positions in StackSizes, so on the first board the even cells 0, 2, 4 hold 10
    /// and the odd cells 1, 3, 5 hold 20. Tests choose their cells by this. The second board names
    /// three values for six cells, the third has no three alike, and the last entry is null.
    /// </summary>
    private const string Stages =
        """
        {
          "NormalStages": [
            { "StageID": 7, "StageSize": [3, 2], "Difficulty": 1, "StageGems": [0, 1, 0, 1, 0, 1] },
            { "StageID": 8, "StageSize": [3, 2], "StageGems": [0, 1, 0] },
            { "StageID": 9, "StageSize": [2, 2], "StageGems": [0, 1, 0, 1] },
            null
          ],
          "BonusStages": [{ "StageID": 3, "StageSize": [3, 1], "StageItems": [{ "ItemType": 40, "Quantity": 2 }, { "ItemType": 40, "Quantity": 2 }, { "ItemType": 40, "Quantity": 2 }] }]
        }
        """;

    /// <summary>
    /// With the multiplier of 3, the odd cells pay 60 gems, which passes the targets 20 and 30 and
    /// makes a bonus stage due. Another 30 reach 90 and finish the hunt.
    /// </summary>
    private const string Events =
        """
        {
          "IsActive": true,
          "Events": [
            { "IsActive": true, "EventName": "Free", "GemMultipliers": [0] },
            {
              "IsActive": true, "EventName": "Hunt", "EntranceLevel": 18, "RevealLevel": 15, "StartDayOfWeek": "Monday", "EndDayOfWeek": "Monday",
              "BonusStageFrequency": 2, "GemMultipliers": [1, 3], "StackSizes": [10, 20],
              "RewardList": [
                { "TargetGems": 20, "Items": [{ "ItemType": 10, "Quantity": 50 }] },
                { "TargetGems": 30, "Items": [{ "ItemType": 10, "Quantity": 70 }, { "ItemType": 110, "Quantity": 4 }] },
                { "TargetGems": 90, "Items": [] }
              ]
            }
          ]
        }
        """;

    public HuntGame()
        : base(level: 18, ("meteor_hunt_stage_config", Stages), ("meteor_hunt_event_config", Events))
    {
    }

    public static MeteorHuntManager Manager => ServiceLocator.MeteorHuntManager;

    public static MeteorHuntSaveData Hunt => Manager.Mediator.SaveData;

    public static MeteorHuntMediator Begin(int tokens)
    {
        Manager.TryInitializeEvent();
        Manager.Mediator.AddTokens(tokens);
        return Manager.Mediator;
    }

    /// <summary>
    /// The shuffle has to come first, as cells are refused before it. Each cell must open, so the
    /// tokens have to suffice and no match may be complete before the last one.
    /// </summary>
    public static void Play(params int[] cells)
    {
        Manager.Mediator.ShuffleStage();
        Assert.All(cells, static cell => Assert.True(Manager.Mediator.TryRevealMeteor(cell)));
        Manager.Mediator.ConfirmMatch();
    }

    public void OpenMenu(bool isToured = true)
    {
        var player = ServiceLocator.DataManager.PlayerSaveDataStorage;
        (player.IsDSTutorialShown, player.MeteorHuntTutorial) = (true, isToured);
        // Opening runs on its own and is not awaited, hence the wait for the menu panel and then
        // for what it plays on arrival.
        Home.Open().Forget();
        Assert.True(Game.Driver.WaitUntil(static () => MenuManager.instance != null && ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel), seconds: 2));
        Game.Driver.Wait(1.5f);
    }
}
