using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Events.BattlePass;
using Scurry.Game.Events.DynamicQuest;
using Scurry.Game.Events.MeteorHunt;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// Every live event, in the order in which the menu speaks of them. The most valuable to lose come last. A new one is
/// a line here.
public static class LiveEvents
{
    private static readonly PerGame<ILiveEvent[]> _all = new(static () =>
    [
        new BattlePassManager(),
        new MeteorHuntManager(),
        new DynamicQuestSystem(),
        new QuestMediator(),
        new UfoDrop(),
        new RainbowOrbManager(),
    ]);

    /// A game may be started without some managers.
    public static IEnumerable<ILiveEvent> All =>
        _all.Value.Where(static live => live is not IManager manager || GameInstaller.Instance?.ManagerDictionary.Values.Contains(manager) == true);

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

    public static T Get<T>()
        where T : class, ILiveEvent => _all.Value.OfType<T>().Single();
}
