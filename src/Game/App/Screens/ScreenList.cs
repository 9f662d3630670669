/*
 * Ties every name in UITypes to a function that makes the screen. UIManager.Initialize registers
 * each pair, and its FindFree runs a function when no hidden screen of that name is left to show
 * again. The table says nothing of layers: a screen's canvas follows from its own BaseUIType,
 * whatever its name ends with. ScreenCommands lists the keys, sorted, when a script asks for a
 * screen that isn't there.
 */
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Events.BattlePass;
using Scurry.Game.Events.DynamicQuest;
using Scurry.Game.Events.MeteorHunt;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Events.WeeklyQuest;
using Scurry.Game.Screens;

namespace Scurry.Game.App;

/// Every screen of the game by its name. A new one is a line here, by the alphabet: so two who add one don't meet.
public static class ScreenList
{
    /// <summary>
    /// Each function must return a new object on every call. UIManager.Show can have two screens of
    /// one name open at once, and each needs its own place in the tree and its own Close; a shared
    /// object would stand in the lists twice. The functions run just the constructor: FindFree
    /// calls Construct afterwards, which builds the content, and data arrives later with Show. Look
    /// a screen up by its key, since class names can differ: WeeklyLastChance makes
    /// AreYouSurePanel, BattlePassBank makes HoleBank. A key given twice here would not throw; the
    /// later line would replace the earlier.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Func<UIBase>> All = new Dictionary<string, Func<UIBase>>
    {
        [UITypes.BattlePassBank] = static () => new HoleBank(),
        [UITypes.BattlePassCongratsPanel] = static () => new CongratsPanel(),
        [UITypes.BattlePassDeactivatedPopup] = static () => new BattlePassDeactivatedPopup(),
        [UITypes.BattlePassOverlay] = static () => new BattlePassOverlay(),
        [UITypes.BattlePassPrizes] = static () => new SeasonPrizes(),
        [UITypes.BattlePassShopPopup] = static () => new BattlePassShopPopup(),
        [UITypes.BattlePassStarterPopup] = static () => new BattlePassStarterPopup(),
        [UITypes.BoosterUnlockPopup] = static () => new BoosterUnlockPopup(),
        [UITypes.CompensationPopup] = static () => new CompensationPopup(),
        [UITypes.DQEventOverlay] = static () => new DQEventOverlay(),
        [UITypes.DQEventStartPopup] = static () => new DQEventStartPopup(),
        [UITypes.DQRewardFullscreen] = static () => new DQRewardFullscreen(),
        [UITypes.FeatureUnlock] = static () => new FeatureUnlockPanel(),
        [UITypes.GamePlayPanel] = static () => new GamePlayPanel(),
        [UITypes.GamePlayTutorialBlocker] = static () => new GamePlayTutorialBlocker(),
        [UITypes.HelpPopup] = static () => new HelpPopup(),
        [UITypes.HomeUfoPopup] = static () => new HomeUfoPopup(),
        [UITypes.InGameOfferBoosterPopup] = static () => new InGameOfferBoosterPopup(),
        [UITypes.InGameOverlay] = static () => new InGameOverlay(),
        [UITypes.InGameShopPopup] = static () => new InGameShopPopup(),
        [UITypes.KeepPlayingPopup] = static () => new KeepPlayingPopup(),
        [UITypes.LevelCompleted] = static () => new LevelCompletedPanel(),
        [UITypes.LoadingIAP] = static () => new LoadingIAP(),
        [UITypes.MainMenuOverlay] = static () => new MainMenuOverlay(),
        [UITypes.MainMenuPanel] = static () => new MainMenuPanel(),
        [UITypes.MenuRefillHeartPopup] = static () => new MenuRefillHeart(),
        [UITypes.MeteorHuntOverlay] = static () => new MeteorHuntOverlay(),
        [UITypes.NoAdsPopup] = static () => new NoAdsOfferPopup(),
        [UITypes.PrivacyPopup] = static () => new PrivacyPopup(),
        [UITypes.ProfilePanel] = static () => new ProfilePanel(),
        [UITypes.PurchaseResultPopup] = static () => new PurchaseResultPopup(),
        [UITypes.RainbowOrbEventOverlay] = static () => new RainbowOrbEventOverlay(),
        [UITypes.RainbowOrbStarterPopup] = static () => new RainbowOrbStarterPopup(),
        [UITypes.RefillHeartPopup] = static () => new RefillHeart(),
        [UITypes.RetryPopup] = static () => new RetryPopup(),
        [UITypes.RetryUfoPopup] = static () => new RetryUfoPopup(),
        [UITypes.ReturnHomePopup] = static () => new ReturnHomePopup(),
        [UITypes.SettingsPanel] = static () => new SettingsPanelUI(),
        [UITypes.SettingsPopup] = static () => new SettingsPopup(),
        [UITypes.ShopPanel] = static () => new ShopPanel(),
        [UITypes.UfoDropPopup] = static () => new UfoDropView(),
        [UITypes.UiBlocker] = static () => new UiBlocker(),
        [UITypes.UpdateSoftPopup] = static () => new UpdateSoftPopup(),
        [UITypes.WeeklyChest] = static () => new WeeklyChestPage(),
        [UITypes.WeeklyLastChance] = static () => new AreYouSurePanel(),
        [UITypes.WeeklyQuest] = static () => new WeeklyQuestPage(),
        [UITypes.WelcomeBackPopup] = static () => new WelcomeBackPopup(),
    };
}
