using System.Globalization;

namespace Scurry.Game.App;

/// Older saves and remote values write dates in many ways.
public static class DateTexts
{
    private static readonly string[] _formats =
    [
        "dd-MM-yyyy HH:mm",
        "dd-MM-yyyy HH.mm",
        "dd.MM.yyyy HH:mm:ss",
        "dd.MM.yyyy HH:mm",
        "yyyy-MM-dd HH:mm:ss",
        "yyyy-MM-dd HH:mm",
        "dd/MM/yyyy HH:mm:ss",
        "dd/MM/yyyy HH:mm",
        "MM/dd/yyyy HH:mm:ss",
        "MM/dd/yyyy HH:mm",
    ];

    public static bool TryParse(string? text, out DateTime date) => TryParse(text, _formats, out date);

    /// As the game itself writes moments: to the tick, in UTC.
    public static string Write(DateTime moment) => moment.ToString("O", CultureInfo.InvariantCulture);

    /// As its older parts write them: to the second. TryParse reads that.
    public static string WriteSeconds(DateTime moment) => moment.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    public static bool TryRead(string? written, out DateTime moment) =>
        DateTime.TryParse(written, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out moment);

    /// So much later, or as far as the calendar goes: a gift can be larger.
    public static DateTime After(DateTime from, int minutes) => from.AddMinutes(Math.Min(minutes, (DateTime.MaxValue - from).TotalMinutes - 1));

    /// The first format that fits wins, so 03/05 is the third of May.
    public static bool TryParse(string? text, IEnumerable<string> formats, out DateTime date)
    {
        foreach (string format in formats)
        {
            if (DateTime.TryParseExact(text, format, CultureInfo.InvariantCulture, DateTimeStyles.None, out date))
                return true;
        }

        date = DateTime.MinValue;
        return false;
    }
}
