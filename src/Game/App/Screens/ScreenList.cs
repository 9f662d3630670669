using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.App;

/// Every screen of the game by its name. A new one is a line here.
public static class ScreenList
{
    public static readonly IReadOnlyDictionary<string, Func<UIBase>> All = new Dictionary<string, Func<UIBase>>
    {
        [UITypes.UiBlocker] = static () => new UiBlocker(),
        [UITypes.MainMenuOverlay] = static () => new MainMenuOverlay(),
        [UITypes.MainMenuPanel] = static () => new MainMenuPanel(),
        [UITypes.InGameOverlay] = static () => new InGameOverlay(),
        [UITypes.GamePlayTutorialBlocker] = static () => new GamePlayTutorialBlocker(),
        [UITypes.FeatureUnlock] = static () => new FeatureUnlockPanel(),
        [UITypes.SettingsPopup] = static () => new SettingsPopup(),
        [UITypes.SettingsPanel] = static () => new SettingsPanelUI(),
        [UITypes.ProfilePanel] = static () => new ProfilePanel(),
        [UITypes.WelcomeBackPopup] = static () => new WelcomeBackPopup(),
        [UITypes.UpdateSoftPopup] = static () => new UpdateSoftPopup(),
        [UITypes.PrivacyPopup] = static () => new PrivacyPopup(),
        [UITypes.ReturnHomePopup] = static () => new ReturnHomePopup(),
        [UITypes.HomeUfoPopup] = static () => new HomeUfoPopup(),
        [UITypes.RetryPopup] = static () => new RetryPopup(),
        [UITypes.RetryUfoPopup] = static () => new RetryUfoPopup(),
        [UITypes.RefillHeartPopup] = static () => new RefillHeart(),
        [UITypes.MenuRefillHeartPopup] = static () => new MenuRefillHeart(),
        [UITypes.InGameShopPopup] = static () => new InGameShopPopup(),
        [UITypes.ShopPanel] = static () => new ShopPanel(),
        [UITypes.NoAdsPopup] = static () => new NoAdsOfferPopup(),
        [UITypes.CompensationPopup] = static () => new CompensationPopup(),
        [UITypes.LoadingIAP] = static () => new LoadingIAP(),
        [UITypes.PurchaseResultPopup] = static () => new PurchaseResultPopup(),
        [UITypes.GamePlayPanel] = static () => new GamePlayPanel(),
        [UITypes.LevelCompleted] = static () => new LevelCompletedPanel(),
        [UITypes.KeepPlayingPopup] = static () => new KeepPlayingPopup(),
        [UITypes.BoosterUnlockPopup] = static () => new BoosterUnlockPopup(),
        [UITypes.InGameOfferBoosterPopup] = static () => new InGameOfferBoosterPopup(),
    };
}
