/*
 * Checks the helpers that live events have in common: the weekly time window, the pictures of
 * rewards and the paying out of rewards. The window and the pictures of items are tested without a
 * game, while paying needs a started one, because the player's belongings are read from its
 * services.
 */
using System.Globalization;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Events;

/// What several live events are built of.
public sealed class SharedPartsTests
{
    /// The third of March 2025 is a Monday.
    [Theory]
    [InlineData("Monday 00:00", "Sunday 23:59", "03-05 10:00", "03-03 00:00", "03-09 23:59", true)]
    [InlineData("Monday 00:00", "Sunday 23:59", "03-09 23:59", "03-03 00:00", "03-09 23:59", true)]
    [InlineData("Monday 00:00", "Sunday 23:59", "03-10 00:00", "03-10 00:00", "03-16 23:59", true)]
    [InlineData("Friday 18:00", "Monday 18:00", "03-11 12:00", "03-07 18:00", "03-10 18:00", false)]
    [InlineData("monday 09:30", "Monday 09:30", "03-10 09:29", "03-03 09:30", "03-10 09:30", true)]
    [InlineData("Tuesday 20:00", "Tuesday 8:5", "03-04 19:59", "02-25 20:00", "03-04 08:05", false)]
    public void AWeeklyEventKnowsItsTime(string from, string to, string now, string start, string end, bool isActive)
    {
        string[] first = from.Split(' '), last = to.Split(' ');
        var moment = Read(now);
        // When the event is over, the window is the one that has passed: on Tuesday the 11th,
        // Friday to Monday still gives the 7th to the 10th. Both ends belong to it, so 23:59 on
        // Sunday is active. The same day and time twice make a full week, and an end earlier on
        // the same day falls in the week after the start.
        Assert.Equal((Read(start), Read(end)), EventDateUtils.CalculateEventWindow(first[0], first[1], last[0], last[1], moment));
        Assert.Equal(isActive, EventDateUtils.IsEventActive(first[0], first[1], last[0], last[1], moment));
        Assert.True(EventDateUtils.TryParseDateTime(EventDateUtils.FormatDateTime(moment), out var read) && read == moment);

        // The rows leave out the year, which is put in front here.
        static DateTime Read(string text) => DateTime.ParseExact("2025-" + text, "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
    }

    [Fact]
    public void WhateverCanBeGivenHasAPicture()
    {
        var items = Enum.GetValues<ItemType>().Select(static type => new ItemData { ItemType = type, Quantity = 1 });
        // Item types without a giver are passed over, as they can't be handed out.
        Assert.All(items.Where(static item => GiverService.GetGiverForItem(item) != null), static item => Assert.NotNull(RewardSpriteProvider.GetForReward(item)));
    }

    [Fact]
    public void EveryRewardIsPaidAndHasAPicture()
    {
        using var game = new TestGame(ScurryGame.FirstScene);
        LevelCommands.Start(game.Driver, 1);
        var data = ServiceLocator.DataManager;
        var before = Belongings();
        // The types come as text, as in a config, and "Diamonds" stands for one that has no purse
        // of its own.
        foreach (string type in (string[])["currency", "UfoBooster", "RainbowBooster", "ExtraSlotBooster", "HeartMinutes", "X2Bonus", "Diamonds"])
        {
            var reward = RewardFactory.CreateReward(type, 3);
            Assert.NotNull(RewardSpriteProvider.GetForReward(reward));
            GiverService.Give(reward, "test");
        }

        // Six coins are two rewards of three, one for "currency" and one for "Diamonds". Each
        // booster goes up by its own three, and hearts and bonus only have to be running.
        Assert.Equal((before.Coins + 6, before.Ufos + 3, before.Rainbows + 3, before.Slots + 3, true, true), Belongings());

        (int Coins, int Ufos, int Rainbows, int Slots, bool HasHearts, bool HasBonus) Belongings() =>
            (data.Money, data.GetUfoBoosterCount, data.GetRainbowBoosterCount, data.GetExtraSlotBoosterCount, ServiceLocator.HealthSystem.IsUnlimitedHealthActive(), X2BonusService.IsActive());
    }
}
