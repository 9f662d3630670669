/*
 * Reports what happens in a dynamic quest to analytics, with the quest's id and, where they apply,
 * a step and an amount. The public methods are thin calls of Send, which drops a call without an
 * id, builds the parameters and hands them to TavrinEventManager. The id goes out with the UTC day
 * on which the event window began. That day comes from the player's save unless the caller gives a
 * start.
 */
using System.Globalization;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Events.DynamicQuest;

/// What is told of a quest. Without a quest nothing is.
public static class DynamicQuestTavrinEvents
{
    private static long WindowStart => ServiceLocator.DataManager.PlayerSaveDataStorage.DynamicQuest.activeEventWindowStartUtcTicks;

    /// <summary>
    /// A start of zero or less counts as unknown, and the window in the save takes its place.
    /// </summary>
    public static void EventStarted(string? eventId, long startTicks) =>
        Send("started", eventId, start: startTicks > 0 ? startTicks : WindowStart);

    public static void EventCompleted(string? eventId) => Send("completed", eventId);

    /// <summary>
    /// The start is passed on as it is: 0 is not null, so Send doesn't turn to the save, and the id
    /// goes out without a day.
    /// </summary>
    public static void EventFinished(string? eventId, int lastStep, long startTicks) => Send("finished", eventId, ("last_step", lastStep), start: startTicks);

    public static void TutorialStarted(string? eventId) => Send("tutorial_started", eventId);

    public static void TutorialFinished(string? eventId) => Send("tutorial_finished", eventId);

    public static void Progress(string? eventId, int step, int amount) => Send("progress", eventId, ("step", step), amount);

    public static void StepCompleted(string? eventId, int step, int amount) => Send("step_completed", eventId, ("step", step), amount);

    public static void RewardClaimed(string? eventId, int step) => Send("reward_claimed", eventId, ("step", step));

    public static void EventScreenOpened(string? eventId, int step) => Send("event_screen_opened", eventId, ("step", step));

    public static void EventInfoTapped(string? eventId) => Send("event_info_tapped", eventId);

    public static void PopupShowed(string? eventId) => Send("popup_showed", eventId);

    public static void PopupClosed(string? eventId) => Send("popup_closed", eventId);

    public static void PlayTapped(string? eventId) => Send("play_tapped", eventId);

    private static void Send(string name, string? eventId, (string Key, int Number)? step = null, int? amount = null, long? start = null)
    {
        if (string.IsNullOrEmpty(eventId))
            return;

        var parameters = Params.New().Set("event_id", WithDay(eventId, start ?? WindowStart));
        if (step is { } reached)
            parameters.Set(reached.Key, reached.Number);

        if (amount is { } tokens)
            parameters.Set("amount", tokens);

        // StepCompleted with step 2 and amount 5 arrives here as "dynamic_quest_step_completed"
        // with event_id, step = 2 and amount = 5.
        TavrinEventManager.Send("dynamic_quest_" + name, parameters, tag: "DQAnalytics");
    }

    /// The same quest comes again and again: its first day tells them apart.
    private static string WithDay(string eventId, long start) =>
        start > 0 ? string.Create(CultureInfo.InvariantCulture, $"{eventId}_{new DateTime(start, DateTimeKind.Utc):yyyyMMdd}") : eventId;
}
