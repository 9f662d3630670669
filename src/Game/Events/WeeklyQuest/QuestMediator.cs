using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// Tells the weekly quest what the player does.
public sealed class QuestMediator : IManager, ILiveEvent
{
    public bool IsReady => true;

    /// There is no quest yet.
    public bool IsActive => false;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();

    /// Coins come with a level's end: time to look for a quest, if there was none.
    public void Begin() => ServiceLocator.DataManager.CoinsEarned.Listen(RefreshEvent);

    public void LevelWon(LevelWinData level) => FlushPendingQuestProgress();

    public void TriggerUseBooster(BoosterType type)
    {
    }

    /// Begins the next quest when none runs.
    public void RefreshEvent()
    {
    }

    /// A won level counts what was collected in it.
    public void FlushPendingQuestProgress()
    {
    }
}
