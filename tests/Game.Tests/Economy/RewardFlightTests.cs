/*
 * Checks the timing and the targets of icons and words that fly over the screen. The constructor
 * starts level 1 and makes a canvas for the counters; the tests then move time forward in measured
 * steps and read labels and positions between them. Most figures therefore depend on the lengths
 * of the animations.
 */
using System.Numerics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Economy;

public sealed class RewardFlightTests : IDisposable
{
    private readonly TestGame _game = new(ScurryGame.FirstScene);
    private readonly Canvas _screen;

    public RewardFlightTests()
    {
        LevelCommands.Start(_game.Driver, 1);
        _game.Driver.Wait(1);
        _screen = new Canvas(60);
        // The counter has to outlive the change to level 2, so its canvas hangs on the kept scene.
        _screen.Object.Parent = _game.Loop.Scenes.Kept;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheCounterShowsCoinsWhoseFlightWasCutShort()
    {
        ServiceLocator.DataManager.SetMoneyGM(100);
        var counter = new CurrencyView();
        _screen.Add(counter);
        // Announced before the money is added, so that the counter holds the 50 back until the
        // icons bring them. Midway it shows something between 100 and 150, and a flight cut short
        // must still leave it at 150.
        counter.Expect(50);
        ServiceLocator.DataManager.SetMoney(50);
        var flight = counter.Receive(50, new Vector2(500, 1500));
        _game.Driver.Wait(1.7f);
        Assert.InRange(int.Parse(counter.Text), 101, 149);

        LevelCommands.Start(_game.Driver, 2);
        _game.Driver.Wait(3);
        Assert.Equal("150", counter.Text);
        Assert.True(flight.IsCanceled);
    }

    /// Each hit takes 0.59 seconds, after the 0.43 of coming up. Several icons carry no amount and so aren't hit.
    [Theory]
    [InlineData(1, 2.36f)]
    [InlineData(3, 1.18f)]
    public void AnAmountIsMultipliedBeforeItFlies(int count, float seconds)
    {
        var flight = ParticleService.PlayFloating("star", new Vector2(500, 900), null, new()
        {
            Count = count,
            Duration = 0.75f,
            SpreadRadius = 0,
            PunchSpawn = true,
            AmountText = "+3",
            DQHit = ("x2", "+6"),
            X2FinalAmountText = "+12",
        });
        // One icon takes 0.43 + 2 × 0.59 + 0.75 = 2.36 seconds, and three without hits take 0.43 +
        // 0.75 = 1.18. The checks lie 0.05 seconds before and after that end.
        _game.Driver.Wait(seconds - 0.05f);
        Assert.False(flight.IsCompleted);
        Assert.Equal(count == 1, _game.Loop.Scenes.All<Label>().Any(static label => label.Text == "+12"));

        _game.Driver.Wait(0.1f);
        Assert.True(flight.IsCompletedSuccessfully);
    }

    [Fact]
    public void ARewardFliesToTheCounterOnTop()
    {
        // The counter added later lies on top and gets the reward; once it is inactive, the one
        // below takes its place.
        Panel below = Counter(new Vector2(-300, 0)), above = Counter(new Vector2(300, 0));
        _game.Driver.Wait(0.1f);
        Assert.Equal(above.ScreenRect.Centre.X, Landing(), tolerance: 1);

        above.Active = false;
        Assert.Equal(below.ScreenRect.Centre.X, Landing(), tolerance: 1);
    }

    [Theory]
    [InlineData(1070, 20)]
    [InlineData(5, 1900)]
    public void WordsStayOnTheScreenAllTheWay(float x, float y)
    {
        FloatingTextService.Show("Unlock at Lvl. 20", new Vector2(x, y)).Forget();
        // Both starting points lie near a corner, where the words would stick out. Five looks,
        // 0.22 seconds apart, cover 1.1 seconds of the way.
        for (int i = 0; i < 5; i++)
        {
            _game.Driver.Wait(0.22f);
            var rect = _game.Loop.Scenes.All<Label>().Single(static label => label.Text == "Unlock at Lvl. 20").ScreenRect;
            Assert.True(rect is { X: >= 0, Y: >= 0 } && rect.Right <= 1080 && rect.Bottom <= 1920, $"{rect}");
        }
    }

    private Panel Counter(Vector2 offset)
    {
        var counter = new Panel(PanelStyle.Night) { Size = new Vector2(100), Offset = offset };
        counter.Object.Add(new FloatingTarget(ItemSpriteType.Heart));
        _screen.Add(counter);
        return counter;
    }

    private float Landing()
    {
        ParticleService.PlayFloating(ItemSpriteType.Heart, new Vector2(500, 900), new() { SpreadRadius = 0 }).Forget();
        // At 1.08 seconds the icon is within a pixel of its target but still there to be measured.
        // The wait after that lets it finish before the next call.
        _game.Driver.Wait(1.08f);
        float x = _game.Loop.Scenes.All<Picture>().Last(static picture => picture.Sprite == "heart-red").ScreenRect.Centre.X;
        _game.Driver.Wait(0.2f);
        return x;
    }
}
