/*
 * Turns changes of the quest into analytics events. The start last told is kept in the saved
 * state, so its end can still be told after a restart; the known claims and the completed flag
 * live only in memory. The constructor settles what the last session left open, and the Handle
 * methods then follow the quest.
 */
using Scurry.Game.Analytics;

namespace Scurry.Game.Events.DynamicQuest;

/// Tells how the quest goes. It keeps in mind whose beginning has been told, so that every end is told too.
internal sealed class DQAnalyticsBridge
{
    private readonly DynamicQuestSystem _quests;
    private readonly HashSet<int> _claimedSnapshot;
    private string _lastKnownEventId = "";
    private bool _completedFiredForCurrent;

    /// A quest that ended while the game was closed is told now.
    public DQAnalyticsBridge(DynamicQuestSystem quests)
    {
        _quests = quests;
        _claimedSnapshot = [.. State.claimedStepIndices];
        // Id and window start are compared together, so the same quest in a later window counts as
        // a new run.
        var told = (State.lastReportedActiveEventId, State.lastReportedActiveEventWindowStartUtcTicks);
        if (told != (State.activeEventId, State.activeEventWindowStartUtcTicks))
            TellEnd();

        TellStart();
    }

    private DynamicQuestStorageData State => _quests.State;

    /// Another one, or the same in another week.
    public void HandleActiveChanged()
    {
        if (_lastKnownEventId != State.activeEventId)
            TellEnd();

        _completedFiredForCurrent = false;
        _claimedSnapshot.Clear();
        TellStart();
    }

    /// <summary>
    /// Steps count from 0 here and from 1 in the events: step 0 is told as 1.
    /// </summary>
    public void HandleStepUnlocked(int step) =>
        DynamicQuestTavrinEvents.StepCompleted(State.activeEventId, step + 1, State.activeEventRewardStepsSnapshot[step].requiredProgress);

    public void HandleClaimed()
    {
        TellClaims();
        if (_completedFiredForCurrent || !State.IsActiveEventFullyResolved())
            return;

        // Set so that further claims don't tell the completion again until the active quest
        // changes.
        _completedFiredForCurrent = true;
        DynamicQuestTavrinEvents.EventCompleted(State.activeEventId);
    }

    public void HandleFlushed(int gained)
    {
        DynamicQuestTavrinEvents.Progress(State.activeEventId, _quests.CurrentStep, gained);
        TellClaims();
    }

    private void TellClaims()
    {
        // Add is true only for a step not yet in the set, so the filter finds new claims and
        // remembers them in one go. With steps 0 and 1 claimed and 0 known, only step 1 is told,
        // as 2.
        foreach (int step in State.claimedStepIndices.Where(_claimedSnapshot.Add).ToArray())
            DynamicQuestTavrinEvents.RewardClaimed(State.activeEventId, step + 1);
    }

    private void TellStart()
    {
        _lastKnownEventId = State.activeEventId;
        if (!_quests.IsActive)
            return;

        DynamicQuestTavrinEvents.EventStarted(State.activeEventId, State.activeEventWindowStartUtcTicks);
        Remember(State.activeEventId, State.activeEventWindowStartUtcTicks);
    }

    private void TellEnd()
    {
        // An empty id means that no told start is waiting for its end. Remember empties it again
        // below, so one start gets one end.
        if (string.IsNullOrEmpty(State.lastReportedActiveEventId))
            return;

        DynamicQuestTavrinEvents.EventFinished(State.lastReportedActiveEventId, State.unlockedStepIndices.Count, State.lastReportedActiveEventWindowStartUtcTicks);
        Remember("", 0);
    }

    private void Remember(string eventId, long start)
    {
        (State.lastReportedActiveEventId, State.lastReportedActiveEventWindowStartUtcTicks) = (eventId, start);
        Rarodo.SaveStorage();
    }
}
