/*
 * Keys under which managers are made, named as dependencies and looked up; the numbers give no
 * order, as ManagerFactory lists DataManager (3) before UIManager (0).
 */
namespace Scurry.Game.App;

public enum ManagerEnums
{
    UIManager = 0,
    QuestMediator = 1,
    DataManager = 3,
    AdsManager = 4,
    CameraManager = 5,
    TimerManager = 6,
    HapticManager = 7,
    SoundManager = 8,
    BattlePassManager = 9,
    HealthSystem = 10,
    MeteorHuntManager = 11,
    TutorialSystemManager = 12,
    GameLauncher = 13,
    BoosterManager = 14,
    IAPManager = 15,
    DynamicQuestSystem = 16,
    RainbowOrbManager = 17,
}
