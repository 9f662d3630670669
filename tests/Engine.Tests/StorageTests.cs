/*
 * Checks DataFolder, KeyValueStore and Assets on real files in the test game's data folder. A
 * second KeyValueStore on the same folder stands for the next start of the game: it sees only what
 * the first one flushed. Some tests write the store's file by hand to see how it takes damaged or
 * unusual contents.
 */
namespace Scurry.Engine.Tests;

public sealed class StorageTests : TestGame
{
    private DataFolder Data => Platform.Data;

    [Fact]
    public void AFailingDiskLeavesTheOldFileWhole()
    {
        Assert.True(Data.WriteText("record.json", "old"));

        // A folder in the way stands for a disk that refuses, also for root.
        Directory.CreateDirectory(Path.Combine(Data.Path, "record.json.new"));
        // WriteText goes by way of a file with .new at its end, and the folder of that name blocks
        // it. The refusal is a false, not an exception.
        Assert.False(Data.WriteText("record.json", "new"));

        Assert.Equal("old", Data.ReadText("record.json"));
        Directory.Delete(Path.Combine(Data.Path, "record.json.new"));
        Assert.True(Data.WriteText("record.json", "new"));
        Assert.Equal("new", Data.ReadText("record.json"));
        // No .new file may stay behind after a write that worked.
        Assert.Equal(["record.json"], Data.List(""));
    }

    [Fact]
    public void AFolderCanBeWrittenWithASlashAtItsEnd()
    {
        // Reading through the folder without the slash proves that both mean the same place.
        Assert.True(new DataFolder(Data.Path + Path.DirectorySeparatorChar).WriteText("record.json", "kept"));
        Assert.Equal("kept", Data.ReadText("record.json"));
    }

    /// <summary>
    /// One name climbs out and one starts at the root. Both throw, unlike a failing disk, which
    /// gives false.
    /// </summary>
    [Theory]
    [InlineData("../outside")]
    [InlineData("/etc/passwd")]
    public void NothingIsReadOrWrittenOutside(string name) => Assert.Throws<ArgumentException>(() => Data.WriteText(name, ""));

    [Fact]
    public void ValuesSurviveTheGameInAnyCulture()
    {
        var culture = System.Globalization.CultureInfo.CurrentCulture;
        // Turkish writes 0,25 with a comma and has its own rules for i and İ, so numbers or names
        // that followed the culture would not come back the same. The finally block restores the
        // culture for later tests.
        System.Globalization.CultureInfo.CurrentCulture = new("tr-TR");
        try
        {
            var store = new KeyValueStore(Data);
            store.Set("volume", 0.25f);
            store.Set("name", "İzmir \"7\"");
            store.Set("level", -12);
            Assert.True(store.Flush());

            var again = new KeyValueStore(Data);
            Assert.Equal((0.25f, "İzmir \"7\"", -12), (again.GetFloat("volume"), again.GetText("name"), again.GetInt("level")));
            // The value is there but is no number, so the given fallback counts.
            Assert.Equal(5, again.GetInt("name", 5));
        }
        finally
        {
            System.Globalization.CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void DamagedValuesAreSetAsideNotLost()
    {
        var store = new KeyValueStore(Data);
        store.Set("level", 3);
        store.Flush();
        // The store's file is the only one in the folder, so its name need not be known here. It
        // exists only after the flush.
        string file = Data.List("").Single();
        Data.WriteText(file, "{ \"level\": ");

        var fresh = new KeyValueStore(Data);
        // The new store starts empty, and the broken text is kept word for word under a second
        // name.
        Assert.False(fresh.Has("level"));
        Assert.Equal("{ \"level\": ", Data.ReadText(file + ".damaged"));
    }

    [Fact]
    public void AStoreWithoutValuesIsNoDamage()
    {
        // The first round starts without a file, the second with whatever the first flush left.
        // Neither may log more than information.
        for (int start = 0; start < 2; start++)
            Assert.True(new KeyValueStore(Data).Flush());

        Assert.DoesNotContain(LogLines, static line => line.Level != LogLevel.Info);
    }

    [Fact]
    public void ANullCountsAsAbsent()
    {
        var first = new KeyValueStore(Data);
        first.Set("level", 1);
        first.Flush();
        Data.WriteText(Data.List("").Single(), """{ "name": null, "level": "3" }""");
        var store = new KeyValueStore(Data);
        // The null reads as if the key were missing, while the "3" in quotes still counts as a
        // number.
        Assert.Equal((false, "", 3), (store.Has("name"), store.GetText("name"), store.GetInt("level")));
    }

    [Fact]
    public void OverridingFilesWinOverBuiltInOnes()
    {
        var mine = Directory.CreateDirectory(Path.Combine(Data.Path, "mine", "Levels"));
        var theirs = Directory.CreateDirectory(Path.Combine(Data.Path, "theirs", "Levels"));
        File.WriteAllText(Path.Combine(theirs.FullName, "level_1.json"), "built in");
        File.WriteAllText(Path.Combine(theirs.FullName, "level_2.json"), "built in");
        File.WriteAllText(Path.Combine(mine.FullName, "level_2.json"), "mine");
        File.WriteAllText(Path.Combine(mine.FullName, "level_3.json"), "mine");

        // The second folder wins: level_2 lies in both, is listed once and is read from mine. The
        // slash at its end must not matter.
        var assets = new Assets(theirs.Parent!.FullName, mine.Parent!.FullName + Path.DirectorySeparatorChar);

        Assert.Equal(["Levels/level_1", "Levels/level_2", "Levels/level_3"], assets.Under("Levels"));
        Assert.Equal(["built in", "mine", "mine"], assets.Under("Levels").Select(assets.ReadText));
        Assert.Null(assets.Read("Levels/level_4"));
        // This file does exist on the disk, so the null comes from the name that climbs out, not
        // from a missing file.
        Assert.Null(assets.Read("../theirs/Levels/level_1.json"));
    }
}
