/*
 * Ties the quest to the menu through the bar that MenuView creates and keeps in _bar. Announce
 * runs the tour on it, and CollectProgress flushes waiting tokens, lets the bar play them and then
 * shows the prizes, one quest after another. Until MenuView is read there is no bar; tokens are
 * still flushed then, only without the show.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// The quest in the menu: its bar and tour, the tokens that levels have brought, and the prizes they lead to.
public sealed partial class DynamicQuestSystem
{
    private DQProgressBar? _bar;

    public UiElement? MenuView => Config.isEnabled ? _bar = new DQProgressBar(this) : null;

    public bool HoldsPlayer => State.pendingFullscreenRewards.Count > 0 || EarnsTokens && WillAnyStepUnlockOnFlush();

    public bool CollectsAlone => true;

    public Task Announce(CancellationToken visit) =>
        _bar is { Exists: true, ClickTarget.Active: true } bar && EarnsTokens ? DQTutorialDefinition.Run(bar, State.activeEventId, visit) : Task.CompletedTask;

    public async Task CollectProgress(CancellationToken visit)
    {
        var state = State;
        // Read before the flush, which sets these counts to zero and raises the progress.
        var tokens = new TokenCount(state.pendingTokensRaw, state.pendingTokensPreX2, state.pendingTokens);
        int before = state.activeProgress;
        if (FlushPendingTokens(animated: !IsOver) > 0 && _bar is { IsRunning: true } bar && GameLoop.Current.Scenes.First<MainMenuPanel>() is { } menu)
            await bar.Collect(menu, before, tokens);

        state.pendingFullscreenRewards.RemoveAll(static reward => ReadReward(reward) == null);
        foreach (string source in GetPendingFullscreenEventGroups())
        {
            visit.ThrowIfCancellationRequested();
            var news = new DQRewardFullscreenData(source);
            ServiceLocator.UIManager.Show(UITypes.DQRewardFullscreen, news);
            // If the page did not open, nothing would complete Closed; the prizes stay pending for
            // another visit.
            if (!ServiceLocator.UIManager.IsActive(UITypes.DQRewardFullscreen))
                return;

            await news.Closed.WaitAsync(visit);
        }
    }
}
