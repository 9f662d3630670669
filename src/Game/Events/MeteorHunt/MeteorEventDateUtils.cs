using System.Globalization;

namespace Scurry.Game.Events.MeteorHunt;

/// When a hunt takes place: every week from one day and time to another, in UTC. Equal ones mean the whole week.
public static class MeteorEventDateUtils
{
    private static readonly string[] _clockFormats = ["HH:mm", "H:mm", "hh:mm tt", "h:mm tt"];

    /// The window that holds the given moment, else the next one.
    public static (DateTime Start, DateTime End) CalculateEventWindow(MeteorHuntEventData hunt, DateTime time)
    {
        var startDay = ParseDayOfWeek(hunt.StartDayOfWeek);
        var (startTime, endTime) = (ParseTimeSpan(hunt.StartTime), ParseTimeSpan(hunt.EndTime));
        var start = time.Date.AddDays(-(((int)time.DayOfWeek - (int)startDay + 7) % 7)) + startTime;
        if (start > time)
            start = start.AddDays(-7);

        int days = ((int)ParseDayOfWeek(hunt.EndDayOfWeek) - (int)startDay + 7) % 7;
        if (days == 0 && endTime <= startTime)
            days = 7;

        var end = start.Date.AddDays(days) + endTime;
        return time > end ? (start.AddDays(7), end.AddDays(7)) : (start, end);
    }

    public static bool IsEventActiveNow(MeteorHuntEventData hunt, DateTime time)
    {
        try
        {
            return CalculateEventWindow(hunt, time).Start <= time;
        }
        catch (ArgumentOutOfRangeException)
        {
            // No such time exists.
            return false;
        }
    }

    /// By its name, its first three letters or its number. Anything else is Monday.
    public static DayOfWeek ParseDayOfWeek(string? text)
    {
        string name = text?.Trim() ?? "";
        if (Enum.TryParse(name, ignoreCase: true, out DayOfWeek day) && Enum.IsDefined(day))
            return day;

        int index = Array.FindIndex(CultureInfo.InvariantCulture.DateTimeFormat.AbbreviatedDayNames, known => known.Equals(name, StringComparison.OrdinalIgnoreCase));
        return index < 0 ? DayOfWeek.Monday : (DayOfWeek)index;
    }

    /// A duration, "14:30", or a time such as "9:30 PM". Anything else is midnight.
    public static TimeSpan ParseTimeSpan(string? text)
    {
        if (TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out var time))
            return time;

        return DateTime.TryParseExact(text, _clockFormats, CultureInfo.InvariantCulture, DateTimeStyles.None, out var clock) ? clock.TimeOfDay : TimeSpan.Zero;
    }
}
