/*
 * Gives typed access to the managers that GameInstaller.Instance holds in its ManagerDictionary.
 * Each getter passes its key to Get, which asks Find and turns a null into an exception;
 * GameLauncher goes to Find directly. Nothing is cached here, so every read looks in the
 * dictionary again and sees its present state.
 */
using Scurry.Game.Adverts;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Events.BattlePass;
using Scurry.Game.Events.DynamicQuest;
using Scurry.Game.Events.MeteorHunt;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Gameplay;
using Scurry.Game.Tutorials;

namespace Scurry.Game.App;

/// Where everybody finds the managers. Asking for one that has not started yet is an error.
public static class ServiceLocator
{
    public static DataManager DataManager => Get<DataManager>(ManagerEnums.DataManager);

    public static UIManager UIManager => Get<UIManager>(ManagerEnums.UIManager);

    public static CameraManager CameraManager => Get<CameraManager>(ManagerEnums.CameraManager, "Camera Manager");

    public static HapticManager HapticManager => Get<HapticManager>(ManagerEnums.HapticManager);

    public static SoundManager SoundManager => Get<SoundManager>(ManagerEnums.SoundManager);

    public static HealthSystem HealthSystem => Get<HealthSystem>(ManagerEnums.HealthSystem);

    /// <summary>
    /// The third name for one thing: a failure reads "QuestManager not found in GameInstaller.",
    /// though key and type are QuestMediator.
    /// </summary>
    public static QuestMediator QuestMediator => Get<QuestMediator>(ManagerEnums.QuestMediator, "QuestManager");

    public static TutorialSystemManager TutorialSystemManager => Get<TutorialSystemManager>(ManagerEnums.TutorialSystemManager);

    /// <summary>
    /// Key and property say TimerManager, the class is TimerServiceManager; T must be the class
    /// that ManagerFactory makes for the key, or the cast in Find gives null.
    /// </summary>
    public static TimerServiceManager TimerManager => Get<TimerServiceManager>(ManagerEnums.TimerManager);

    /// The only one that may be asked for too early: it is null until it has started.
    public static GameLauncher GameLauncher => Find<GameLauncher>(ManagerEnums.GameLauncher)!;

    public static BoosterManager BoosterManager => Get<BoosterManager>(ManagerEnums.BoosterManager);

    public static AdsManager AdsManager => Get<AdsManager>(ManagerEnums.AdsManager);

    public static BattlePassManager BattlePassManager => Get<BattlePassManager>(ManagerEnums.BattlePassManager);

    public static MeteorHuntManager MeteorHuntManager => Get<MeteorHuntManager>(ManagerEnums.MeteorHuntManager);

    public static DynamicQuestSystem DynamicQuestSystem => Get<DynamicQuestSystem>(ManagerEnums.DynamicQuestSystem);

    public static RainbowOrbManager RainbowOrbManager => Get<RainbowOrbManager>(ManagerEnums.RainbowOrbManager);

    public static IAPManager IAPManager => Get<IAPManager>(ManagerEnums.IAPManager);

    /// <summary>
    /// Without a name the message uses the key, as in "AdsManager not found in GameInstaller."
    /// </summary>
    private static T Get<T>(ManagerEnums kind, string? name = null) where T : class, IManager =>
        Find<T>(kind) ?? throw new InvalidOperationException($"{name ?? kind.ToString()} not found in GameInstaller.");

    /// <summary>
    /// Null has three causes that look alike to the caller: no installer yet, no entry for the key,
    /// or an entry that is not a T.
    /// </summary>
    private static T? Find<T>(ManagerEnums kind) where T : class, IManager =>
        GameInstaller.Instance?.ManagerDictionary.GetValueOrDefault(kind) as T;
}
