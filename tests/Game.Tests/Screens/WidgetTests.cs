using System.Numerics;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Screens;

public sealed class WidgetTests : TestGame
{
    public static TheoryData<FlatItemData, string?, string> Rewards => new()
    {
        { new() { currency = 1250, ufoBooster = 1 }, "coin", "1250" },
        { new() { heartMinutes = 59 }, "heart-beating", "59m" },
        { new() { heartMinutes = 60 }, "heart-beating", "1h" },
        { new() { heartMinutes = 150 }, "heart-beating", "2h 30m" },
        { new() { ufoBooster = 3, rainbowBooster = 2 }, "rainbow", "x2" },
        { new() { maxHealthSet = true, maxHealthCount = 7 }, "heart-gift", "7" },
        { new() { chestMedium = true, noAds = true }, "toolbox", "x1" },
        { new() { noAds = true }, "shield", "" },
    };

    [Theory]
    [MemberData(nameof(Rewards))]
    public void ARewardShowsItsFirstThing(FlatItemData reward, string? picture, string amount)
    {
        var item = new RewardItem();
        new Canvas(1) { item }.Object.Parent = Loop.Scenes.Active;
        item.SetData(null);
        Assert.False(item.Active);

        item.SetData(reward);
        Assert.Equal((true, picture), (item.Active, item.IconSprite));
        Assert.Equal(amount, string.Concat(Driver.Texts.Select(static text => text.Text)));
    }

    /// Width, height and widest cell; then the size of the cells and where the last one begins.
    [Theory]
    [InlineData(430, 1000, 0, 100, 165, 505)]
    [InlineData(430, 110, 0, 50, 190, 60)]
    [InlineData(430, 1000, 40, 40, 195, 505)]
    public void CellsKeepTheirShapeAndAShortRowIsCentred(float width, float height, float widest, float cell, float x, float y)
    {
        var grid = new AspectGridLayout { Anchor = Anchor.TopLeft, Size = new(width, height), MaxCellWidth = widest, Children = { Enumerable.Range(0, 5).Select(static _ => new Block(0)) } };
        new Canvas(1) { grid }.Object.Parent = Loop.Scenes.Active;
        Driver.Wait(0.1f);

        var last = grid.Last().ScreenRect;
        Assert.Equal(new Vector2(cell), last.Size);
        Assert.Equal(new Vector2(x, y), last.Corner);
    }
}
