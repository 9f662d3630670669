using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Screens;

/// The level is won: confetti, coins, and the way to the next one.
public sealed class LevelCompletedPanel : PanelBase<LevelCompletedData>
{
    private const string RewardedAdId = "level_end_x2coin";

    /// The last box closes and leaves first.
    private const float BoxSeconds = 0.35f;

    /// Up to the top of the screen.
    private static readonly ParticleStyle _confetti = ParticleStyle.Confetti with { Speed = (1600, 4600), Direction = (-22, 22), Seconds = (3, 4.4f) };

    private readonly CurrencyView _counter = new();
    private readonly RewardPicture _reward = new() { Anchor = Anchor.Top, Offset = new(0, 130) };
    private readonly Button _info;
    private readonly Button _double;
    private readonly Label _doubleText = new() { Style = TextStyle.Outlined(60, 0xa64b00) };
    private readonly PopupFrame _frame;
    private readonly UiElement _page;
    private FeatureUnlocks? _next;
    private int _paid;
    private bool _claimed;
    private bool _isWatching;

    /// Counts the wins shown: an advert's answer belongs to the one it was asked for.
    private int _showing;

    public LevelCompletedPanel()
        : base(new(0))
    {
        _double = new Button(Double)
        {
            Name = "Double",
            Style = ButtonStyle.Gold,
            Size = new(460, 124),
            Children = { new Row { Children = { new Picture("television") { Size = new(84) }, new Picture("coin") { Size = new(76) }, _doubleText } } },
        };
        _info = new Button(Explain)
        {
            Name = "Info",
            Style = ButtonStyle.Blue,
            Size = new(88),
            Radius = 44,
            Anchor = Anchor.TopRight,
            Offset = new(-24, 24),
            Children = { new Label("?") { ReadAs = "Info", Style = TextStyle.Title, Offset = new(0, -4) } },
        };
        _reward.Add(_info);
        _frame = new PopupFrame("Level Complete!")
        {
            _reward,
            new Column
            {
                Gap = 30,
                Anchor = Anchor.Bottom,
                Offset = new(0, -56),
                Children = { _double, new Button("Continue", Claim) { Size = new(560, 160), KeepsColours = true } },
            },
        };
        _page = new UiElement { new Shade(), _frame, _counter };
    }

    private static int WonLevel => ServiceLocator.DataManager.level - 1;

    protected override UiElement Build() => _page;

    protected override void OnShown()
    {
        _showing++;
        _claimed = _isWatching = false;
        _paid = 0;
        _double.Active = WonLevel >= ServiceLocator.DataManager.JsonController.dynamicBarStartLevel && RewardedAdvert.IsAvailable;
        _doubleText.Text = $"{2 * Data.Currency}";
        _frame.Height = _double.Active ? 1000 : 840;
        _reward.Coins = Data.Currency;
        _page.Active = false;
        Tween.Delay(BoxSeconds, Reveal, _page);
        base.OnShown();
    }

    protected override void OnHidden()
    {
        _showing++;
        Tween.StopAll(_page);
        base.OnHidden();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Platform.Current.FocusChanged += PayWhoLeaves;
    }

    protected override void OnDisabled()
    {
        Platform.Current.FocusChanged -= PayWhoLeaves;
        base.OnDisabled();
    }

    private void Reveal()
    {
        _page.Active = true;
        ShowReward();
        Celebrate();
    }

    private void Celebrate()
    {
        foreach (var corner in new[] { Anchor.BottomLeft, Anchor.BottomRight })
            Add(new Emitter(_confetti) { Anchor = corner, EndsWhenEmpty = true }.Burst(110));
    }

    private void ShowReward()
    {
        bool isOnTheWay = ServiceLocator.GameLauncher.LevelLoader.GetFeatureProgress(out int place, out float progress, out _, out _);
        _next = isOnTheWay ? FeatureUnlocks.All.ElementAtOrDefault(place) : null;
        _info.Active = _next is { } explained && GamePlayTutorialBlocker.About(explained) != null;
        if (_next is { } next)
            _reward.ShowProgress(next, progress);
        else
            _reward.ShowStar();
    }

    private void Explain()
    {
        if (_next is { } next && GamePlayTutorialBlocker.About(next) is { } type)
            ServiceLocator.UIManager.Show(UITypes.GamePlayTutorialBlocker, new InGameTutorialData(type));
    }

    private void Claim()
    {
        if (!_claimed)
            Pay(Data.Currency, "level_end_ui", showsAdvert: true).Forget();
    }

    private void Double()
    {
        if (!_claimed && !_isWatching && RewardedAdvert.IsAvailable)
            Watch(_showing).Forget();
    }

    private async Task Watch(int showing)
    {
        _isWatching = true;
        bool isEarned = await RewardedAdvert.Watch(RewardedAdId);
        if (showing != _showing || _claimed)
            return;

        _isWatching = false;
        if (isEarned)
            await Pay(2 * Data.Currency, "level_end_2x_rewarded", showsAdvert: false);
    }

    /// The game may be closed here: what was won is not lost by that.
    private void PayWhoLeaves(bool hasFocus)
    {
        if (!hasFocus && !_claimed)
            Credit(Data.Currency, "level_end_ui");
    }

    private void Credit(int coins, string source)
    {
        int missing = coins - _paid;
        if (missing <= 0)
            return;

        _paid = coins;
        _counter.Expect(missing);
        var data = ServiceLocator.DataManager;
        Winnings.Of(data).Coins = 0;
        data.SetMoney(missing);
        Rarodo.Transaction("coin", WonLevel, missing, data.Money, source);
    }

    private async Task Pay(int coins, string source, bool showsAdvert)
    {
        _claimed = true;
        Credit(coins, source);
        await _counter.Receive(coins, _reward.Coin.ScreenRect.Centre);
        if (showsAdvert)
            ServiceLocator.AdsManager.ShowInterstitial(WonLevel);

        await Leave();
    }

    /// New players go straight on.
    private static Task Leave()
    {
        var data = ServiceLocator.DataManager;
        return ServiceLocator.HealthSystem.GetCurrentHealth() > 0 && data.level < data.JsonController.mainMenuActiveLevel
            ? ServiceLocator.GameLauncher.LaunchGame()
            : Home.Open();
    }
}
