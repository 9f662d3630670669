using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Knows how hard the player's level and the next three are, and paints their islands so.
public sealed class MenuHighlightStateController(IReadOnlyList<Island> islands, Component hardZone, Component veryHardZone) : Component
{
    public const int HoleCount = 4;

    /// In the second round of the loop, its first levels are not announced as hard: at each step ahead, up to this place.
    private static readonly int[] _plainLoopLevels = [0, 2, 1, 0];

    private readonly HighlightState[] _highlightStates = new HighlightState[HoleCount];

    public event Action? OnMenuHighlightUpdated;

    private static DataManager Data => ServiceLocator.DataManager;

    /// 0 is the player's level.
    public HighlightState GetMenuHoleHighlightState(int index) => _highlightStates.ElementAtOrDefault(index);

    public void RefreshMenuHighlights()
    {
        for (int offset = 0; offset < HoleCount; offset++)
        {
            _highlightStates[offset] = new HighlightState(Data.level + offset, DifficultyAt(offset));
            islands[offset].Paint(DifficultyLook.Of(_highlightStates[offset].Difficulty));
        }

        hardZone.Active = _highlightStates[0].Difficulty == LevelDifficulty.Hard;
        veryHardZone.Active = _highlightStates[0].Difficulty == LevelDifficulty.VeryHard;
        OnMenuHighlightUpdated?.Invoke();
    }

    private static LevelDifficulty DifficultyAt(int offset)
    {
        var levels = ServiceLocator.GameLauncher.LevelLoader;
        if (offset > 0 && Data.isTournament || ShouldSkipHighlight(offset))
            return LevelDifficulty.Normal;

        return levels.IsVeryHardLevelAtOffset(offset) ? LevelDifficulty.VeryHard
            : levels.IsHardLevelAtOffset(offset) ? LevelDifficulty.Hard
            : LevelDifficulty.Normal;
    }

    private static bool ShouldSkipHighlight(int offset) =>
        Data.GetLoopID == 1
        && Data.IsLoopLevelID <= _plainLoopLevels[offset]
        && Data.LevelLoopCalculateLevelHardChecked(JsonController.RemoteLevelConfig.UniqueLevels.Count, offset);
}
