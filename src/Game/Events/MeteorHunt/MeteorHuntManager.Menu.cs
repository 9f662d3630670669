using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// What the hunt has to say in the menu.
public sealed partial class MeteorHuntManager
{
    private readonly MeteorHuntMainMenuButtonView _button;

    public MeteorHuntManager() => _button = new MeteorHuntMainMenuButtonView(this);

    /// While the player is in the menu.
    public UiElement? MenuButton => _button.Button is { IsRunning: true } button ? button : null;

    public UiElement? MenuView => IsFeatureEnabled ? _button.Build() : null;

    /// The last hunt is ended first; then the next one begins.
    public async Task Announce(CancellationToken visit)
    {
        // Its time may have run out during a replay, which ends only a copy of the hunt.
        if (IsEventActive && TimerMonitor.TimeRemaining <= TimeSpan.Zero)
            HandleTimerExpired();

        if (HasHunt && Hunt.IsExpired)
        {
            FlushPendingTokens("mh_menu_return");
            var screens = ServiceLocator.UIManager;
            screens.Show(UITypes.MeteorHuntOverlay);
            await Wait.Until(() => !screens.IsActive(UITypes.MeteorHuntOverlay), visit);
        }

        TryInitializeEvent();
        _button.RefreshView();
        await MeteorHuntTutorialDefinition.Run(_button, visit);
    }

    /// The tokens are the player's even if nobody sees them fly.
    public async Task CollectProgress(CancellationToken visit)
    {
        if (!HasHunt || Hunt.PendingTokens <= 0)
            return;

        try
        {
            if (_button.Button is { IsRunning: true } button && GameLoop.Current.Scenes.First<MainMenuPanel>() is { } menu)
                await ProgressFlight.PlayDoubled(menu, "laser-gun", button, Hunt.PendingTokensPreX2, Hunt.PendingTokens);
        }
        finally
        {
            FlushPendingTokens("mh_menu_return");
            _button.CheckAndShowMultiplierNotification();
        }
    }
}
