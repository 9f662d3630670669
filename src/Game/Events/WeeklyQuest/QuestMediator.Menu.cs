using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Events.WeeklyQuest;
using Scurry.Game.Screens;
using Scurry.Game.Tutorials;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events;

/// The weekly quest in the menu: its button, what it has to say there, and the first tour.
public sealed partial class QuestMediator
{
    private EventButton? _button;

    public UiElement? MenuView
    {
        get
        {
            if (!Config.isActive)
                return null;

            _button = new EventButton("scroll", ButtonStyle.Sky, static () => ServiceLocator.UIManager.Show(UITypes.WeeklyQuest)) { Name = "Weekly Quest" };
            ShowButton();
            return _button;
        }
    }

    /// How long it still lasts, or what else there is to say about its time.
    public string TimeText =>
        IsCurrentEventExpired || CurrentEvent?.AreAllStageRewardsClaimed() == true ? "Finished" : TimePill.Format(TimerMonitor.TimeRemaining);

    /// A week that is over is left before anything else; then comes the tour, if there is a quest to show.
    public async Task Announce(CancellationToken visit)
    {
        RefreshEvent();
        if (IsCurrentEventExpired)
        {
            if (CurrentEvent?.FindShutChests().Count > 0)
            {
                ServiceLocator.UIManager.Show(UITypes.WeeklyQuest);
                await Wait.Until(static () => !ServiceLocator.UIManager.IsActive(UITypes.WeeklyQuest), visit);
            }
            else
            {
                ClaimRewardsAndContinue();
            }
        }

        if (CurrentEvent != null && _button is { Exists: true, Active: true })
            await WeeklyQuestTutorial.Run(_button, visit);
    }

    /// Nobody waits for that.
    public Task CollectProgress(CancellationToken visit)
    {
        if (GameLoop.Current.Scenes.First<MainMenuPanel>() is { } menu)
            TellOfQuests(menu, visit).Forget();

        return Task.CompletedTask;
    }

    /// Completed quests of the current stage are told once each, also those that are completed in the menu. Nothing else
    /// comes up over them.
    private async Task TellOfQuests(MainMenuPanel menu, CancellationToken visit)
    {
        while (true)
        {
            await Wait.Until(() => FindNews() != null && LaunchPad.IsQuiet && !LaunchPad.IsRunning, visit);
            var quest = FindNews()!;
            quest.IsCompletionNotificationShown = true;
            Save();
            await QuestNotificationView.Show(quest, menu, visit);
        }
    }

    private QuestProgress? FindNews() => IsActive
        ? CurrentEvent!.GetCurrentStage()?.QuestProgressList.Find(static quest => quest is { QuestCompleted: true, QuestClaimed: false, IsCompletionNotificationShown: false })
        : null;

    private void ShowButton()
    {
        if (_button is not { Exists: true } button)
            return;

        int entranceLevel = GetNextEventEntranceLevel() ?? 0;
        button.Active = CurrentEvent != null || entranceLevel > 0 && Utils.IsConnected();
        button.UnlockLevel = entranceLevel;
        if (CurrentEvent is not { } weekly)
            return;

        int chests = weekly.StageProgressList.Count(static stage => stage.IsChestReady());
        bool isReady = weekly.GetCurrentStage()?.QuestProgressList.Exists(static quest => quest is { QuestCompleted: true, QuestClaimed: false }) == true;
        button.Waiting = chests > 0 ? $"{chests}" : isReady ? "!" : "";
        button.TimeLeft = chests > 0 && weekly.StageProgressList.TrueForAll(static stage => stage.AreAllQuestsClaimed()) ? "Claim"
            : IsCurrentEventExpired ? "Finished"
            : TimePill.Format(TimerMonitor.TimeRemaining);
    }
}
