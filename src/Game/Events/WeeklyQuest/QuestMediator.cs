using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// Tells the weekly quest what the player does.
public sealed class QuestMediator : IManager
{
    public bool IsReady => true;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();

    public void TriggerUseBooster(BoosterType type)
    {
    }

    /// The player has earned something: the quest's screens show it.
    public void RefreshEvent()
    {
    }

    /// A won level counts what was collected in it.
    public void FlushPendingQuestProgress()
    {
    }
}
