/*
 * Shows the running season as a scrolling list of tier rows with the bank below, a progress bar on
 * top and a button that leads to the shop. On showing, ShowSeason builds the rows if the season is
 * a new one, Refresh brings them up to date with the player's record, and ScrollToPlayer moves the
 * list; then the tour may start. Signals from the manager lead back to Refresh or ShowSeason while
 * the page exists. The tour runs under a token that is cancelled when the page hides, when its
 * rows are replaced or when another tour begins.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// The season: its tiers one below the other, and after them the bank.
public sealed class BattlePassOverlay() : EventPage("Gold Pass")
{
    private const float ScrollSeconds = 0.75f;

    /// The list comes to rest with whole tiers at its top, also at its end.
    private const float TopRoom = 18;
    private const float BottomRoom = 126;

    private static readonly FlightStyle _claimed = new() { Duration = 0.6f, Ease = Ease.InCubic, PunchSpawn = true, CurveHeight = 120, ScaleMultiplier = 2.2f, LandScale = 1.3f, PlayFinishParticle = true, Landed = static () => Feedback.Sound(SoundType.Token) };

    /// <summary>
    /// Also the place that claimed prizes fly to.
    /// </summary>
    private readonly Toy _crown = new(PassLook.Experience, 140) { Anchor = Anchor.TopLeft };
    /// <summary>
    /// Its text stays empty until Refresh sets it from the player's record.
    /// </summary>
    private readonly Button _activate = new("", BuyPass) { Style = ButtonStyle.Gold, Size = new(370, 104), Anchor = Anchor.Top, Offset = new(275, 100) };
    private readonly ScrollView _list = new() { Anchor = Anchor.Stretch, Insets = new Insets(10, 222, 10, 24) };
    private readonly List<BattlePassItemView> _tiers = [];
    private readonly Column _column = new() { Gap = BattlePassItemView.Gap, Padding = new Insets(0, TopRoom, 0, BottomRoom) };
    private readonly ChestRewardPreviewPopup _preview = new(seconds: 2);
    private BattlePassBankView _bank = new();
    private BattlePassRemoteData? _season;
    private CancellationTokenSource _tour = new();

    /// For the first tour.
    public GoalBar Progress { get; } = new(PassLook.Experience, PanelStyle.Green, hasPrize: false) { Anchor = Anchor.Top, Offset = new(0, -56) };

    public InfoCards Info { get; } = new(
        "Gold Pass",
        new("Win levels, collect crowns", new Toy("person-jump", 200) { Colour = 0x3ed052 }, new Toy(PassLook.Experience, 190)),
        new("Open a prize every step", new Toy("coin", 170), new Toy("heart-red", 170), new Toy("ufo", 180)),
        new("Gold Pass: twice the prizes", new Toy("money-bag", 180), new Toy("rainbow", 180), new Toy("piggy-bank", 190)));

    private static BattlePassManager Pass => ServiceLocator.BattlePassManager;

    /// <summary>
    /// A player who has not joined is shown an empty record. It is a new one at each call and is
    /// not stored, so nothing may be written to it.
    /// </summary>
    private static BattlePassPlayerData Player => Pass.GetPlayerData() ?? new BattlePassPlayerData();

    protected override UiElement BuildPage()
    {
        _list.Content = _column;
        return new UiElement
        {
            _crown,
            new Panel(PanelStyle.Frame)
            {
                Anchor = Anchor.StretchBottom,
                Insets = new Insets(30, 0),
                Height = 1240,
                Offset = new(0, 60),
                Children =
                {
                    new Label("Free") { Style = TextStyle.Title, Anchor = Anchor.Top, Offset = new(-275, 120) },
                    _activate,
                    _list,
                    Progress,
                },
            },
            new InfoButton(Info.OpenPanel),
        };
    }

    protected override Stage BuildStage() => CrownedOne.BuildStage(_crown, y: 634, size: 1.2f);

    protected override void OnCreated()
    {
        Add(PassDeveloperTools.Build(() =>
        {
            // The stored completion is reset first, so that the tour can be seen again.
            ServiceLocator.TutorialSystemManager.ResetTutorialCompletion(BattlePassTutorial.OnPage);
            ShowAround();
        }));
        Add(_preview);
        Add(Info);
        Listen(Pass.OnExpGained, Refresh);
        Listen(Pass.OnPremiumPurchased, Refresh);
        // This signal also comes with no season or with the same one again. ShowSeason handles
        // both: it closes the page, or refreshes without building new rows.
        Listen(Pass.OnBattlePassDataChanged, _ => ShowSeason());
    }

    protected override void OnShown()
    {
        base.OnShown();
        // Must come before the tour, which points at the first row. If there is no season the page
        // closes itself here.
        ShowSeason();
        ShowAround();
    }

    protected override void OnHidden()
    {
        // A tour that is still waiting must not go on over a hidden page.
        _tour.Cancel();
        base.OnHidden();
    }

    /// <summary>
    /// Read anew in each frame, so the countdown moves without a signal.
    /// </summary>
    protected override void OnFrame() => TimeLeft = Pass.TimeLeft;

    private void LookInside(BattlePassPrizeView chest) => _preview.Show(chest.Prizes, chest.ScreenRect.Centre - new Vector2(0, 60));

    private static void BuyPass() => ServiceLocator.UIManager.Show(UITypes.BattlePassShopPopup);

    private void ShowAround()
    {
        // The old token is cancelled before its source is replaced, as nothing could reach that
        // tour afterwards.
        _tour.Cancel();
        _tour = new CancellationTokenSource();
        ShowAround(_tour.Token).Forget();
    }

    /// Nothing scrolls away from under the tour.
    private async Task ShowAround(CancellationToken tour)
    {
        // The season may have just closed the page, or may have no tiers; then _tiers[0] below
        // would fail.
        if (!Active || _tiers.Count == 0)
            return;

        _list.Interactable = false;
        try
        {
            await BattlePassTutorial.ShowAround(this, _tiers[0], tour);
        }
        finally
        {
            // In a finally block, so the list can be scrolled again even when the tour is
            // cancelled or fails.
            _list.Interactable = true;
        }
    }

    /// Between two seasons there is nothing to see.
    private void ShowSeason()
    {
        if (Pass.GetCurrentBattlePass() is not { } season)
        {
            Close();
            return;
        }

        if (season.ID != _season?.ID)
        {
            // BuildTiers throws away the row that the tour was given.
            _tour.Cancel();
            BuildTiers(season);
        }

        Refresh();
        ScrollToPlayer(season);
    }

    private void BuildTiers(BattlePassRemoteData season)
    {
        _season = season;
        // The list of rows and the column are emptied together. Otherwise Refresh would go on
        // updating rows of the old season.
        _tiers.Clear();
        _column.Clear();
        for (int tier = 0; tier < season.TierCount(); tier++)
            _tiers.Add(new BattlePassItemView(season, tier, Claim, BuyPass, LookInside));

        _column.Add(_tiers);
        // The bank is added after the tiers to stand below them. It is made anew because the
        // column was cleared.
        _column.Add(_bank = new BattlePassBankView());
    }

    private void Refresh()
    {
        // Signals can arrive before the page has ever shown a season.
        if (_season is not { } season)
            return;

        var player = Player;
        foreach (var tier in _tiers)
            tier.Show(player);

        _bank.Show(player);
        _activate.Text = player.HasPremiumPass ? "ACTIVATED" : "ACTIVATE";
        _activate.Interactable = !player.HasPremiumPass;
        ShowProgress(season, player.CurrentExp);
    }

    private void ShowProgress(BattlePassRemoteData season, int exp)
    {
        int next = season.NextTier(exp);
        if (next < season.TierCount())
        {
            int needed = season.Levels![next].RequiredPoints;
            // PointsFor counts from the start of the season, RequiredPoints from the tier before.
            // If the next tier is at 250 and needs 100, it began at 150, so 180 exp shows as 30 of
            // 100.
            Progress.Show(exp - (int)(season.PointsFor(next) - needed), needed);
        }
        else
        {
            // Past the last tier there is no entry in Levels to read, so the bar is simply filled.
            Progress.Show(1, 1);
            Progress.Text = "Completed";
        }
    }

    /// To the first prize that waits, else to where the player is on the way. The tier before it stays in sight.
    private void ScrollToPlayer(BattlePassRemoteData season)
    {
        var player = Player;
        // The appended tier makes sure that First finds something when no prize waits.
        int tier = season.Unclaimed(player).Select(static prize => prize.Tier).Append(season.NextTier(player.CurrentExp)).First();
        // Rows may have been added just now, and the scroll range read below depends on their
        // layout.
        _list.LayoutNow();
        // A step is 222, so tier 5 scrolls to 4 * 222 = 888 with tier 4 at the top. Tier 0 would
        // give -222 and is held at 0; near the end the list's range is the limit.
        float from = _list.ScrollPosition.Y, to = Math.Clamp((tier - 1) * (BattlePassItemView.RowHeight + BattlePassItemView.Gap), 0, _list.Range.Y);
        Tween.Value(from, to, ScrollSeconds, y => _list.ScrollPosition = new Vector2(0, y), Ease.OutCubic, _list);
    }

    private void Claim(BattlePassPrizeView prize)
    {
        // ClaimReward doesn't check whether the tier is reached, so the prize view must not call
        // this for one that isn't. When it refuses, there is no sound and nothing flies.
        if (!Pass.ClaimReward(prize.Tier, prize.IsPremium))
            return;

        TavrinEventManager.BattlePassRewardClaimed(prize.IsPremium ? "paid" : "free", prize.Tier);
        Feedback.Moment("reward-open");
        foreach (var (i, item) in prize.Prizes.Index())
        {
            // Later items spread for longer: 0.15, 0.27 and 0.39 seconds for the first three.
            var flight = _claimed with { SpreadDuration = 0.15f + i * 0.12f };
            ParticleService.PlayFloating(RewardSpriteProvider.GetForReward(item) ?? "", prize.ScreenRect.Centre, _crown, flight).Forget();
        }

        // The page doesn't listen to OnRewardClaimed, so it has to refresh itself here.
        Refresh();
    }
}
