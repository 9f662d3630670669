/*
 * Plays the weekly quest through its page and the menu: the first tour, the news of completed
 * quests, the stars and chest of a stage, and the change from one week to the next. Each test
 * makes a small game from quest texts, earns coins or uses a booster, and then taps as a player
 * would. Many end with CanPlay, since whatever the page has done, the player must be able to start
 * a level from the menu.
 */
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using static Scurry.Game.Tests.Events.WeeklyGame;

namespace Scurry.Game.Tests.Events;

/// The weekly quest as the player sees it.
public sealed class WeeklyPageTests
{
    [Fact]
    public void TheFirstTourLeadsToTheQuestsAndMakesThemCount()
    {
        using var game = new WeeklyGame(null, isToured: false, "UseBooster Ufo 3");
        game.OpenMenu();
        game.Game.Driver.Tap("Weekly Quest");
        foreach (string words in (string[])["Complete the quests\nand earn stars!", "Collect stars, complete stages\nand win amazing rewards!"])
        {
            game.Game.Driver.Wait(2);
            // Line breaks are turned into spaces on both sides, so it doesn't matter where the
            // page wraps the words.
            Assert.Contains(game.Game.Driver.Texts, text => text.Text.ReplaceLineEndings(" ") == words.ReplaceLineEndings(" "));
            game.Game.Driver.Tap(540, 1000);
        }

        game.Game.Driver.Wait(1);
        // Used after the tour, the booster counts at once, and the open page shows it as 1/3.
        Quests.TriggerUseBooster(BoosterType.Ufo);
        game.Game.Driver.Wait(0.5f);
        Assert.NotNull(game.Game.Driver.Find("1/3"));
        game.Game.Driver.Tap("Close");
        Assert.True(game.CanPlay());
    }

    /// Not at once: other events want to introduce themselves too.
    [Fact]
    public void WhoeverLeavesTheTourMeetsItAgain()
    {
        using var game = new WeeklyGame(null, isToured: false, "UseBooster Ufo 3");
        game.OpenMenu();
        game.Game.Driver.Tap("Weekly Quest");
        game.Game.Driver.Wait(2);
        game.Game.Driver.Tap("Close");
        Assert.True(game.CanPlay());
        // The visits are made one after the other as the array is filled. The tour stays away for
        // three of them and starts by itself on the fourth.
        bool[] tours = [.. Enumerable.Range(0, 4).Select(_ =>
        {
            game.OpenMenu();
            return ServiceLocator.TutorialSystemManager.IsRunningTutorial;
        })];
        Assert.Equal([false, false, false, true], tours);
    }

    /// Also of what is completed there, as by the coins of a gift.
    [Fact]
    public void TheMenuTellsOnceOfEveryCompletedQuest()
    {
        using var game = new WeeklyGame("EarnCoin a 20, EarnCoin b 40");
        ServiceLocator.DataManager.SetMoney(20);
        game.OpenMenu();
        Assert.NotNull(game.Game.Driver.Find("a, 20 times"));
        // Each call counts as 20 coins earned, so the second brings quest b to its 40 while the
        // menu is already open. Quest a must not be told of again.
        ServiceLocator.DataManager.SetMoney(20);
        Assert.True(game.Game.Driver.WaitUntil(() => game.Game.Driver.Find("b, 40 times") != null, seconds: 4));
        Assert.Null(game.Game.Driver.Find("a, 20 times"));
        game.Game.Driver.Wait(3);
        // A fresh visit would bring back any news that had not been marked as told.
        game.OpenMenu();
        Assert.Null(game.Game.Driver.Find("b, 40 times"));
    }

    [Fact]
    public void NothingComesUpOverTheNewsOfAQuest()
    {
        using var game = new WeeklyGame("EarnCoin a 20");
        // Changed in the running game: the orb is open from level 1 and a single win wakes it.
        // That makes its popup due in the same menu as the news of the quest.
        var orb = ServiceLocator.RainbowOrbManager.Config;
        (orb.isActive, orb.revealLevel, orb.unlockLevel, orb.activationThreshold) = (true, 1, 1, 1);
        Player.RainbowOrbTutorial = true;
        GameplayEvents.PublishLevelWin(default);
        ServiceLocator.DataManager.SetMoney(20);
        game.OpenMenu();
        var driver = game.Game.Driver;
        Assert.True(driver.WaitUntil(() => driver.Find("Great!") != null || driver.Find("a, 20 times") != null, seconds: 9));
        driver.Tap("Great!");
        // Once the orb's popup has been tapped away, the news must still come.
        Assert.True(driver.WaitUntil(() => driver.Find("a, 20 times") != null, seconds: 9));
    }

    /// The page hides the menu, which is closed and opened behind it.
    [Fact]
    public void TheMenuComesBackWhateverHappensBehindThePage()
    {
        using var game = new WeeklyGame("EarnCoin  20");
        game.OpenMenu();
        game.Game.Driver.Tap("Weekly Quest");
        game.Game.Driver.Wait(1);
        // Opens the menu a second time while the page still covers it, without closing the page
        // first.
        game.OpenMenu();
        Assert.True(game.CanPlay());
    }

    /// Two stars fly at once; leaving in the middle of it loses nothing.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheLastStarOpensTheChest(bool leaves)
    {
        using var game = new WeeklyGame("EarnCoin a 20, EarnCoin b 10", "EarnCoin c 999");
        // 20 coins complete both quests of the first stage, while 999 keeps the second stage from
        // ending too.
        ServiceLocator.DataManager.SetMoney(20);
        game.OpenMenu();
        var driver = game.Game.Driver;
        driver.Tap("Weekly Quest");
        driver.Wait(0.5f);
        driver.Tap("a, 20 times");
        driver.Wait(0.3f);
        driver.Tap("b, 10 times");
        driver.Wait(0.6f);
        // 0.6 seconds after the second tap a star is still on its way, so the chest must not have
        // come yet.
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.WeeklyChest));
        if (leaves)
        {
            // Closes the page before the chest has come. On the next visit the stage is complete
            // but unpaid, and the page offers the chest behind "Open".
            driver.Tap("Close");
            driver.Wait(1);
            driver.Tap("Weekly Quest");
            driver.Wait(0.5f);
            driver.Tap("Open");
        }

        // Read before the chest is collected, so the difference is the chest's 100 coins alone.
        int before = Player.Currency;
        Assert.True(driver.WaitUntil(() => driver.Find("Collect") != null, seconds: 4));
        driver.Wait(1);
        driver.Tap("Collect");
        Assert.Equal((before + 100, true), (Player.Currency, Weekly.StageProgressList[0].StageRewardsClaimed));
        driver.Wait(4);
        // With the chest collected, the page moves on to the next stage by itself.
        Assert.NotNull(driver.Find("c, 999 times"));
        driver.Tap("Close");
        Assert.True(game.CanPlay());
    }

    /// <summary>
    /// At 20 coins the stage is complete and its chest is still waiting when the week ends; at 19
    /// there is nothing to collect.
    /// </summary>
    [Theory]
    [InlineData(20, true)]
    [InlineData(19, false)]
    public void AWeekThatIsOverIsLeftBeforeTheNextBegins(int coins, bool hasChest)
    {
        using var game = new WeeklyGame("EarnCoin  20", "EarnCoin  999");
        ServiceLocator.DataManager.SetMoney(coins);
        game.Pass(days: 7);
        game.OpenMenu();
        var driver = game.Game.Driver;
        // The page comes up by itself only if a chest would be lost with the old week.
        Assert.Equal(hasChest, ServiceLocator.UIManager.IsActive(UITypes.WeeklyQuest));
        if (hasChest)
        {
            driver.Tap("Close");
            driver.Wait(0.5f);
            // Closing the page is not yet giving up: the old week stays until the player turns
            // down the last chance as well.
            Assert.Equal("2026-01-12 00:00:00", Weekly.EndDate);
            driver.Tap("Home");
            driver.Wait(1);
            Assert.Contains("lastchance_rejected, Level: 1, Parameters: event_name_id: w1, unclaimed_reward_count: 1", game.Reports);
        }

        // Either way the new week ends seven days after the old one, and nothing of the old week
        // stands between the player and the next level.
        Assert.Equal(("2026-01-19 00:00:00", true), (Weekly.EndDate, game.CanPlay()));
    }
}
