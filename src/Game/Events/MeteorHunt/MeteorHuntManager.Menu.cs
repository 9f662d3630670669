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
            int tokens = Hunt.PendingTokens, plain = Hunt.PendingTokensPreX2;
            Bonus[] bonuses = plain > 0 && plain < tokens ? [new Bonus("x2", tokens)] : [];
            if (_button.Button is { IsRunning: true } button && GameLoop.Current.Scenes.First<MainMenuPanel>() is { } menu)
                await ProgressFlight.Play(menu, "laser-gun", button, bonuses.Length > 0 ? plain : tokens, bonuses: bonuses);
        }
        finally
        {
            FlushPendingTokens("mh_menu_return");
            _button.CheckAndShowMultiplierNotification();
        }
    }
}
