using Scurry.Engine;

namespace Scurry.Game.Screens;

public enum LevelDifficulty
{
    Normal,
    Hard,
    VeryHard,
}

/// What a level of the menu looks like: its number, and how hard it is.
public readonly record struct HighlightState(int LevelId, LevelDifficulty Difficulty);

/// The colours and the sign of a difficulty, the same on every page.
public sealed record DifficultyLook(string Name, string Picture, ButtonStyle Style, Colour Rim, Colour Edge, Colour Lawn)
{
    private static readonly DifficultyLook[] _all =
    [
        new("", "", ButtonStyle.Gold, 0xffc21f, 0x8a6cff, 0xf6f3ff),
        new("Hard", "face-devil", ButtonStyle.Violet, 0xb668fc, 0x7a2fd8, 0xf5e9ff),
        new("Very Hard", "skull", ButtonStyle.Red, 0xfb4f5e, 0xe0407c, 0xffeef3),
    ];

    public static DifficultyLook Of(LevelDifficulty difficulty) => _all[(int)difficulty];
}
