using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// Every live event, the most valuable to lose first. A new one is a line here.
public static class LiveEvents
{
    private static readonly UfoDrop _ufoDrop = new();

    private static readonly Func<ILiveEvent>[] _all =
    [
        static () => ServiceLocator.RainbowOrbManager,
        static () => _ufoDrop,
        static () => ServiceLocator.DynamicQuestSystem,
        static () => ServiceLocator.MeteorHuntManager,
        static () => ServiceLocator.BattlePassManager,
        static () => ServiceLocator.QuestMediator,
    ];

    public static IEnumerable<ILiveEvent> Active => _all.Select(static find => find()).Where(static live => live.IsActive);

    public static bool HasStreak => Active.Any(static live => live.HasStreak);

    public static IEnumerable<Stake> AtStake => Active.Select(static live => live.AtStake).OfType<Stake>();

    /// From now on they hear of every level.
    internal static void Begin()
    {
        foreach (var find in _all)
        {
            GameplayEvents.OnLevelWin.Listen(level =>
            {
                if (find() is { IsActive: true } live)
                    live.LevelWon(level);
            });
            GameplayEvents.OnLevelFail.Listen(() =>
            {
                if (find() is { IsActive: true } live)
                    live.LevelLost();
            });
        }
    }
}
