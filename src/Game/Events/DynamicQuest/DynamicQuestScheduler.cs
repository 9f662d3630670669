namespace Scurry.Game.Events.DynamicQuest;

/// Which quest the calendar has open.
public static class DynamicQuestScheduler
{
    /// The first of the list whose time it is.
    public static DynamicQuestEventDefinition? ResolveActiveEvent(IEnumerable<DynamicQuestEventDefinition?>? definitions, DateTime now) =>
        definitions?.FirstOrDefault(quest => quest is { eventId.Length: > 0 } && IsWithinWindow(quest, now));

    public static bool IsWithinWindow(DynamicQuestEventDefinition? quest, DateTime now) => quest != null && now <= WindowOf(quest, now).End;

    public static (DateTime Start, DateTime End) WindowOf(DynamicQuestEventDefinition quest, DateTime now) =>
        EventDateUtils.CalculateEventWindow(quest.startDayOfWeek, quest.startTime, quest.endDayOfWeek, quest.endTime, now);
}
