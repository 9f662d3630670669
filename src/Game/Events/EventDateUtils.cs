/*
 * Works out the window of a weekly event from two weekday names and two HH:mm times, and turns
 * moments into a fixed text form and back. CalculateEventWindow finds the last start and then the
 * first end after it, so IsEventActive has only the end left to compare. Settings that can't be
 * read are logged and taken as Sunday or midnight. The current time must be in UTC already, since
 * AtTime marks its results as UTC without converting them.
 */
using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.Events;

/// Live events that come every week: from one day and time to another, both in UTC and both within.
public static class EventDateUtils
{
    private const string Format = "yyyy-MM-dd HH:mm:ss";

    /// Begins at the last start before the given moment. It may be over already.
    public static (DateTime Start, DateTime End) CalculateEventWindow(
        string? startDayOfWeek, string? startTime, string? endDayOfWeek, string? endTime, DateTime currentTime)
    {
        var startDay = ReadDay(startDayOfWeek, "startDayOfWeek");
        var endDay = ReadDay(endDayOfWeek, "endDayOfWeek");
        // AtTime looks up to six days ahead. Asked on a Monday for Friday 10:00, it gives the
        // coming Friday, and the step back below leads to the last one.
        var start = AtTime(currentTime, startDay, startTime);
        if (start > currentTime)
            start = start.AddDays(-7);

        // Counted from the start, not from now. An end that isn't after the start moves on a week:
        // Monday 10:00 to Monday 10:00 lasts seven days.
        var end = AtTime(start, endDay, endTime);
        return (start, end > start ? end : end.AddDays(7));
    }

    public static bool IsEventActive(string? startDayOfWeek, string? startTime, string? endDayOfWeek, string? endTime, DateTime currentTime) =>
        currentTime <= CalculateEventWindow(startDayOfWeek, startTime, endDayOfWeek, endTime, currentTime).End;

    public static string FormatDateTime(DateTime dateTime) => dateTime.ToString(Format, CultureInfo.InvariantCulture);

    /// <summary>
    /// AssumeUniversal alone would give local time; AdjustToUniversal keeps the result in UTC.
    /// </summary>
    public static bool TryParseDateTime(string? text, out DateTime dateTime) => DateTime.TryParseExact(
        text, Format, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out dateTime);

    /// The next such day, or today, whatever the hour.
    private static DateTime AtTime(DateTime from, DayOfWeek day, string? time) =>
        DateTime.SpecifyKind(from.Date.AddDays((day - from.DayOfWeek + 7) % 7) + ReadTime(time), DateTimeKind.Utc);

    private static DayOfWeek ReadDay(string? text, string name)
    {
        // TryParse accepts numbers too, so IsDefined turns away one such as "9".
        if (Enum.TryParse(text, ignoreCase: true, out DayOfWeek day) && Enum.IsDefined(day))
            return day;

        Log.Error($"EventDateUtils: Invalid {name} '{text}'. Using Sunday as default.");
        return DayOfWeek.Sunday;
    }

    private static TimeSpan ReadTime(string? text)
    {
        string[] parts = text?.Split(':') ?? [];
        if (parts.Length == 2
            && int.TryParse(parts[0], CultureInfo.InvariantCulture, out int hour) && hour is >= 0 and < 24
            && int.TryParse(parts[1], CultureInfo.InvariantCulture, out int minute) && minute is >= 0 and < 60)
            return new TimeSpan(hour, minute, 0);

        Log.Error($"EventDateUtils: Invalid time format '{text}'. Expected 'HH:mm'");
        return TimeSpan.Zero;
    }
}
