/*
 * Each case writes one text as the providers file, and a part that is missing or malformed must
 * come back as a fresh Shop.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Tests.App;

public sealed class ProvidersTests
{
    [Theory]
    [InlineData("""{ "shop": { "Price": 3 } }""", 3)]
    [InlineData("""{ "other": { "Price": 3 } }""", 1)]
    [InlineData("""{ "shop": { "Price": "dear" } }""", 1)]
    [InlineData("""{ "shop": null }""", 1)]
    [InlineData("""{ "shop": 5 }""", 1)]
    [InlineData("no file at all", 1)]
    public void WhatCannotBeReadIsAsUsual(string file, int price)
    {
        using var game = new TestGame();
        game.Platform.Data.WriteText(Providers.FileName, file);
        Assert.Equal(price, Providers.Part<Shop>("shop").Price);
    }

    private sealed class Shop
    {
        /// <summary>
        /// The 1 is what a failed read leaves, and differs from the 3 in the file.
        /// </summary>
        public int Price { get; set; } = 1;
    }
}
