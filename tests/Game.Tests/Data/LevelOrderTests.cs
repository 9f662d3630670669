/*
 * Checks the order in which LevelLoader gives out levels: unique ones once, then the loop levels
 * again and again. Order builds a loader from small lists on the test's own game, with unique ids
 * from 1 and loop ids from 101, so an id tells its list. The place in the order lives in the
 * game's Record: LastPlayedUniqueLevel and LoopLevelID count the levels done in each list, and
 * LoopID counts finished passes. Tests set these members, ask or advance the loader, and read them
 * back.
 */
using Scurry.Game.App;

namespace Scurry.Game.Tests.Data;

public sealed class LevelOrderTests : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AllLevelsComeOnceAndThenTheLoopForEver()
    {
        var order = Order(unique: 3, loop: 2);
        var played = new List<string>();
        for (int i = 0; i < 8; i++)
        {
            // What is announced is what will be played.
            int[] ahead = [.. Enumerable.Range(0, 5).Select(order.GetLevelIdAtOffset)];
            played.Add($"{order.GetCurrentLevelId()}:{Countdown(order)}");
            Assert.Equal(order.GetCurrentLevelId(), ahead[0]);
            // For i = 2 the five levels ahead are 3, 101, 102, 101, 102.
            Assert.Equal([.. Enumerable.Range(i, 5).Select(static step => step < 3 ? step + 1 : 101 + ((step - 3) % 2))], ahead);
            order.AdvanceLevel();
        }

        // Unique levels have no countdown, shown as -1. The loop gives 60 seconds on its first
        // pass and 50 on the second; the third pass stays at the last entry.
        Assert.Equal(["1:-1", "2:-1", "3:-1", "101:60", "102:60", "101:50", "102:50", "101:50"], played);
        // Eight advances lead from level 1 to 9. Five of them were loop levels, which makes two
        // full passes of two.
        Assert.Equal((9, 2), (_game.Record.Level, _game.Record.LoopID));
    }

    /// <summary>
    /// Level 8 means 7 levels done: 3 unique and 4 of the loop, so 2 passes with 0 left over. Level
    /// 0 counts as none done.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(3, 2, 0, 0)]
    [InlineData(4, 3, 0, 0)]
    [InlineData(8, 3, 0, 2)]
    public void ALevelCanBeJumpedTo(int level, int unique, int loop, int pass)
    {
        Order(unique: 3, loop: 2).SetPlayerLevel(level);
        Assert.Equal((unique, loop, pass), (_game.Record.LastPlayedUniqueLevel, _game.Record.LoopLevelID, _game.Record.LoopID));
    }

    [Fact]
    public void NewUniqueLevelsBeginAfterTheTenthLoopLevel()
    {
        (_game.Record.LastPlayedUniqueLevel, _game.Record.LoopLevelID) = (3, 7);
        var order = Order(unique: 5, loop: 15);
        var played = new List<int>();
        for (int i = 0; i < 6; i++)
        {
            played.Add(order.GetCurrentLevelId());
            order.AdvanceLevel();
        }

        // A LoopLevelID of 7 leads to 108. The new levels 4 and 5 wait until ten loop levels are
        // done, and then the loop goes on at 111 instead of starting over.
        Assert.Equal([108, 109, 110, 4, 5, 111], played);
    }

    /// <summary>
    /// Level 12 means 11 done, held to the number of unique levels, which is 10 in the second row.
    /// The old level goes into the backup when the place moves; level 4 with 3 done agrees already,
    /// so the backup stays 0.
    /// </summary>
    [Theory]
    [InlineData(12, 3, 20, 11, 12)]
    [InlineData(12, 3, 10, 10, 12)]
    [InlineData(4, 3, 20, 3, 0)]
    public void OldSavesFindTheirPlaceOnce(int level, int unique, int uniqueLevels, int moved, int backup)
    {
        (_game.Record.Level, _game.Record.LastPlayedUniqueLevel) = (level, unique);
        var order = Order(uniqueLevels, loop: 5);
        order.MigrateLegacyUserIfNeeded();
        Assert.Equal((moved, backup, true), (_game.Record.LastPlayedUniqueLevel, _game.Record.LevelBackup.Level, _game.Record.IsLevelLoaderMigrated));

        // Put back by hand: the record is now marked as migrated, so a second call must leave the
        // 0 alone.
        _game.Record.LastPlayedUniqueLevel = 0;
        order.MigrateLegacyUserIfNeeded();
        Assert.Equal(0, _game.Record.LastPlayedUniqueLevel);
    }

    /// <summary>
    /// 15 and 19 end like 25 and 29 but lie below the DifficultyUIStartLevel of 20, so they stay
    /// unmarked.
    /// </summary>
    [Theory]
    [InlineData(15, "")]
    [InlineData(19, "")]
    [InlineData(25, "hard")]
    [InlineData(29, "very hard")]
    [InlineData(30, "")]
    public void SomeLevelsAreMarkedHard(int level, string mark)
    {
        var order = Order(unique: 3, loop: 2);
        Assert.Equal((mark == "hard", mark == "very hard"), (order.IsHardLevel(level), order.IsVeryHardLevel(level)));
    }

    /// <summary>
    /// With 4 levels done, level 5 is next and its feature is due. So 2 done is 2/4 = 0.5, and 6
    /// done on the way from 5 to 10 is (6 - 4)/(9 - 4) = 0.4. Past the last feature there is no
    /// progress to show.
    /// </summary>
    [Theory]
    [InlineData(2, "True 1 0.5 0 5")]
    [InlineData(6, "True 2 0.4 5 10")]
    [InlineData(4, "True 1 1 0 5")]
    [InlineData(11, "False -1 0 0 0")]
    public void TheWayToTheNextFeature(int cursor, string expected)
    {
        _game.Record.LastPlayedUniqueLevel = cursor;
        var order = Order(unique: 12, loop: 2, new() { FeatureID = 1, UnlockLevelID = 5 }, new() { FeatureID = 2, UnlockLevelID = 10 });
        bool has = order.GetFeatureProgress(out int panel, out float progress, out int previous, out int next);

        Assert.Equal(expected, FormattableString.Invariant($"{has} {panel} {progress} {previous} {next}"));
        Assert.Equal(cursor == 4, order.ShouldShowFeatureUnlock(out _));
    }

    /// The menu marks hard levels by the older tables; they must tell the same story as the order.
    [Fact]
    public void TheBuiltInListsAgree()
    {
        var config = JsonController.RemoteLevelConfig;
        // It works on the same Data as the older calculation, so AdvanceLevel moves both on
        // together.
        var order = new LevelLoader(_game.Data, config);
        for (int i = 0; i < 50; i++)
        {
            int id = order.GetCurrentLevelId();
            Assert.Equal(id, _game.Data.LevelLoopCalculateLevelIDNew(config.UniqueLevels.Count, 0));
            if (i < config.UniqueLevels.Count)
            {
                var level = _game.Data.JsonController.GetLevelData(i + 1)!;
                Assert.Equal((id, order.IsHardLevel(i + 1), order.IsVeryHardLevel(i + 1)), (level.LevelID, level.hard, level.veryhard));
            }

            order.AdvanceLevel();
        }
    }

    private static float Countdown(LevelLoader order)
    {
        // The timer has to be set for the current level before it is read.
        order.SetTimer();
        order.GetLevelTimer(out float seconds);
        return seconds;
    }

    private LevelLoader Order(int unique, int loop, params FeatureUnlockDef[] features) => new(_game.Data, new RemoteLevelConfig
    {
        DifficultyUIStartLevel = 20,
        UniqueLevels = [.. Enumerable.Range(1, unique).Select(static id => new LevelDef { LevelID = id, LevelTime = -1 })],
        LoopLevels = [.. Enumerable.Range(101, loop).Select(static id => new LoopLevelDef { LevelID = id, LevelTime = [60, 50] })],
        FeatureUnlocks = features,
    });
}
