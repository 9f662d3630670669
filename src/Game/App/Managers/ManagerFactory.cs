/*
 * Pairs each ManagerEnums value with a function that makes its manager. A caller walks Kinds for
 * the order and passes each value to Create, which runs the matching function. Until then no
 * manager is made by this table. Live events are fetched through LiveEvents.Get, the others are
 * plain new objects.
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

/// Every manager of the game, in the order in which they start. A new one is a line here and a getter in ServiceLocator.
public static class ManagerFactory
{
    /// <summary>
    /// Keeps the order of insertion, so moving a line changes Kinds. It isn't sorted by
    /// Dependencies: UIManager stands before CameraManager, which it depends on.
    /// </summary>
    private static readonly OrderedDictionary<ManagerEnums, Func<IManager>> _makers = new()
    {
        [ManagerEnums.DataManager] = static () => new DataManager(),
        [ManagerEnums.UIManager] = static () => new UIManager(),
        [ManagerEnums.CameraManager] = static () => new CameraManager(),
        [ManagerEnums.HapticManager] = static () => new HapticManager(),
        [ManagerEnums.SoundManager] = static () => new SoundManager(),
        [ManagerEnums.HealthSystem] = static () => new HealthSystem(),
        [ManagerEnums.QuestMediator] = LiveEvents.Get<QuestMediator>,
        [ManagerEnums.TutorialSystemManager] = static () => new TutorialSystemManager(),
        [ManagerEnums.TimerManager] = static () => new TimerServiceManager(),
        [ManagerEnums.GameLauncher] = static () => new GameLauncher(),
        [ManagerEnums.BoosterManager] = static () => new BoosterManager(),
        [ManagerEnums.AdsManager] = static () => new AdsManager(),
        [ManagerEnums.BattlePassManager] = LiveEvents.Get<BattlePassManager>,
        [ManagerEnums.MeteorHuntManager] = LiveEvents.Get<MeteorHuntManager>,
        [ManagerEnums.DynamicQuestSystem] = LiveEvents.Get<DynamicQuestSystem>,
        [ManagerEnums.IAPManager] = static () => new IAPManager(),
        [ManagerEnums.RainbowOrbManager] = LiveEvents.Get<RainbowOrbManager>,
    };

    public static IReadOnlyList<ManagerEnums> Kinds => _makers.Keys;

    /// <summary>
    /// Keeps no result: a second call for SoundManager makes a second one. A kind without a line
    /// throws KeyNotFoundException.
    /// </summary>
    public static IManager Create(ManagerEnums kind) => _makers[kind]();
}
