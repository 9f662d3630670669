using Scurry.Game.App;

namespace Scurry.Game.Events.DynamicQuest;

/// Runs the quests that change with the calendar. None takes place yet.
public sealed class DynamicQuestSystem : IManager, ILiveEvent
{
    public bool IsReady => true;

    public bool IsActive => !string.IsNullOrEmpty(State.activeEventId);

    public bool HasStreak => State.winStreak > 0;

    public Stake? AtStake => HasStreak && !State.IsActiveEventFullyResolved()
        ? new($"{EventName} multiplier", "scroll", $"x{Math.Max(1, MathF.Round(GetCurrentStreakMultiplier()))}", IsMultiplier: true)
        : null;

    private static DynamicQuestStorageData State => ServiceLocator.DataManager.PlayerSaveDataStorage.DynamicQuest;

    private static string EventName
    {
        get
        {
            var definition = JsonController.DynamicQuestConfig.eventDefinitions?.FirstOrDefault(static entry => entry?.eventId == State.activeEventId);
            return definition == null ? "Event" : definition.eventName is { Length: > 0 } name ? name : State.activeEventId;
        }
    }

    public float GetCurrentStreakMultiplier() => 1;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();
}
