/*
 * Plays the battle pass as a player does, by tapping labels in order, and checks the outcome in
 * the player's data. Each test has its own PassGame, whose Restart goes on with the same player at
 * a later time. KnowPass marks the introduction as seen, so a test that calls it gets straight to
 * the page, while the others go through "Let's go!" first. Points are given through Pass, without
 * playing levels.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using static Scurry.Game.Tests.Events.PassGame;

namespace Scurry.Game.Tests.Events;

/// The battle pass by taps.
public sealed class BattlePassScreenTests
{
    /// <summary>
    /// Several tests tap this last, which shows that no popup is left in the way of the menu.
    /// </summary>
    private const string Menu = "Play";

    [Fact]
    public void ANewPlayerIsShownAroundAndBuysTheGoldPass()
    {
        // The first tier now asks for 0 points, so a new player can claim its 100 coins during the
        // tour. Replace changes every match, so the pattern takes in the prize as well as the
        // number.
        using var game = new PassGame(seasons: Template.Replace("""100, "FreeItem": { "Items": [{ "ItemType": 10, "Quantity": 100 }""", """0, "FreeItem": { "Items": [{ "ItemType": 10, "Quantity": 100 }"""));
        int coins = Player.Money;
        game.OpenMenu();
        game.Tap("Gold Pass", "Let's go!", "Claim", "Tap to continue", "Tap to continue", "Golden prize 0");
        Assert.Equal((coins + 100, true), (Player.Money, Pass.GetPlayerData()!.IsStarted));

        game.Tap("$7.99", "Buy", "Great!");
        Assert.True(Pass.IsPremiumActive());
        Assert.NotNull(game.Game.Driver.Find("ACTIVATED"));

        // From the open page straight to a new menu.
        game.OpenMenu();
        // Both flags are set by the finished tour, and the taps below meet neither introduction
        // nor hints.
        Assert.Equal((true, true), (Player.PlayerSaveDataStorage.BattlePassInfoShow, Player.PlayerSaveDataStorage.BattlePassTutorial));
        game.Tap("Gold Pass", "Close", Menu);
    }

    [Fact]
    public void WhoLeavesAtTheGoldenPrizeIsNotLedToItAgain()
    {
        using var game = new PassGame();
        game.OpenMenu();
        game.Tap("Gold Pass", "Let's go!", "Tap to continue", "Tap to continue");
        // Only part of the hint is compared, and the wait makes sure that the player leaves
        // exactly at this step.
        Assert.True(game.Game.Driver.WaitUntil(() => game.Game.Driver.Texts.Any(static text => text.Text.Contains("these prizes too")), seconds: 5));
        game.Tap("Close", "Gold Pass");
        // Gives the tour time to start again, if it were going to, before it is ruled out.
        game.Game.Driver.Wait(2);
        Assert.False(ServiceLocator.TutorialSystemManager.IsRunningTutorial);
        game.Tap("Close", Menu);
    }

    [Fact]
    public void TheShopSellsTheGoldPassOnceItIsOpenToThePlayer()
    {
        using var game = new PassGame();
        KnowPass();
        // The pass opens at level 5, so one level below it must not be on sale.
        game.OpenMenu(level: 4);
        Assert.False(ServiceLocator.IAPManager.IsOnSale(PurchaseTypeIAP.battlePass));
        game.OpenMenu(level: 5);
        game.Tap("Shop");
        // Single also demands that the shop has exactly one card for the pass. After the purchase
        // there must be none.
        Assert.Single(game.Game.Loop.Scenes.All<HolePassIAPView>()).Buy();
        game.Tap("Buy");
        Assert.True(game.Game.Driver.WaitUntil(() => game.Game.Driver.Find("Great!") != null, seconds: 5));
        Assert.Null(game.Game.Driver.Find("Shop"));

        game.Tap("Great!");
        Assert.NotNull(game.Game.Driver.Find("Shop"));
        Assert.Equal((true, 0), (Pass.IsPremiumActive(), game.Game.Loop.Scenes.All<HolePassIAPView>().Count()));
    }

    [Fact]
    public void AChestTellsWhatIsInItOnlyForAMoment()
    {
        // 77 stands for the prize because it is easy to tell from the other numbers on the page.
        // ChestType turns the prize into a chest.
        using var game = new PassGame(seasons: Template.Replace("""100 }]""", """77 }], "ChestType": "Small" """));
        KnowPass();
        game.OpenMenu();
        game.Tap("Gold Pass", "Chest 0");
        Assert.NotNull(game.Game.Driver.Find("77"));

        // Back on the page, nothing of it is left.
        game.Game.Driver.Tap("Close");
        game.Tap("Gold Pass");
        Assert.Null(game.Game.Driver.Find("77"));
    }

    [Fact]
    public void AChestIsClaimedByItsButtonThoughTheChestItselfCanBeTapped()
    {
        using var game = new PassGame(seasons: Template.Replace("""100 }]""", """77 }], "ChestType": "Small" """));
        KnowPass();
        // 100 points reach the first tier, so its chest has a Claim button.
        Pass.AddExp(100);
        int coins = Player.Money;
        game.OpenMenu();
        game.Tap("Gold Pass", "Claim");
        Assert.Equal(coins + 77, Player.Money);
    }

    /// However long the player looks at them.
    [Theory]
    [InlineData(0.3f)]
    [InlineData(1.5f)]
    [InlineData(6)]
    public void CrownsOfWonLevelsCountOnceWhereverThePlayerGoes(float seconds)
    {
        using var game = new PassGame();
        KnowPass();
        Pass.BufferLevelWinExp(false, true);
        game.OpenMenu();
        // The rows wait 0, 1.2 and 5.7 seconds in the menu. Whenever the player leaves, the 30
        // points must be counted in full and none may stay pending.
        game.Game.Driver.Wait(seconds - 0.3f);
        game.Tap(Menu);
        Assert.True(game.Game.Driver.WaitUntil(static () => ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel), seconds: 5));
        Assert.Equal((30, 0), (Pass.GetPlayerCurrentExp(), Pass.GetPendingExp()));
    }

    /// Killed on the way, the game goes on where it was.
    [Theory]
    [InlineData("", "CLAIM, Claim, Piggy")]
    [InlineData("CLAIM", "CLAIM, Claim, Piggy")]
    [InlineData("CLAIM, Claim", "CLAIM, Piggy")]
    [InlineData("CLAIM, Claim, Piggy", "CONTINUE")]
    public void WhatASeasonHasLeftIsPaidOnceThoughTheGameIsKilledInBetween(string before, string after)
    {
        using var game = new PassGame();
        KnowPass();
        Pass.ActivatePremiumPass();
        // 320 points reach all three tiers, with 20 left over, which the bank turns into 30 coins.
        // With the free prizes of 100 and 50 that is the 180 expected below; the two ufos are a
        // golden prize.
        Pass.AddExp(320);
        int coins = Player.Money, ufos = Player.GetUfoBoosterCount;
        game.Restart("2026-04-02T00:00:00Z");
        game.OpenMenu();
        // For the first row this leaves no taps at all, so the game is killed before anything is
        // claimed. Without the option it would try to tap an empty label.
        game.Tap(before.Split(", ", StringSplitOptions.RemoveEmptyEntries));
        game.Restart("2026-04-02T00:01:00Z");
        game.OpenMenu();
        // Whatever was tapped before the kill, the sums below are the same. After "CLAIM" alone,
        // all the steps come again and yet pay once.
        game.Tap([.. after.Split(", "), "Let's go!", "Close", Menu]);
        Assert.Equal((coins + 180, ufos + 2, false), (Player.Money, Player.GetUfoBoosterCount, Pass.IsThereAnExpiredBattlePass));
    }

    /// What the season has brought by then is given when the pass is known.
    [Fact]
    public void NobodyHearsOfTheEndOfASeasonThatTheyNeverSaw()
    {
        using var game = new PassGame();
        // KnowPass is left out on purpose: these 100 points belong to a season that the player
        // never opened. The introduction therefore comes first, and the prize only with the next
        // menu.
        Pass.AddExp(100);
        int coins = Player.Money;
        game.Restart("2026-04-02T00:00:00Z");
        game.OpenMenu();
        game.Tap("Gold Pass", "Let's go!", "Close");
        game.OpenMenu();
        game.Tap("Claim", Menu);
        Assert.Equal(coins + 100, Player.Money);
    }

    [Fact]
    public void WhoLooksAtThePassWhenTheSeasonEndsIsToldAtOnce()
    {
        using var game = new PassGame();
        KnowPass();
        game.OpenMenu();
        game.Tap("Gold Pass");
        // The season ends with the page open, without a restart or a new menu, and the message has
        // to come up over it.
        game.WaitUntil("2026-04-01T00:00:00Z");
        game.Tap("CONTINUE", "Let's go!", "Close", Menu);
    }

    /// <summary>
    /// Needs a game with a joined season, because GetPlayerData has nothing to mark otherwise.
    /// </summary>
    private static void KnowPass() =>
        (Player.PlayerSaveDataStorage.BattlePassInfoShow, Player.PlayerSaveDataStorage.BattlePassTutorial, Pass.GetPlayerData()!.IsStarted) = (true, true, true);
}
