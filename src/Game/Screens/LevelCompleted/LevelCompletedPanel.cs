/*
 * Shows a won level and pays out its coins before the player moves on. OnShown resets the state
 * and, after a short delay, starts Reveal, which loads the level scene behind a closing hole, puts
 * a WinScene in it and lets the parts of the page bounce in. Coins are paid by the continue
 * button, by the doubling advert or when the game loses focus, and each way goes through Credit,
 * which books only what _paid doesn't cover yet. _claimed ends the choice between the buttons, and
 * _showing lets late answers of an earlier showing be recognised and dropped.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events.DynamicQuest;

namespace Scurry.Game.Screens;

/// The level is won: people cheer, coins and confetti come, and there is the way to the next one.
public sealed class LevelCompletedPanel : PanelBase<LevelCompletedData>
{
    private const string RewardedAdId = "level_end_x2coin";

    /// The last box closes and leaves first.
    private const float BoxSeconds = 0.35f;

    /// Up to the top of the screen.
    private static readonly ParticleStyle _confetti = ParticleStyle.Confetti with { Speed = (1600, 4600), Direction = (-22, 22), Seconds = (3, 4.4f) };

    private readonly CurrencyView _counter = new();
    private readonly Ribbon _title = new("Level Complete!") { Anchor = Anchor.Top, Offset = new(0, 180), Size = new(960, 170) };
    private readonly DQMultiplierBarController _streak = new() { Anchor = Anchor.TopRight, Offset = new(20, 30), Size = new(692, 112), LocalScale = new(0.84f) };
    private readonly NextFeature _feature;
    private readonly Picture _coin = new("coin") { Size = new(92) };
    private readonly Label _coins = new() { Style = TextStyle.Prize };
    private readonly Panel _prize;
    private readonly Button _continue;
    private readonly Button _double;
    private readonly Label _doubleText = new() { Style = TextStyle.Outlined(60, 0x47209a) };
    private readonly UiElement _page;
    private WinScene? _scene;
    private FeatureUnlocks? _next;
    /// <summary>
    /// Coins already booked for this win. Losing focus can raise it without setting _claimed, so
    /// the player can still continue or double afterwards.
    /// </summary>
    private int _paid;
    private bool _claimed;
    private bool _isWatching;

    /// Counts the wins shown: an advert's answer belongs to the one it was asked for.
    private int _showing;

    public LevelCompletedPanel()
        : base(new(0))
    {
        _feature = new NextFeature(Explain) { Anchor = Anchor.Bottom, Offset = new(0, -350) };
        _prize = new Panel(PanelStyle.Frame with { EdgeWidth = 8, Depth = 12 })
        {
            Size = new(350, 124),
            Anchor = Anchor.Bottom,
            Children = { new Row { Gap = 16, Children = { _coin, _coins } } },
        };
        _double = new Button(Double)
        {
            Name = "Double",
            Style = ButtonStyle.Violet,
            Size = new(380, 170),
            Children = { new Row { Gap = 12, Children = { new Picture("television") { Size = new(84) }, new Picture("coin") { Size = new(72) }, _doubleText } } },
        };
        _continue = new Button("Continue", Claim) { Height = 170, KeepsColours = true };
        _page = new UiElement
        {
            _counter,
            _title,
            _streak,
            _feature,
            _prize,
            new Row { Gap = 30, Anchor = Anchor.Bottom, Offset = new(0, -120), Children = { _double, _continue } },
        };
    }

    /// <summary>
    /// The player's level has already moved on when this page shows, so the one just won is one
    /// less: at level 12 it is 11.
    /// </summary>
    private static int WonLevel => ServiceLocator.DataManager.level - 1;

    protected override UiElement Build() => _page;

    protected override void OnShown()
    {
        // Raised here and again in OnHidden, so that an answer is also dropped when it comes while
        // the page is hidden.
        _showing++;
        _claimed = _isWatching = false;
        _paid = 0;
        // Decided once for each showing. Double asks again whether an advert is available, because
        // that can change while the page is open.
        _double.Active = WonLevel >= ServiceLocator.DataManager.JsonController.dynamicBarStartLevel && RewardedAdvert.IsAvailable;
        _doubleText.Text = $"{2 * Data.Currency}";
        // Beside the doubling button the row is 380 + 30 + 480 = 890 wide; alone, the continue
        // button grows to 640.
        _continue.Width = _double.Active ? 480 : 640;
        _coins.Text = $"+{Data.Currency}";
        // The page stays hidden until Reveal has put the island behind it.
        _page.Active = false;
        Tween.Delay(BoxSeconds, () => Reveal().Forget(), _page);
        base.OnShown();
    }

    protected override void OnHidden()
    {
        _showing++;
        // Stops a Reveal that is still waiting for its delay; one that already runs sees the
        // changed _showing after the hole has closed.
        Tween.StopAll(_page);
        // _scene keeps pointing to the scene of an earlier win, and is null before the first one,
        // so both cases are ruled out before destroying.
        if (_scene is { Exists: true })
            _scene.Object.Destroy();

        base.OnHidden();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Taken back in OnDisabled, so that only an enabled panel pays on a loss of focus.
        Platform.Current.FocusChanged += PayWhoLeaves;
    }

    protected override void OnDisabled()
    {
        Platform.Current.FocusChanged -= PayWhoLeaves;
        base.OnDisabled();
    }

    /// A hole takes the board away and closes over the island.
    private async Task Reveal()
    {
        // Remembered before the wait: if the page was hidden or shown anew while the hole closed,
        // this run must not build a second scene.
        int showing = _showing;
        using var hole = new HoleCurtain { To = WinScene.Hole };
        await hole.Swallow();
        if (showing != _showing)
            return;

        await GameLoop.Current.Scenes.Load(ScurryGame.LevelScene);
        _scene = new WinScene();
        _scene.Object.Parent = GameLoop.Current.Scenes.Active;
        _page.Active = true;
        // Goes before Celebrate, because it decides whether _feature is active, and Celebrate
        // passes over inactive parts.
        ShowReward();
        Celebrate();
        ShowStreak();
    }

    /// One thing after the other, and each with a bounce.
    private void Celebrate()
    {
        float after = 0.2f;
        foreach (var part in new UiElement[] { _title, _feature, _prize, _double, _continue })
        {
            // An inactive part takes up no turn. With all five the starts are 0.2, 0.3, 0.4, 0.5
            // and 0.6 s; without _feature and _double, the title, prize and continue button start
            // at 0.2, 0.3 and 0.4 s.
            if (!part.Active)
                continue;

            Tween.StopAll(part.Object);
            part.LocalScale = Vector3.Zero;
            Tween.Scale(part, 1, 0.4f, Ease.OutBack).After(after).WhileActive();
            after += 0.1f;
        }

        foreach (var corner in new[] { Anchor.BottomLeft, Anchor.BottomRight })
            Add(new Emitter(_confetti) { Anchor = corner, EndsWhenEmpty = true }.Burst(110));
    }

    /// The next win may bring a live event more than this one.
    private void ShowStreak()
    {
        var quests = ServiceLocator.DynamicQuestSystem;
        int wins = quests.State.winStreak;
        if (wins == 0 || !quests.EarnsTokens)
            return;

        _streak.Token = quests.Theme.Token;
        _streak.PopUp(wins - 1, wins, after: 0.8f);
    }

    /// The coins stand on the edge of the card, or alone where nothing new is on the way.
    private void ShowReward()
    {
        bool isOnTheWay = ServiceLocator.GameLauncher.LevelLoader.GetFeatureProgress(out int place, out float progress, out _, out _);
        // A place beyond the end of the list gives null, which hides the card just as having
        // nothing on the way does.
        _next = isOnTheWay ? FeatureUnlocks.All.ElementAtOrDefault(place) : null;
        _feature.Active = _next != null;
        // The card reaches from 350 to 350 + 330 = 680 above the bottom. A prize 124 high that
        // starts at 618 has its middle at 618 + 62 = 680, right on the card's upper edge.
        _prize.Offset = new(0, _next != null ? -618 : -400);
        if (_next is { } next)
            _feature.Show(next, progress, isExplained: GamePlayTutorialBlocker.About(next) != null);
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
        // An answer for another showing is dropped without touching _isWatching, which OnShown has
        // reset for the new one. After a claim the doubling no longer counts either.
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
        // With a win of 40, losing focus books 40; a doubling earned after that asks for 80 and
        // books the other 40. Continuing instead asks for 40, finds nothing missing and books
        // nothing.
        int missing = coins - _paid;
        if (missing <= 0)
            return;

        var data = ServiceLocator.DataManager;
        // Only the first booking takes the win out of Winnings, and by the single amount, even
        // when the doubled one is paid. It has to be checked before _paid changes.
        if (_paid == 0)
            Winnings.Of(data).Coins -= Data.Currency;

        _paid = coins;
        _counter.Expect(missing);
        // Gets the difference and not the total. It runs before the transaction is reported, since
        // that passes on data.Money.
        data.SetMoney(missing);
        Rarodo.Transaction("coin", WonLevel, missing, data.Money, source);
    }

    private async Task Pay(int coins, string source, bool showsAdvert)
    {
        // Set before the first wait, so that a second tap or a loss of focus while the coins fly
        // can't start another payment.
        _claimed = true;
        Credit(coins, source);
        await _counter.Receive(coins, _coin.ScreenRect.Centre);
        if (showsAdvert)
            ServiceLocator.AdsManager.ShowInterstitial(WonLevel);

        await Leave();
    }

    /// New players go straight on.
    private Task Leave()
    {
        var data = ServiceLocator.DataManager;
        // Without hearts no level can follow, so even new players go to the menu then.
        if (ServiceLocator.HealthSystem.GetCurrentHealth() <= 0 || data.level >= data.JsonController.mainMenuActiveLevel)
            return Home.Open();

        // The crowd leads into the level only while its scene still exists; otherwise the game is
        // launched directly.
        return _scene is { Exists: true } ? _scene.LeadIntoLevel() : ServiceLocator.GameLauncher.LaunchGame();
    }
}
