using Scurry.Game.App;

namespace Scurry.Game.Events.DynamicQuest;

/// Runs the quests that change with the calendar. None takes place yet.
public sealed class DynamicQuestSystem : IManager
{
    public bool IsReady => true;

    public float GetCurrentStreakMultiplier() => 1;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();
}
