/*
 * Shows the week's chests and, for one stage at a time, its quests and stars. BuildStage takes the
 * event's record from the QuestMediator, View rebuilds the quest rows for a stage, and Refresh,
 * which also runs on OnChanged, brings rows, stars and chest buttons up to date. A tap on a
 * finished quest leads to Claim, which claims at once and lets a star fly afterwards. The stage in
 * view may differ from CurrentStageIndex, where the player can claim.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events.WeeklyQuest;

/// The chests of the week, and what is to be done for them. Each claimed quest is a star; a stage's last one opens its
/// chest.
public sealed class WeeklyQuestPage() : EventPage("Weekly Quest")
{
    private const float StarSeconds = 0.8f;
    private const float NextStageAfter = 0.6f;

    /// Where the time begins, in the upper right corner.
    private const float TimeCorner = 826;

    private readonly UiElement _chestButtons = new();
    private readonly StarRow _stars = new() { Anchor = Anchor.StretchTop, Offset = new(0, 36) };
    private readonly ScrollView _list = new() { Anchor = Anchor.Stretch, Insets = new Insets(26, 176, 26, 40) };
    private readonly Block _darkness = new(0x1a0b45) { Radius = PanelStyle.Frame.Radius, Anchor = Anchor.Stretch, Alpha = 0 };
    private readonly Column _column = new() { Padding = new Insets(0, 14) };
    private readonly ChestRewardPreviewPopup _preview = new(seconds: 1.5f);
    private readonly List<QuestItemView> _rows = [];
    private ChestRow _chests = null!;
    private WeeklyEventStorageData _weekly = new();
    private IDisposable? _listening;
    /// <summary>
    /// Index of the stage in view. It must lie within the stage list, because Stage looks it up
    /// unchecked.
    /// </summary>
    private int _viewed;

    /// Stars on their way to their place.
    private int _flying;

    /// Counts the openings: a flight that outlasts its own does nothing more.
    private int _opening;

    /// For the first tour.
    public UiElement QuestList { get; private set; } = null!;

    private static QuestMediator Quests => ServiceLocator.QuestMediator;

    private StageProgress Stage => _weekly.StageProgressList[_viewed];

    protected override UiElement BuildPage()
    {
        _list.Content = _column;
        QuestList = new Panel(PanelStyle.Frame) { Anchor = Anchor.StretchBottom, Insets = new Insets(40, 0), Height = 1130, Offset = new(0, -40), Children = { _stars, _list, _darkness, new FadeGroup() } };
        return new UiElement { _chestButtons, QuestList, _preview };
    }

    protected override Stage BuildStage()
    {
        // This is the mediator's own object and not a copy: Refresh and OnReturned compare
        // references to notice that the event was replaced. Without an event the empty record has
        // no stages, and OnShown closes the page.
        _weekly = Quests.CurrentEvent ?? new WeeklyEventStorageData();
        _chests = new ChestRow(_weekly.StageProgressList);
        return _chests.Stage;
    }

    protected override void OnShown()
    {
        base.OnShown();
        // Raised here and in OnHidden, so a star from an earlier opening finds another number when
        // it lands. That is why _flying can start again from 0.
        _opening++;
        _flying = 0;
        _listening = Quests.OnChanged.Listen(Refresh);
        if (_weekly.StageProgressList.Count == 0)
        {
            Close();
            return;
        }

        Title = _weekly.DisplayName;
        // Keeps a saved index within the list: with three stages, 5 becomes 2.
        View(Math.Clamp(_weekly.CurrentStageIndex, 0, _weekly.StageProgressList.Count - 1));
    }

    protected override void OnHidden()
    {
        _listening?.Dispose();
        _opening++;
        WeeklyQuestTutorial.Leave();
        base.OnHidden();
    }

    protected override void OnFrame() => TimeLeft = Quests.TimeText;

    /// With a chest still shut, a week that is over is left only on purpose.
    protected override void Leave()
    {
        // There are three ways out: a running week just closes the page; an ended one with
        // completed but unopened chests shows the last chance; an ended one without them goes
        // straight on to the mediator.
        if (!Quests.IsCurrentEventExpired)
            Close();
        else if (_weekly.FindShutChests().Count > 0)
            ServiceLocator.UIManager.Show(UITypes.WeeklyLastChance);
        else
            Quests.ClaimRewardsAndContinue();
    }

    /// The opened chest is seen opening here too, and the next stage begins.
    protected override void OnReturned()
    {
        if (Quests.CurrentEvent != _weekly)
            return;

        _chests.Open(_weekly.StageProgressList);
        // Moves on only if the stage in view had its chest claimed, so coming back from elsewhere
        // leaves the view alone. The null check keeps View from an index outside the list.
        if (Stage.StageRewardsClaimed && _weekly.GetCurrentStage() != null)
            Tween.Delay(NextStageAfter, () => View(_weekly.CurrentStageIndex), QuestList).WhileActive();
    }

    /// While they are dark, the chests stand out.
    internal void ShowQuests(bool isShown) => Tween.Fade(_darkness, isShown ? 0 : 0.8f, 0.3f);

    private void View(int stage)
    {
        // Set first, since Stage reads it from here on. Refresh has to come last: the new stars
        // are all unlit and the new rows have no state until it runs.
        _viewed = stage;
        _rows.Clear();
        _column.Clear();
        foreach (var quest in Stage.QuestProgressList)
        {
            var row = new QuestItemView(quest, OnQuestItemClicked);
            _rows.Add(row);
            _column.Add(row);
        }

        _column.Gap = Stage.QuestProgressList.Count < 5 ? 50 : 20;
        _stars.Show(stage, Stage.QuestProgressList.Count);
        _list.ScrollPosition = Vector2.Zero;
        Refresh();
    }

    private void Refresh()
    {
        // The week has ended, and the next one may have begun.
        if (Quests.CurrentEvent != _weekly)
        {
            Close();
            return;
        }

        foreach (var row in _rows)
        {
            row.Show(StateOf(row.Quest));

            // Whoever sees it here needs no word in the menu.
            row.Quest.IsCompletionNotificationShown |= row.State == QuestDisplayState.Ready;
        }

        // A quest counts as claimed while its star is still in the air, so those are taken off:
        // three claimed with one flying light two places.
        _stars.Light(Stage.QuestProgressList.Count(static quest => quest.QuestClaimed) - _flying);
        _chests.Show(_viewed);
        ShowChestButtons();
    }

    /// <summary>
    /// Stages after the current one gather progress but cannot be claimed. With stage 0 current, a
    /// quest at 5 of 5 in stage 1 is LockedReady, and turns Ready once CurrentStageIndex reaches 1.
    /// One already claimed is Completed in either case.
    /// </summary>
    private QuestDisplayState StateOf(QuestProgress quest) => (quest, _viewed > _weekly.CurrentStageIndex) switch
    {
        ({ QuestCompleted: true, QuestClaimed: true }, _) => QuestDisplayState.Completed,
        ({ QuestCompleted: true }, var isLater) => isLater ? QuestDisplayState.LockedReady : QuestDisplayState.Ready,
        (_, var isLater) => isLater ? QuestDisplayState.Locked : QuestDisplayState.Active,
    };

    private void ShowChestButtons()
    {
        _chestButtons.Clear();
        int count = _weekly.StageProgressList.Count;
        for (int i = 0; i < count; i++)
        {
            // A copy for the lambdas: they would all share the loop's i, which equals count by the
            // time of a tap.
            int stage = i;
            float x = ChestRow.PlaceOf(stage, count), size = stage == _viewed ? 112 : 92;
            Put(new Button(() => OnChestClicked(stage)) { Name = $"Chest {stage + 1}", Style = ButtonStyle.Bare, Size = new(220, 260) }, x, 480);
            Put(new Button($"{stage + 1}", () => View(stage)) { Style = StyleOf(stage), Size = new(size), Radius = 56 }, x, 668);
            // The chest is ready as soon as the last quest is claimed, so the button waits until
            // no star is flying and does not get ahead of Claim.
            if (_weekly.StageProgressList[stage].IsChestReady() && _flying == 0)
                Put(new Button("Open", () => OpenChest(stage)) { Size = new(200, 92), Children = { new ScaleAnimator(1.1f) } }, x, 546);
        }

        void Put(Button button, float x, float y)
        {
            button.Anchor = Anchor.TopLeft;
            // The place given is the button's centre: the chest button, 260 high at y 480, reaches
            // from 350 to 610.
            button.Offset = new Vector2(x, y) - button.Size / 2;
            _chestButtons.Add(button);
        }
    }

    /// Done, being played, still to come.
    private ButtonStyle StyleOf(int stage) => _weekly.StageProgressList[stage].AreAllQuestsClaimed() ? ButtonStyle.Green
        : stage == _weekly.CurrentStageIndex ? ButtonStyle.Gold
        : ButtonStyle.Violet;

    private void OnChestClicked(int stage)
    {
        if (_weekly.StageProgressList[stage].IsChestReady())
            OpenChest(stage);
        else
            Preview(stage);
    }

    /// Beside the time or, over the last chests, below it.
    private void Preview(int stage)
    {
        float x = ChestRow.PlaceOf(stage, _weekly.StageProgressList.Count);
        ItemData[] rewards = [.. _weekly.StageProgressList[stage].Rewards.Select(static reward => reward.ToItemData())];
        // Up to x 746 the preview fits at the height of the time and gets it as a border; further
        // right it moves down from 426 to 498.
        if (x < TimeCorner - 80)
            _preview.Show(rewards, new(x, 426), border: TimeCorner);
        else
            _preview.Show(rewards, new(x, 498));
    }

    /// A star that lands later finds it open.
    private static void OpenChest(int stage)
    {
        // Claim and both chest buttons lead here, so a second call while the page is up does
        // nothing.
        if (!ServiceLocator.UIManager.IsActive(UITypes.WeeklyChest))
            ServiceLocator.UIManager.Show(UITypes.WeeklyChest, new WeeklyChestData(stage));
    }

    private void OnQuestItemClicked(QuestItemView row)
    {
        Feedback.Light();
        // Rows that are Active or Completed give only the light feedback.
        switch (row.State)
        {
            case QuestDisplayState.Ready:
                Claim(row).Forget();
                break;
            case QuestDisplayState.Locked or QuestDisplayState.LockedReady:
                row.Warn().Forget();
                break;
        }
    }

    /// Of several stars in the air, the last one opens the chest.
    private async Task Claim(QuestItemView row)
    {
        // Kept in locals, because the page may be closed or another stage viewed during the
        // flight.
        int opening = _opening, stage = _viewed;
        // Counted before the claim, this is the index of the next free star: with two claimed, the
        // star flies to _stars[2], the third.
        int place = Stage.QuestProgressList.Count(static quest => quest.QuestClaimed);
        var star = new Toy("star", 124);
        Add(star);
        star.Position = row.Star.Position;
        // Raised before the claim, because the claim can set off Refresh through OnChanged, which
        // would otherwise light the star and offer "Open" too early.
        _flying++;
        Quests.ClaimQuestReward(row.Quest);

        await Tween.Move(star, _stars[place].Position, StarSeconds, Ease.InOutQuad).WhileActive();
        star.Object.Destroy();
        // By now _flying belongs to another opening or to none, so it must not be lowered.
        if (opening != _opening)
            return;

        _flying--;
        // The first three stars have moments of their own; later ones repeat the third.
        Feedback.Moment($"star-{Math.Min(place + 1, 3)}");
        Refresh();
        // The star row belongs to the stage in view, so the sparkle is left out if the player has
        // switched.
        if (stage == _viewed)
            _stars[place].Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(10));

        // Asks about the stage the star was claimed in, so its chest opens even if another one is
        // in view.
        if (_flying == 0 && _weekly.StageProgressList[stage].IsChestReady())
            OpenChest(stage);
    }
}
