using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// Every live event, in the order in which the menu speaks of them. The most valuable to lose come last. A new one is
/// a line here.
public static class LiveEvents
{
    private static readonly PerGame<UfoDrop> _ufoDrop = new(static () => new UfoDrop());

    private static readonly Func<ILiveEvent?>[] _all =
    [
        static () => Find(ManagerEnums.BattlePassManager),
        static () => Find(ManagerEnums.MeteorHuntManager),
        static () => Find(ManagerEnums.DynamicQuestSystem),
        static () => Find(ManagerEnums.QuestMediator),
        static () => _ufoDrop.Value,
        static () => Find(ManagerEnums.RainbowOrbManager),
    ];

    public static IEnumerable<ILiveEvent> All => _all.Select(static find => find()).OfType<ILiveEvent>();

    public static bool HasStreak => Active.Any(static live => live.HasStreak);

    public static IEnumerable<Stake> AtStake => Active.Reverse().Select(static live => live.AtStake).OfType<Stake>();

    private static IEnumerable<ILiveEvent> Active => All.Where(static live => live.IsActive);

    /// From now on they hear of every level. One that can't begin doesn't keep the game from starting.
    internal static void Begin()
    {
        foreach (var live in All)
        {
            try
            {
                live.Begin();
            }
            catch (Exception e)
            {
                Log.Error(e, $"{live.GetType().Name} could not begin");
            }

            GameplayEvents.OnLevelWin.Listen(live.LevelWon);
            GameplayEvents.OnLevelFail.Listen(live.LevelLost);
        }
    }

    /// A game may be started without some managers.
    private static ILiveEvent? Find(ManagerEnums kind) => GameInstaller.Instance?.ManagerDictionary.GetValueOrDefault(kind) as ILiveEvent;
}
