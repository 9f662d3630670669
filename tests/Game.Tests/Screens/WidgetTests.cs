/*
 * Puts single widgets on a canvas in the active scene of a running game and looks at them as a
 * player would, by texts, positions, taps and drags. The class is itself the test game, and xUnit
 * makes a new instance for each case, so no widget meets the leftovers of another. Layout and
 * animation move only with the driver, which is why a short wait stands between a change and the
 * look at its result.
 */
using System.Numerics;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Screens;

public sealed class WidgetTests : TestGame
{
    /// <summary>
    /// Reward, picture and the text beside it. Minutes turn into hours from 60 on, and a rest is
    /// added: 150 is 2 * 60 + 30, so "2h 30m". An empty text means that the picture stands alone.
    /// </summary>
    public static TheoryData<ItemData, string?, string> Rewards => new()
    {
        { new() { ItemType = ItemType.Coin, Quantity = 1250 }, "coin", "1250" },
        { new() { ItemType = ItemType.HeartMinutes, Quantity = 59 }, "heart-beating", "59m" },
        { new() { ItemType = ItemType.HeartMinutes, Quantity = 60 }, "heart-beating", "1h" },
        { new() { ItemType = ItemType.X2BonusMinutes, Quantity = 150 }, "star-double", "2h 30m" },
        { new() { ItemType = ItemType.RainbowBooster, Quantity = 2 }, "rainbow", "x2" },
        { new() { ItemType = ItemType.MaxHealth, Quantity = 7 }, "heart-gift", "7" },
        { new() { ItemType = ItemType.NoAds, Quantity = 1 }, "shield", "" },
    };

    [Theory]
    [MemberData(nameof(Rewards))]
    public void ARewardShowsWhatItIs(ItemData reward, string? picture, string amount)
    {
        var item = new RewardItem();
        new Canvas(1) { item }.Object.Parent = Loop.Scenes.Active;
        item.SetData(null);
        Assert.False(item.Active);

        // The same item was hidden by null just before, so this also proves that data brings it
        // back.
        item.SetData(reward);
        Assert.Equal((true, picture), (item.Active, item.IconSprite));
        Assert.Equal(amount, string.Concat(Driver.Texts.Select(static text => text.Text)));
    }

    /// The first press brings the next card at once, the one at the end closes them all.
    [Fact]
    public void EscapeGoesThroughTheCardsOfAnExplanation()
    {
        var cards = new InfoCards("Star Party", new("Win levels", new Toy("star", 180)), new("Get prizes", new Toy("coin", 180)));
        new Canvas(1) { cards }.Object.Parent = Loop.Scenes.Active;
        cards.OpenPanel();
        Driver.Wait(0.2f);
        Driver.Press("Escape");
        Driver.Wait(0.2f);
        Assert.NotNull(Driver.Find("Win levels"));

        // Four seconds without a press bring the explanation to its end, so the next Escape closes
        // it instead of hurrying it.
        Driver.Wait(4);
        Driver.Press("Escape");
        Assert.False(cards.Active);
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

    /// Also beside the page, in a wide window.
    [Theory]
    [InlineData(540)]
    [InlineData(-300)]
    public void AnExplanationClosesWithTheFirstTapItAsksFor(float x)
    {
        var panel = new InfoPanelController(new Label("Win levels!"), new Label("Get stars!"));
        new Canvas(1) { panel }.Object.Parent = Loop.Scenes.Active;
        panel.OpenPanel();
        Assert.True(Driver.WaitUntil(() => Driver.Find("Tap to continue") != null, seconds: 4));
        Driver.Tap(x, 1200);
        Assert.False(panel.Active);
    }

    /// So far to the left, in so many seconds, from the first of three pages or the last.
    [Theory]
    [InlineData(0, 30, 0.5f, 0)]
    [InlineData(0, 60, 0.5f, 1)]
    [InlineData(0, 900, 0.5f, 2)]
    [InlineData(0, -300, 0.1f, 0)]
    [InlineData(2, 300, 0.1f, 2)]
    [InlineData(2, -300, 0.1f, 1)]
    public void ASwipeTurnsThePage(int from, float left, float seconds, int to)
    {
        UiElement[] cards = [.. Enumerable.Range(0, 4).Select(static _ => new Block(0) { Size = new(500, 300), TakesTaps = true })];
        cards[1].Active = false;
        var pages = new PageSnapScrollRect { Size = new(600, 300), Children = { cards } };
        new Canvas(1) { pages }.Object.Parent = Loop.Scenes.Active;
        Driver.Wait(0.1f);
        pages.SnapToIndex(from, animated: false);
        Driver.Wait(0.1f);

        Driver.Drag(new(540, 960), new(540 - left, 960), seconds);
        Driver.Wait(0.5f);

        // The hidden card is no page. Without it, index 2 means the fourth card, as it does for
        // the widget.
        cards = [.. cards.Where(static card => card.Active)];
        Assert.Equal(to, pages.Shown);
        Assert.Equal(540, cards[to].ScreenRect.Centre.X, 0.5f);
    }

    /// The player stays, or leaves the page in the middle of the flight.
    [Theory]
    [InlineData(false, 2.6f)]
    [InlineData(true, 0.6f)]
    public void WhoeverWaitsForAFlightGoesOn(bool leaves, float seconds)
    {
        var button = new Button("Hunt") { Anchor = Anchor.TopLeft };
        var page = new Canvas(1) { button };
        page.Object.Parent = Loop.Scenes.Active;
        var flight = ProgressFlight.Play(page, "comet", button, 2, bonuses: [new Bonus("x3", 6), new Bonus("x2", 12)]);
        Driver.Wait(0.5f);
        Assert.NotNull(Driver.Find("+2"));

        page.Active = !leaves;
        Assert.True(Driver.WaitUntil(() => flight.IsCompleted, seconds));
        // The button is the only child left, so the flight has taken its own pieces off the page,
        // even when the page was switched off under it.
        Assert.Single(page);
    }
}
