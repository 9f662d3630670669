using System.Globalization;

namespace Scurry.Game.App;

/// Reads dates that an earlier version wrote in whatever way was usual on the player's machine.
public static class DateTimeUtil
{
    private static CultureInfo _lastUsed = CultureInfo.CurrentCulture;

    public static bool TryParseAny(string? input, out DateTime result)
    {
        if (DateTime.TryParse(input, _lastUsed, out result))
            return true;

        foreach (var culture in CultureInfo.GetCultures(CultureTypes.AllCultures))
        {
            if (!DateTime.TryParse(input, culture, out result))
                continue;

            _lastUsed = culture;
            return true;
        }

        return DateTime.TryParse(input, CultureInfo.InvariantCulture, out result);
    }
}
