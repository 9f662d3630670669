using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// How many rainbows the UFOs bring into a level, and to which holes.
public static class AlienDeliveryService
{
    /// Where nothing else is said: how many for a streak of at least so many wins.
    private static readonly (int MinStreak, int RainbowCount)[] _streakRules = [(1, 1), (5, 2)];

    private static int Streak => ServiceLocator.DataManager.CalculateWinStreak();

    private static List<UfoDropLevelData> Steps => [.. UfoDrop.Config?.DropLevelsData?.OfType<UfoDropLevelData>() ?? []];

    public static int GetMaxStreak() => Steps is { Count: > 0 } steps
        ? Math.Max(0, steps.Max(static step => step.levelID))
        : _streakRules.Max(static rule => rule.MinStreak);

    public static bool ShouldTrigger() => UfoDrop.IsReached && !ServiceLocator.GameLauncher.IsGuidedLevel && Streak > 0;

    /// A streak without a gift of its own brings that of the longest.
    public static int GetRainbowCount()
    {
        int streak = Streak;
        if (streak <= 0)
            return 0;

        if (Steps is not { Count: > 0 } steps)
        {
            int byRule = _streakRules.Where(rule => rule.MinStreak <= streak).Max(static rule => rule.RainbowCount);
            Log.Info($"[AlienDelivery] Streak={streak}, RainbowCount={byRule} (from SO fallback)");
            return byRule;
        }

        int count = steps.Find(step => step.levelID == streak)?.rainbowCount ?? 0;
        if (count == 0)
            count = steps.MaxBy(static step => step.levelID)!.rainbowCount;

        Log.Info($"[AlienDelivery] Streak={streak}, RainbowCount={count} (from RemoteConfig)");
        return count;
    }

    /// Those that a rainbow helps most come first.
    public static List<Portal> SelectBestPortals(GameplayController game, int count) =>
    [
        .. game.LevelStateQuery.AllPortals
            .Where(static hole => hole is not (FrozenPortal or LaserShieldPortal))
            .OrderBy(hole => PortalScore.Of(hole, game.Grid))
            .Take(count),
    ];
}
