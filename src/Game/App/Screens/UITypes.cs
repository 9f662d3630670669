/*
 * Holds the strings that serve as keys in ScreenList.All and in UIManager's dictionaries. FindFree
 * also gives a screen its key as Name, and scripts type the same text after the "screen" command.
 * Keys are compared exactly, with case and spaces, so "shop panel" does not find "Shop Panel". A
 * new name needs a line in ScreenList too, or UIManager logs an error and shows nothing.
 */
namespace Scurry.Game.App;

/// The names by which screens are opened.
public static class UITypes
{
    public const string LoadingIAP = "Loading IAP";
    /// <summary>
    /// Written without a space, unlike most names here; a script has to type it so.
    /// </summary>
    public const string UiBlocker = "UiBlocker";
    public const string DQEventOverlay = "DQ Event Overlay";
    public const string DQEventStartPopup = "DQ Event Start Popup";
    public const string DQRewardFullscreen = "DQ Reward Fullscreen";
    public const string MeteorHuntOverlay = "MeteorHunt Overlay";
    public const string RainbowOrbEventOverlay = "Rainbow Orb Event Overlay";
    public const string RainbowOrbStarterPopup = "Rainbow Orb Starter Popup";
    public const string WelcomeBackPopup = "Welcome Back Popup";
    /// <summary>
    /// The text has a small p, "Battlepass", where the constant has a capital one; the other
    /// Battlepass names do the same.
    /// </summary>
    public const string BattlePassBank = "Battlepass Bank";
    public const string BattlePassCongratsPanel = "Battlepass Congrats Panel";
    public const string BattlePassDeactivatedPopup = "Battlepass Deactivated Popup";
    public const string BattlePassPrizes = "Battlepass Prizes";
    public const string BattlePassShopPopup = "Battlepass Shop Popup";
    public const string BattlePassStarterPopup = "Battlepass Starter Popup";
    public const string BoosterUnlockPopup = "Booster Unlock Popup";
    public const string CompensationPopup = "Compensation Popup";
    public const string HelpPopup = "Help Popup";
    public const string HomeUfoPopup = "Home Ufo Popup";
    public const string InGameOfferBoosterPopup = "In Game Offer Booster Popup";
    /// <summary>
    /// A screen of its own beside RefillHeartPopup: this one makes MenuRefillHeart, the other
    /// RefillHeart.
    /// </summary>
    public const string MenuRefillHeartPopup = "Menu Refill Heart Popup";
    public const string NoAdsPopup = "No Ads Popup";
    public const string BattlePassOverlay = "Battlepass Overlay";
    public const string FeatureUnlock = "Feature Unlock";
    /// <summary>
    /// "Gameplay" is one word here but two in the tutorial blocker's name.
    /// </summary>
    public const string GamePlayPanel = "Gameplay Panel";
    public const string GamePlayTutorialBlocker = "Game Play Tutorial Blocker";
    public const string InGameOverlay = "In Game Overlay";
    /// <summary>
    /// "InGame" is one word here, while the overlay and the booster offer have "In Game".
    /// </summary>
    public const string InGameShopPopup = "InGame Shop Popup";
    public const string KeepPlayingPopup = "Keep Playing Popup";
    public const string LevelCompleted = "Level Completed";
    public const string MainMenuOverlay = "Main Menu Overlay";
    public const string MainMenuPanel = "Main Menu Panel";
    public const string PrivacyPopup = "Privacy Popup";
    public const string ProfilePanel = "Profile Panel";
    public const string ReturnHomePopup = "Return Home Popup";
    public const string SettingsPanel = "Settings Panel";
    public const string SettingsPopup = "Settings Popup";
    public const string ShopPanel = "Shop Panel";
    public const string PurchaseResultPopup = "Purchase Result Popup";
    public const string RefillHeartPopup = "Refill Heart Popup";
    public const string RetryPopup = "Retry Popup";
    public const string RetryUfoPopup = "Retry Ufo Popup";
    public const string UfoDropPopup = "Ufo Drop Popup";
    public const string UpdateSoftPopup = "Update Soft Popup";
    public const string WeeklyChest = "Weekly Chest";
    public const string WeeklyLastChance = "Weekly Last Chance";
    public const string WeeklyQuest = "Weekly Quest";
}
