using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// Wins in a row let UFOs bring rainbows into the next level.
public sealed class UfoDrop : ILiveEvent
{
    /// It is offered at all, from some level on.
    public static bool IsTest => Config is { isActiveTest: true };

    public static bool IsReached => IsTest && Data.level >= Config!.activeLevel;

    public bool IsActive => IsReached;

    public bool HasStreak => Data.CalculateWinStreak() > 0;

    public Stake? AtStake => HasStreak ? new("Alien Delivery", "ufo", Gift, Count: Rainbows > 0 ? $"x{Rainbows}" : "") : null;

    /// How far the streak has come; the last step stays.
    public static int Step => Math.Clamp(Data.CalculateWinStreak(), 0, LastStep);

    public static int LastStep => Math.Max(0, (Config?.DropLevelsData?.Count ?? 0) - 1);

    /// People that the rainbows of this step take.
    public static int Capacity => Rainbows * (Config?.rainbowCapacityPerDrop ?? 0);

    /// What this step brings.
    public static int Rainbows => Config?.DropLevelsData?.ElementAtOrDefault(Step)?.rainbowCount ?? 0;

    /// It fills the first slot instead of turning holes into rainbow holes.
    public static bool FillsSlot => Config is { newAlienDelivery: true };

    internal static UfoDropData? Config => Data.JsonController.UfoDropDataJson;

    private static DataManager Data => ServiceLocator.DataManager;

    /// More room in the first slot. Rainbow holes take everybody, so that their number says it all.
    private static string Gift
    {
        get
        {
            if (!FillsSlot)
                return "";

            var reached = Config?.DropLevelsData?
                .Where(static step => step is { rainbowText: true, rainbowCount: > 0 })
                .Where(static step => step.levelID <= Data.CalculateWinStreak())
                .MaxBy(static step => step.levelID);
            return reached == null ? "" : $"+{reached.rainbowCount * Config!.rainbowCapacityPerDrop}";
        }
    }

    /// The UFO brings more from so many wins on.
    public static bool HasRainbowAt(int wins) => Config?.DropLevelsData?.ElementAtOrDefault(wins) is { rainbowText: true };

    public void Begin() => GameEvents.OnLevelLoaded.Listen(static () => GameLoop.Current.Scenes.First<GameplayController>()?.Attach(new AlienDeliveryVisual()));
}
