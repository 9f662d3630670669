using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.DynamicQuest;

/// What a quest looks like, and what is collected in it. The token's name is also its picture's.
public sealed record DQTheme(string ThemeId, string Token)
{
    /// More than one token.
    public string CollectionLabel => Token + "s";

    /// Tells new players what to do.
    public string BodyLabel => $"Every level you win brings a {Token}.\nWin in a row for more of them!";

    public PanelStyle Fill { get; init; } = PanelStyle.Gold;

    /// Above and below.
    public (Colour Far, Colour Near) Sky { get; init; }

    /// The same at night, when prizes shine.
    public (Colour Far, Colour Near) Night { get; init; }

    /// From left to right.
    public ColorType[] People { get; init; } = [];

    /// Tokens go round above the people. Otherwise each has one of its own, and they stand on a cloud.
    public bool IsJuggled { get; init; }
}

public static class DQThemeDatabase
{
    private static readonly DQTheme[] _themes =
    [
        new("stars", "star")
        {
            Sky = (0xffc46b, 0xf0609c),
            Night = (0x5a1d5c, 0x9c2c66),
            People = [ColorType.LightBlue, ColorType.Pink, ColorType.Green],
        },
        new("chips", "chip")
        {
            Fill = PanelStyle.Sky,
            Sky = (0x4fe3c1, 0x2f7be8),
            Night = (0x0f3a5c, 0x1c7a80),
            People = [ColorType.Orange, ColorType.Yellow, ColorType.Purple],
            IsJuggled = true,
        },
    ];

    /// The first one for quests that have none.
    public static DQTheme GetById(string? themeId) => Array.Find(_themes, theme => theme.ThemeId == themeId) ?? _themes[0];
}
