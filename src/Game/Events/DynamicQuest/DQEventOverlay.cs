/*
 * Shows the quest's steps as a scrolling list under a goal bar, with info cards and explaining
 * bubbles. BuildCard makes the list, and OnShown then builds the cards, fills in the steps and
 * scrolls to the player's own. Quests.Stretch, the part of the way the player is on, decides which
 * step is current; it is null when there is none. The tour uses ScrollToLastReward, OpenInfoPanel
 * and IsInfoPanelFullyLoaded.
 */
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// The quest's steps on one line, and how far the player has come.
public sealed class DQEventOverlay() : QuestPage(peopleY: 660, peopleSize: 1.1f)
{
    private const float ScrollAnimationDuration = 1;

    private ScrollView _list = new();
    private PrizeSteps _steps = new();
    private InfoCards? _info;
    private DQRewardBubbleController? _bubble;

    public bool IsInfoPanelFullyLoaded => _info is { IsFullyLoaded: true };

    /// The largest prize, for the first tour.
    public void ScrollToLastReward()
    {
        if (_steps.Rows.Count > 0)
            _list.ScrollTo(_steps.Rows[^1], ScrollAnimationDuration, Ease.OutCubic);
    }

    /// Nothing of it can be skipped. Behind it the list goes back to the player's own step.
    public void OpenInfoPanel()
    {
        DynamicQuestTavrinEvents.EventInfoTapped(Quests.State.activeEventId);
        _info?.OpenPanelForTutorial();
        ScrollToPlayer(ScrollAnimationDuration);
    }

    protected override UiElement BuildCard(DQTheme theme)
    {
        var goal = new GoalBar(theme.Token, theme.Fill) { Anchor = Anchor.Top, Offset = new(0, -56) };
        goal.ShowQuest(Quests.Stretch, Quests.State.activeProgress);
        // The subtraction binds before ??, so without a stretch the whole turns null and then 0.
        // With To at 30 and progress at 29 it is 1, which takes the token's name in place of the
        // collection's label.
        int missing = Quests.Stretch?.To - Quests.State.activeProgress ?? 0;
        _steps = new PrizeSteps { Missing = missing == 1 ? $"1 {theme.Token} to go" : $"{missing} {theme.CollectionLabel} to go" };
        _steps.StepTapped += (step, row) => Explain(theme, step, row);
        _list = new ScrollView { Anchor = Anchor.Stretch, Insets = new Insets(10, 70, 10, 64), Content = new Column { Padding = new Insets(0, 36), Children = { _steps } } };
        return new UiElement
        {
            new Panel(PanelStyle.Frame) { Anchor = Anchor.StretchBottom, Insets = new Insets(50, 0), Height = 1240, Offset = new(0, 60), Children = { _list, goal } },
            new InfoButton(OpenInfo),
        };
    }

    protected override void OnShown()
    {
        base.OnShown();
        // Without a quest there is no name for the cards and nothing to list, so no opening is
        // told either.
        if (Quests.Quest is not { } quest)
            return;

        // Cards from an earlier showing go first, or they would pile up.
        _info?.Object.Destroy();
        Add(_info = BuildInfo(quest.DisplayName, Quests.Theme));
        ShowSteps();
        DynamicQuestTavrinEvents.EventScreenOpened(Quests.State.activeEventId, Quests.CurrentStep);
    }

    private static InfoCards BuildInfo(string name, DQTheme theme) => new(
        name,
        new($"Win levels, collect {theme.CollectionLabel}", new Toy("person-jump", 210) { Colour = 0x3ed052 }, new Label("+1") { Style = TextStyle.Prize with { Size = 90 } }, new Toy(theme.Token, 180)),
        new("Win in a row for more", new DynamicQuestMultiplierPanelController()),
        new("Reach steps, get prizes", new Toy("coin", 170), new Toy("ufo", 180), new Toy("rainbow", 170)));

    private void OpenInfo()
    {
        DynamicQuestTavrinEvents.EventInfoTapped(Quests.State.activeEventId);
        _info?.OpenPanel();
    }

    private void ShowSteps()
    {
        var steps = Quests.State.activeEventRewardStepsSnapshot;
        // A step whose reward can't be read still gets a row, with no prizes, so that row numbers
        // keep matching step numbers. Without a stretch the current step is the count, one past
        // the last row.
        _steps.Show([.. steps.Select(static (step, i) => ($"{i + 1}", (IReadOnlyList<ItemData>)(DynamicQuestSystem.ReadReward(step?.rewardData) is { } prize ? [prize] : [])))], Quests.Stretch?.Step ?? steps.Length);
        ScrollToPlayer();
    }

    private void ScrollToPlayer(float seconds = 0)
    {
        // Past the last step there is no row to go to, and the list stays where it is. With 0
        // seconds it jumps.
        if (Quests.Stretch is { } now && now.Step < _steps.Rows.Count)
            _list.ScrollTo(_steps.Rows[now.Step], seconds, Ease.OutCubic);
    }

    /// The double bonus needs words; the others only while they are out of reach.
    private void Explain(DQTheme theme, int step, UiElement row)
    {
        // With the player on step 2, a tap on step 4 asks for more tokens, while steps 1 and 2 say
        // nothing unless they hold the double bonus. Without a stretch the step is compared with
        // itself, so no step counts as out of reach.
        var prize = DynamicQuestSystem.ReadReward(Quests.State.activeEventRewardStepsSnapshot[step]?.rewardData);
        string? words = prize?.ItemType == ItemType.X2BonusMinutes ? $"For {RewardSpriteProvider.FormatAmount(prize)}, every win brings events twice as much!"
            : step > (Quests.Stretch?.Step ?? step) ? $"Collect more {theme.CollectionLabel} to unlock this stage!"
            : null;
        if (words == null)
            return;

        // Only one bubble at a time: the last one goes before the next is added.
        _bubble?.Object.Destroy();
        Add(_bubble = new DQRewardBubbleController(words, row));
    }
}
