/*
 * Starts the game repeatedly on one folder and checks what survives: whole saves, older and newer
 * ones, and damaged, locked or lost ones. The store is a JSON file of text values, and the record
 * is itself JSON text inside it, beside a version. Tests play a game and dispose it, or plant a
 * record with Write, and then compare the Record of the next StartedGame. A game is disposed
 * before the next one starts, so that the second reads what the first left on disk.
 */
using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.Tests.Data;

public sealed class SaveTests : IDisposable
{
    private const string Store = "settings-store.json";

    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-save-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void AFreshStartHasCoinsAndBoosters()
    {
        using var game = new StartedGame(_folder);

        Assert.Equal((1, 150, true, false), (game.Record.Level, game.Record.Currency, game.Record.IsStartCurrency, game.Record.NoAds));
        Assert.Equal((2, 2, 2), (game.Record.UfoBooster, game.Record.RainbowBooster, game.Record.ExtraSlotBooster));
        Assert.Equal((true, true), (game.Data.sound, game.Data.vibration));
        Assert.True(Guid.TryParse(game.Record.Name["Player".Length..], out _));
    }

    [Fact]
    public void TheNextStartFindsEverything()
    {
        string saved;
        using (var game = new StartedGame(_folder))
        {
            // Fill also sets the migration marks, so the next start has no cause to change the
            // record. Comparing the whole JSON later then finds even a single lost member.
            Filled.Fill(game.Record);
            game.Data.SetMoney(70);
            game.Data.SetSound(false);
            saved = JsonConvert.SerializeObject(game.Record, Formatting.Indented);
        }

        using (var game = new StartedGame(_folder))
        {
            Assert.Equal(saved, JsonConvert.SerializeObject(game.Record, Formatting.Indented));
            Assert.Equal((false, true), (game.Data.sound, game.Data.vibration));
        }
    }

    [Fact]
    public void AFeatureKeepsARecordOfItsOwn()
    {
        // Names holds a text where a list belongs, and FromANewerGame is a member that the record
        // does not know. The dates must stay text; by default Json.NET would parse and rewrite
        // them.
        Write("3", """{"Level":7,"Garden":{"Trees":4,"Planted":"2026-01-02T03:04:05Z","Names":"none"},"FromANewerGame":{"a":["2026-01-02T03:04:05Z"]}}""");
        using (var game = new StartedGame(_folder))
        {
            var garden = game.Data.Record<Garden>("Garden");
            Assert.Equal((4, "2026-01-02T03:04:05Z"), (garden.Trees, garden.Planted));
            // Just the unreadable member falls back to its default, while Trees and Planted beside
            // it are kept.
            Assert.Equal(["oak"], garden.Names);
            // Record hands out the live object, so a change to it goes out with the next
            // SaveStorage: 4 becomes 5.
            garden.Trees++;
            game.Data.SaveStorage();
        }

        using (var game = new StartedGame(_folder))
        {
            Assert.Equal(5, game.Data.Record<Garden>("Garden").Trees);
            // An unknown member is written back unchanged, so a newer game would still find it.
            Assert.Contains("""
                "FromANewerGame":{"a":["2026-01-02T03:04:05Z"]}
                """, game.Platform.Settings.GetText(RarodoStorageManager.DataKey));
            game.Record.ResetStorage();
            Assert.Equal(0, game.Data.Record<Garden>("Garden").Trees);
        }
    }

    [Fact]
    public void WhatAnOlderSaveLacksIsAsInANewOne()
    {
        // firstTry and DynamicQuest are absent and WeeklyEvent is null; both kinds of gap must end
        // as defaults, while the given health of 2 stays.
        Write("3", """{"Level":7,"alienWinStreak":3,"WeeklyEvent":null,"Health":{"currentHealth":2}}""");
        using var game = new StartedGame(_folder);

        Assert.Equal((true, ""), (game.Record.firstTry, game.Record.DynamicQuest.activeEventId));
        Assert.Equal("", game.Record.WeeklyEvent.EventId);
        Assert.Equal(2, game.Record.Health.CurrentHealth);
    }

    [Fact]
    public void AGapInAListIsNothingUnlessPlacesCount()
    {
        Write("3", """
            {
              "BattlePassStorage": { "BattlePasses": { "10": null, "11": {} }, "PendingRewards": [null, { "Quantity": 5 }] },
              "DynamicQuest": { "activeEventRewardStepsSnapshot": [null, { "requiredProgress": 3 }] }
            }
            """);
        using var game = new StartedGame(_folder);

        var pass = game.Record.BattlePassStorage;
        // Single throws on a second item, so this also proves that the null pass 10 and the null
        // reward were dropped.
        Assert.Equal((11, 5), (pass.BattlePasses.Single().Key, pass.PendingRewards.Single().Quantity));
        // Here the index says which step it is, so the null stays and the second step remains
        // second.
        Assert.Equal([null, 3], game.Record.DynamicQuest.activeEventRewardStepsSnapshot.Select(static step => step?.requiredProgress));
    }

    /// <summary>
    /// An old value of 7 is the level where the streak began, so 20 - 7 = 13. A beginning beyond
    /// the present level gives 0, and an old 0 means no streak rather than 20.
    /// </summary>
    [Theory]
    [InlineData(7, 20, 13)]
    [InlineData(25, 20, 0)]
    [InlineData(0, 20, 0)]
    public void AnOldUfoStreakHeldTheLevelItBeganAt(int old, int level, int streak)
    {
        Write("3", $$"""{"Level":{{level}},"IsDefaultDataSaved":true,"alienWinStreak":{{old}}}""");
        using var game = new StartedGame(_folder);

        Assert.Equal(streak, game.Record.alienWinStreak);
    }

    [Theory]
    [InlineData("the file ends early", 1000)]
    [InlineData("the file is empty", 1000)]
    [InlineData("the file holds no record", 1000)]
    [InlineData("the record ends early", 1000)]
    [InlineData("one member is nonsense", 1001)]
    public void ADamagedSaveIsSaidOnceAndProgressIsKept(string damage, int coins)
    {
        using (var game = new StartedGame(_folder))
        {
            // Set before both saves, so either of them holds level 9. The first leaves 1000 coins
            // and the second 1001, so the coins found later tell which save was used.
            game.Data.level = 9;
            game.Data.SetMoney(850);
            game.Data.SetMoney(1);
        }

        string file = Path.Combine(_folder, Store), text = File.ReadAllText(file);
        var values = JsonConvert.DeserializeObject<Dictionary<string, string>>(text)!;
        string record = values[RarodoStorageManager.DataKey];
        // The cut ends the record 20 characters early inside a sound file; the replacement leaves
        // valid JSON with one bad member. The cases that damage the file itself do not use this
        // value.
        values[RarodoStorageManager.DataKey] = damage == "the record ends early" ? record[..^20] : record.Replace("\"Level\":9", "\"Level\":\"up\"");
        File.WriteAllText(file, damage switch
        {
            "the file ends early" => text[..(text.Length / 2)],
            "the file is empty" => "",
            "the file holds no record" => "{}",
            _ => JsonConvert.SerializeObject(values),
        });

        using (var game = new StartedGame(_folder))
        {
            Assert.Equal((9, coins), (game.Record.Level, game.Record.Currency));
            Assert.Single(game.LogLines, static line => line.Level != LogLevel.Info);
        }

        // The next start must be quiet, so the one before has to leave a sound save behind.
        using (var game = new StartedGame(_folder))
            Assert.DoesNotContain(game.LogLines, static line => line.Level != LogLevel.Info);
    }

    [Theory]
    [InlineData("2147483647")]
    [InlineData("-5")]
    [InlineData("many")]
    public void NoNumberOfASaveMakesItWorthless(string version)
    {
        Write(version, """{"Level":17,"IsDefaultDataSaved":true}""");
        for (int start = 0; start < 3; start++)
        {
            using var game = new StartedGame(_folder);
            // IsDefaultDataSaved keeps the 150 starting coins away, so Money begins at 0 and rises
            // by the 1 saved in each start.
            Assert.Equal((17, start), (game.Record.Level, game.Data.Money));
            game.Data.SetMoney(1);
        }
    }

    [Fact]
    public void ASaveThatAnotherProgramHoldsIsLeftAlone()
    {
        Write("3", """{"Level":17,"IsDefaultDataSaved":true}""");
        string file = Path.Combine(_folder, Store);
        // The game is disposed first and the stream last, so the file stays locked while the game
        // closes too.
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        using (var game = new StartedGame(_folder))
        {
            for (int i = 0; i < 3; i++)
                game.Data.SetMoney(1);

            Assert.True(RarodoStorageManager.GetInstance().IsUnwritten);
        }

        // Three failed saves have set nothing aside: a file that cannot be opened is not treated
        // as a damaged one.
        Assert.False(File.Exists(file + ".earlier"));
        using (var game = new StartedGame(_folder))
            Assert.Equal(17, game.Record.Level);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALostSaveComesBackFromTheCopy(bool isCopyDamaged)
    {
        // Levels 1, 9 and 17, each in a start of its own. The six seconds leave time for the copy
        // to be written, so an older one with level 9 exists when the newest is damaged.
        for (int level = 1; level <= 17; level += 8)
        {
            using var game = new StartedGame(_folder);
            game.Data.level = level;
            game.Data.SaveStorage();
            game.Driver.Wait(6);
        }

        // The search does not enter subfolders, so the copies under backend stay.
        foreach (string file in Directory.GetFiles(_folder, Store + "*"))
            File.Delete(file);

        if (isCopyDamaged)
            File.WriteAllText(Path.Combine(_folder, "backend", "save.json"), "{");

        using (var game = new StartedGame(_folder))
        {
            Assert.Equal(isCopyDamaged ? 9 : 17, game.Record.Level);
            game.Data.level = 20;
            game.Data.SaveStorage();
            game.Driver.Wait(6);
        }

        // The record is text within the copy's JSON, so its inner quotes carry backslashes.
        Assert.Contains("\"Level\\\":20", File.ReadAllText(Path.Combine(_folder, "backend", "save.json")));
    }

    [Fact]
    public void WhenTheDiskIsFullTheOldSaveStaysAndTheGameGoesOn()
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "Only Linux can pretend.");
        using (var game = new StartedGame(_folder))
        {
            int told = 0;
            RarodoStorageManager.GetInstance().SaveFailed += () => told++;
            string before = File.ReadAllText(Path.Combine(_folder, Store));
            string fresh = Path.Combine(_folder, Store + ".new");
            // A save goes to the .new file first. The link sends those writes to /dev/full, where
            // they fail as on a full disk, before the real store is touched.
            File.CreateSymbolicLink(fresh, "/dev/full");
            game.Data.SetMoney(10);
            game.Data.SetMoney(10);

            // Two failed saves are told once, and play goes on in memory: 150 + 10 + 10 = 170.
            Assert.Equal((1, 170), (told, game.Data.Money));
            Assert.Equal(before, File.ReadAllText(Path.Combine(_folder, Store)));
            // Removed while the game still runs, so that closing it can write what is pending and
            // the next start finds 170.
            File.Delete(fresh);
        }

        using (var game = new StartedGame(_folder))
            Assert.Equal(170, game.Data.Money);
    }

    /// <summary>
    /// The record is passed as text and not checked here, so tests can plant members and versions
    /// that the game itself would not write.
    /// </summary>
    private void Write(string version, string record) => File.WriteAllText(Path.Combine(_folder, Store), JsonConvert.SerializeObject(
        new Dictionary<string, string>
        {
            [RarodoStorageManager.VersionKey] = version,
            [RarodoStorageManager.DataKey] = record,
        }));

    private sealed class Garden
    {
        public int Trees;
        public string Planted = "";
        /// <summary>
        /// A default that is not empty tells a fallback apart from a list that was read as empty.
        /// </summary>
        public List<string> Names = ["oak"];
    }
}
