namespace Scurry.Game.Screens;

/// Minutes as rewards tell them: "45m", "2h", "2h 30m".
public static class HeartTimeFormatter
{
    public static string Format(int minutes) => (minutes / 60, minutes % 60) switch
    {
        (0, var rest) => $"{rest}m",
        (var hours, 0) => $"{hours}h",
        (var hours, var rest) => $"{hours}h {rest}m",
    };
}
