namespace Scurry.Game.App;

/// Every screen of the game by its name. A new one is a line here.
internal static class ScreenList
{
    public static readonly IReadOnlyDictionary<string, Func<UIBase>> All = new Dictionary<string, Func<UIBase>>
    {
        [UITypes.UiBlocker] = static () => new UiBlocker(),
    };
}
