/*
 * Drives the dynamic quest through its buttons and texts, the way a player would. A test builds a
 * QuestGame, earns stars with Win, opens the menu and taps, then checks both what is on screen and
 * the stored state in Quest and Player. Waits between taps let animations run, so their lengths
 * decide which moment of the flow a test reaches. Restart stands for a killed game and Pass for
 * time going by, after which the saved state has to carry on correctly.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Events.DynamicQuest;
using static Scurry.Game.Tests.Events.QuestGame;
using static Scurry.Game.Tests.Events.WeeksGame;

namespace Scurry.Game.Tests.Events;

/// The dynamic quest by taps.
public sealed class DynamicQuestPageTests
{
    /// <summary>
    /// Level 25 is one below the unlock, so a tap on the locked button must not open the start
    /// popup. At 26 the same "0 / 5" button first leads into the tour, and once DQTutorial is set
    /// it leads to the popup with the rules.
    /// </summary>
    [Fact]
    public void ANewPlayerIsShownAroundOnce()
    {
        using var game = new QuestGame();
        Player.level = 25;
        Player.PlayerSaveDataStorage.DQTutorial = false;
        game.OpenMenu();
        game.Tap("Unlock At Level 26");
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.DQEventStartPopup));

        Player.level = 26;
        game.OpenMenu();
        game.Game.Driver.Wait(2);
        game.Tap("0 / 5");
        game.Tap("Tap to continue");
        game.Tap("Close");
        Assert.True(Player.PlayerSaveDataStorage.DQTutorial);

        // The second visit taps the same button without a "Tap to continue", which shows that the
        // tour does not start again.
        game.Game.Driver.Wait(2);
        game.Tap("0 / 5");
        Assert.NotNull(game.Game.Driver.Find("Every level you win brings a star.\nWin in a row for more of them!"));
        game.Tap("Play");
        Assert.True(game.Game.Driver.WaitUntil(static () => ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel), seconds: 5));
    }

    [Fact]
    public void TheTourEndsAtThePlayersOwnStep()
    {
        // Twelve steps at 5, 10 and so on up to 60 make a long path. The player has no stars yet,
        // so the tour has to come to rest on the first step, "5 stars to go".
        string steps = string.Join(", ", Enumerable.Range(1, 12).Select(static step => $$"""{ "requiredProgress": {{step * 5}}, "rewardData": { "amount": 10 } }"""));
        using var game = new QuestGame($$"""{ "isEnabled": true, "eventDefinitions": [{ "eventId": "q", "themeId": "stars", "startDayOfWeek": "Monday", "startTime": "10:00", "endDayOfWeek": "Monday", "endTime": "10:00", "rewardSteps": [{{steps}}] }] }""");
        Player.PlayerSaveDataStorage.DQTutorial = false;
        game.OpenMenu();
        game.Game.Driver.Wait(2);
        game.Tap("0 / 5");
        game.Tap("Tap to continue");
        Assert.NotNull(game.Game.Driver.Find("5 stars to go"));
    }

    /// <summary>
    /// Without reward steps there is nothing left to reach, so the button reads "Completed" from
    /// the start. The tour must still finish and be stored as seen, or it would come back at each
    /// visit.
    /// </summary>
    [Fact]
    public void TheTourOfAQuestWithoutPrizesEnds()
    {
        using var game = new QuestGame("""{ "isEnabled": true, "eventDefinitions": [{ "eventId": "q", "startDayOfWeek": "Monday", "startTime": "10:00", "endDayOfWeek": "Monday", "endTime": "10:00" }] }""");
        Player.PlayerSaveDataStorage.DQTutorial = false;
        game.OpenMenu();
        game.Game.Driver.Wait(2);
        game.Tap("Completed");
        game.Tap("Tap to continue");
        Assert.True(Player.PlayerSaveDataStorage.DQTutorial);
    }

    /// Wherever the game is killed: while tokens fly, the bar fills, prizes are shown, or fly.
    [Theory]
    [InlineData(1.2f, false)]
    [InlineData(3, false)]
    [InlineData(6, false)]
    [InlineData(0.1f, true)]
    [InlineData(0.9f, true)]
    [InlineData(3, true)]
    public void PrizesArePaidOnceThoughTheGameIsKilled(float seconds, bool isClaimed)
    {
        // In the first three cases the kill comes after the menu opens, in the others after the
        // tap on "Claim". Fourteen wins bring enough stars for the whole path, so the outcome must
        // be the same wherever the cut falls: progress 20 and 80 coins more than before.
        using var game = new QuestGame();
        int coins = Player.Money;
        Win(14);
        game.OpenMenu();
        if (isClaimed)
            game.Tap("Claim");

        game.Game.Driver.Wait(seconds);
        game.Restart(day: 0.001);
        // Read before the menu opens again. If the claim was already stored when the game was
        // killed, no prize screen comes up and a tap on "Claim" would find nothing.
        bool isLeft = Quest.pendingFullscreenRewards.Count > 0;
        game.OpenMenu();
        if (isLeft)
            game.Tap("Claim");

        game.Game.Driver.Wait(5);
        Assert.Equal((20, coins + 80, 0), (Quest.activeProgress, Player.Money, Quest.pendingFullscreenRewards.Count));
        Assert.True(ServiceLocator.HealthSystem.IsUnlimitedHealthActive());
        game.Tap("Play");
    }

    /// The page closes with its quest, and prizes of the old one come under its own name.
    [Fact]
    public void AQuestThatEndsGivesWayToTheNext()
    {
        // Four wins bring 5 stars, just the first step. After the claim the button reads "0 / 5"
        // again, because it counts within the current step and not from the quest's start.
        using var game = new QuestGame();
        Win(4);
        game.OpenMenu();
        game.Tap("Claim");
        game.Game.Driver.Wait(4);
        game.Tap("0 / 5");
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.DQEventOverlay));

        // These wins leave a prize of the first quest unclaimed when its time runs out. The single
        // win further down earns one in the quest that follows, so two prize screens have to come,
        // the older first.
        Win(5);
        Quests.FlushPendingTokens(animated: true);
        game.Pass(days: 4);
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.DQEventOverlay));
        Assert.Equal("end", Quest.activeEventId);

        Win();
        game.OpenMenu();
        foreach (string name in (string[])["Star Week", "end"])
        {
            Assert.True(game.Game.Driver.WaitUntil(() => game.Game.Loop.Scenes.First<DQRewardFullscreen>()?.Object.InChildren<Ribbon>()?.Title.Text == name, seconds: 8));
            game.Tap("Claim");
        }

        game.Tap("Play");
    }

    /// <summary>
    /// The cases are a quest list that is absent, null tiers and steps, and negative or zero
    /// numbers with a null step. A page may refuse to open for such data, so "Close" is tapped only
    /// if it is active. What counts is that "Play" can still be reached at the end.
    /// </summary>
    [Theory]
    [InlineData("""{ "isEnabled": true }""")]
    [InlineData("""{ "isEnabled": true, "multiplierTiers": [null], "eventDefinitions": [{ "eventId": "q", "startDayOfWeek": "Monday", "startTime": "10:00", "endDayOfWeek": "Monday", "endTime": "10:00", "rewardSteps": null }] }""")]
    [InlineData("""{ "isEnabled": true, "multiplierTiers": [{ "multiplier": -3 }], "eventDefinitions": [{ "eventId": "q", "startDayOfWeek": "Monday", "startTime": "10:00", "endDayOfWeek": "Monday", "endTime": "10:00", "rewardSteps": [{ "requiredProgress": -4, "rewardData": { "amount": 0 } }, { "requiredProgress": 0 }, null] }] }""")]
    public void OddValuesKeepNobodyFromPlaying(string quests)
    {
        using var game = new QuestGame(quests);
        Win(2);
        game.OpenMenu();
        game.Game.Driver.Wait(5);
        foreach (string page in (string[])[UITypes.DQEventOverlay, UITypes.DQEventStartPopup])
        {
            ServiceLocator.UIManager.Show(page);
            game.Game.Driver.Wait(1);
            if (ServiceLocator.UIManager.IsActive(page))
                game.Tap("Close");
        }

        game.Tap("Play");
    }
}
