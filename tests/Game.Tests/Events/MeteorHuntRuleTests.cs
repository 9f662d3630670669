/*
 * Tests the hunt's calculations directly, with no game running: the weekly window, matches on a
 * board, when bonus stages are due, tokens for a streak, and the gems on a stage. Inputs are
 * mostly short texts in the theory rows, which Numbers and Read turn into values. Many rows sit on
 * a boundary or hold malformed settings, so they fix the fallbacks as well as the normal results.
 */
using System.Globalization;
using Scurry.Game.Events.MeteorHunt;

namespace Scurry.Game.Tests.Events;

public sealed class MeteorHuntRuleTests
{
    /// The third of March 2025 is a Monday.
    [Theory]
    [InlineData("Monday", "00:00", "Sunday", "23:59", "03-05 10:00", "03-03 00:00", "03-09 23:59", true)]
    [InlineData("mon", "00:00", "SUN", "11:59 PM", "03-09 23:59:30", "03-10 00:00", "03-16 23:59", false)]
    [InlineData("Friday", "18:00", "1", "6:00", "03-08 12:00", "03-07 18:00", "03-10 06:00", true)]
    [InlineData("Thursday", "12:00", "Thursday", "12:00", "03-06 11:59", "02-27 12:00", "03-06 12:00", true)]
    [InlineData("Thursday", "12:00", "Thursday", "12:00", "03-06 12:00", "03-06 12:00", "03-13 12:00", true)]
    [InlineData("Wednesday", "9:30 PM", "Wednesday", "9:30 am", "03-05 21:00", "03-05 21:30", "03-12 09:30", false)]
    [InlineData("someday", "soon", "12", null, "03-04 08:00", "03-03 00:00", "03-10 00:00", true)]
    public void AHuntKnowsItsWeek(string fromDay, string fromTime, string toDay, string? toTime, string now, string start, string end, bool isActive)
    {
        // The start belongs to the window and the end does not: Thursday 11:59 is in the old week,
        // 12:00 in the new one. Between windows the next one is returned, as for Wednesday 21:00
        // before 21:30. Equal days and times span seven days. Days may be shortened or numbers,
        // with "1" as Monday; unreadable days become Monday and unreadable times midnight.
        var hunt = new MeteorHuntEventData { StartDayOfWeek = fromDay, StartTime = fromTime, EndDayOfWeek = toDay, EndTime = toTime };
        var moment = Read(now);
        Assert.Equal(isActive, MeteorEventDateUtils.IsEventActiveNow(hunt, moment));
        Assert.Equal((Read(start), Read(end)), MeteorEventDateUtils.CalculateEventWindow(hunt, moment));

        static DateTime Read(string text) => DateTime.Parse("2025-" + text, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Unlike the text "soon", which falls back to midnight, this number leaves the hunt inactive,
    /// and no exception may escape.
    /// </summary>
    [Fact]
    public void TimesThatDoNotExistSwitchAHuntOff() =>
        Assert.False(MeteorEventDateUtils.IsEventActiveNow(new MeteorHuntEventData { StartTime = "9999999" }, new DateTime(2025, 3, 3)));

    [Theory]
    [InlineData("10 20 10 30 10", "0 2 4", 10)]
    [InlineData("20 10 20 10 10 20", "1 3 4", 10)]
    [InlineData("10 20 10 30 30 20", "", 0)]
    public void ThreeOfAKindAreAMatch(string opened, string matched, int gems)
    {
        int[] values = Numbers(opened);
        var stage = new MeteorHuntStageSnapshot { GridWidth = values.Length, GridHeight = 1, GemValues = values };
        // Cells are opened one at a time, as in play, and the first match ends the loop. In the
        // second row the fifth cell completes the 10s; with all six open, the 20s would match as
        // well. A match pays one stack, 10, and not the sum of three.
        MatchResult? match = null;
        for (int count = 1; count <= values.Length && match == null; count++)
            match = MeteorMatchEngine.CheckForMatch(stage, Enumerable.Range(0, count));

        Assert.Equal((matched, gems), (string.Join(' ', match?.MatchedIndices ?? []), match?.TotalGems ?? 0));
    }

    /// <summary>
    /// Four gifts of one type are no match while each amount is there just twice. The third 50
    /// completes it, and the prize is one gift of 50, not 150.
    /// </summary>
    [Fact]
    public void GiftsMatchOnlyInTheSameAmount()
    {
        MeteorRewardItem Coins(int amount) => new() { ItemType = 10, Quantity = amount };
        var stage = new MeteorHuntStageSnapshot { IsBonusStage = true, GridWidth = 5, GridHeight = 1, StageItems = [Coins(50), Coins(100), Coins(50), Coins(100), Coins(50)] };
        Assert.Null(MeteorMatchEngine.CheckForMatch(stage, [0, 1, 2, 3]));
        Assert.Equal(50, MeteorMatchEngine.CheckForMatch(stage, [0, 1, 2, 3, 4])!.MatchedItem!.Quantity);
    }

    /// <summary>
    /// What counts is the rewards claimed since the last bonus stage. With a frequency of 3 and the
    /// last at 3, five claimed are too few and six are enough. Three claimed at a frequency of 2
    /// are due without being a multiple, and a frequency of 0 turns bonus stages off.
    /// </summary>
    [Theory]
    [InlineData(3, 3, 0, true)]
    [InlineData(5, 3, 3, false)]
    [InlineData(6, 3, 3, true)]
    [InlineData(3, 2, 0, true)]
    [InlineData(3, 2, 3, false)]
    [InlineData(0, 2, 0, false)]
    [InlineData(4, 0, 0, false)]
    public void BonusStagesComeAfterSomeRewards(int claimed, int frequency, int last, bool isDue) =>
        Assert.Equal(isDue, MeteorMatchEngine.ShouldTriggerBonusStage(claimed, frequency, last));

    /// <summary>
    /// The first entry is for the first win, and no wins give 0. In "0 0 4" the third win therefore
    /// brings 4, and the last entry holds for longer streaks. Null uses the built-in table, while
    /// an empty one brings nothing.
    /// </summary>
    [Theory]
    [InlineData(null, "0 1 2 3 5 10 10")]
    [InlineData("0 0 4", "0 0 0 4 4 4 4")]
    [InlineData("", "0 0 0 0 0 0 0")]
    public void WinsInARowBringMore(string? table, string tokens) => Assert.Equal(
        tokens, string.Join(' ', Enumerable.Range(0, 7).Select(wins => TokenCalculator.CalculateTokens(wins, table == null ? null : [.. Numbers(table)]))));

    /// <summary>
    /// With stack sizes, values are positions: 2 gives 20, while 7 and -1 lie outside and take the
    /// first size, 5. Without stack sizes they are kept as the gems themselves.
    /// </summary>
    [Fact]
    public void StagesNameStacksOrGems()
    {
        var stage = new NormalStageData { StageGems = [0, 2, 7, -1] };
        Assert.Equal([5, 20, 5, 5], MeteorEventFactory.GenerateStageGemDistributionWithStacks(stage, [5, 10, 20]).Gems);
        Assert.Equal([0, 2, 7, -1], MeteorEventFactory.GenerateStageGemDistributionWithStacks(stage, null).Gems);
    }

    /// <summary>
    /// Dropping empty entries makes "" an empty array, where int.Parse would otherwise throw.
    /// </summary>
    private static int[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
}
