using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;

namespace Scurry.Game.Adverts;

/// Counts what may happen only so often a day, by the player's own calendar.
internal sealed class DailyCount(string name)
{
    private static KeyValueStore Settings => Platform.Current.Settings;

    internal static string Day => Platform.Current.Clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public int Today => Settings.GetText(name + "_date") == Day ? Settings.GetInt(name + "_count") : 0;

    public void Add()
    {
        Settings.Set(name + "_count", Today + 1);
        Settings.Set(name + "_date", Day);
        Rarodo.FlushSettings();
    }
}
