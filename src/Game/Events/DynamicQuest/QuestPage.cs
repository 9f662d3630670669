/*
 * Carries a page through the life of the running quest. BuildStage empties one lasting content
 * element, remembers which quest it shows, and fills the element with the dancers' tokens and the
 * card that a subclass builds. OnShown and, about once a second, OnFrame compare that memory with
 * the saved state and close the page if the quest has ended or another has taken its place.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// A page about the quest that runs. It is dressed anew whenever it opens, and closes when the quest is over.
public abstract class QuestPage(float peopleY, float peopleSize) : EventPage("")
{
    private readonly UiElement _content = new();
    /// <summary>
    /// The start belongs to it, as the same quest may come again under the same id.
    /// </summary>
    private (string Id, long Start) _shown;
    private float _untilRefresh;

    protected static DynamicQuestSystem Quests => ServiceLocator.DynamicQuestSystem;

    private static (string Id, long Start) Running => (Quests.State.activeEventId, Quests.State.activeEventWindowStartUtcTicks);

    protected sealed override UiElement BuildPage() => _content;

    protected abstract UiElement BuildCard(DQTheme theme);

    protected sealed override Stage BuildStage()
    {
        _content.Clear();
        _shown = Running;
        Title = Quests.Quest?.DisplayName ?? "";
        TimeLeft = TimePill.Format(Quests.TimeLeft);
        var stage = TokenDancers.BuildStage(Quests.Theme, _content, peopleY, peopleSize);
        _content.Add(BuildCard(Quests.Theme));
        return stage;
    }

    protected override void OnShown()
    {
        base.OnShown();
        CloseWhenOver();
    }

    protected override void OnFrame()
    {
        // Unscaled, so that the countdown doesn't depend on the speed of game time.
        _untilRefresh -= Time.UnscaledDelta;
        if (_untilRefresh > 0)
            return;

        _untilRefresh = 1;
        TimeLeft = TimePill.Format(Quests.TimeLeft);
        CloseWhenOver();
    }

    private void CloseWhenOver()
    {
        if (Quests.Quest == null || Quests.IsActiveEventTimeExpired() || _shown != Running)
            Close();
    }
}
