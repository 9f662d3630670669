/*
 * Checks how level files are read and written through LevelJson. Reading fills gaps with defaults
 * but throws on anything it cannot make sense of, and writing leaves defaults out.
 */
using Newtonsoft.Json;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class LevelFileTests
{
    [Fact]
    public void WhatIsMissingOrNullHasItsDefault()
    {
        var level = LevelJson.Read("""
            { "slotCount": null, "somethingElse": 1, "objects": [
              { "$type": "GameplaySystem.SimplePortalData, Somebody.Elses.Module", "gridPos": { "x": 2, "z": 9 }, "color": 3, "refs": ["a"] } ] }
            """);

        // An explicit null counts like a missing value, so the slot count is 4 here too, and the
        // unknown "somethingElse" is passed over.
        Assert.Equal((6, 6, 4, 3), (level.GridWidth, level.GridHeight, level.SlotCount, level.VisibleTargetCount));
        Assert.Null(level.Tutorial);
        var hole = Assert.IsType<SimplePortalData>(Assert.Single(level.Objects));
        // The missing y becomes 0 and the stray z is ignored. The type is found although its
        // module name is a foreign one.
        Assert.Equal((new Vector2Int(2, 0), ColorType.Blue, "SimplePortal"), (hole.GridPosition, hole.Color, hole.ObjectType));
    }

    [Theory]
    [InlineData("""{ "objects": [ { "gridPos": { "x": 1 } } ] }""")]
    [InlineData("""{ "objects": [ { "$type": "System.IO.FileInfo, System.Private.CoreLib" } ] }""")]
    [InlineData("""{ "objects": [ { "$type": "GameplaySystem.SimpleTargetData, Game" } ] }""")]
    [InlineData("""{ "objects": [ { "$type": "GameplaySystem.SimplePortalData, Game", "gridPos": "1, 2" } ] }""")]
    [InlineData("""{ "gridWidth": 2000000000 }""")]
    [InlineData("""{ "objects": """)]
    [InlineData("")]
    public void ABadFileIsRefusedAsAWhole(string text) => Assert.ThrowsAny<JsonException>(() => LevelJson.Read(text));

    [Fact]
    public void WritesWhatOthersCanRead()
    {
        var level = new LevelConfig { Objects = [new SimplePortalData { GridPosition = new(1, 2) }], Targets = [[new SimpleTargetData { Capacity = 4 }]] };

        string text = LevelJson.Write(level);

        // Only the start is compared, since the module name after the comma is left open.
        Assert.StartsWith("GameplaySystem.SimplePortalData, ", (string?)Newtonsoft.Json.Linq.JObject.Parse(text)["objects"]![0]!["$type"]);
        Assert.DoesNotContain("slotCount", text);
        Assert.DoesNotContain("isLocked", text);
        // Reading back and writing again must give the same text, so nothing that was written gets
        // lost.
        Assert.Equal(text, LevelJson.Write(LevelJson.Read(text)));
    }
}
