using System.Globalization;
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Keeps the hearts among the small values, with the time at which they were written.
internal sealed class HeartStore
{
    private const string HeartsKey = "HEALTH_LOCAL_SAVE";
    private const string TimeKey = "HEALTH_SAVE_TIMESTAMP";

    public static DateTime Now => Platform.Current.Clock.GetUtcNow().UtcDateTime;

    public HealthModel Load()
    {
        string text = Platform.Current.Settings.GetText(HeartsKey);
        if (text.Length > 0)
        {
            try
            {
                return JsonConvert.DeserializeObject<HealthModel>(text);
            }
            catch (JsonException e)
            {
                Log.Warning($"[HealthSystem] Failed to load local health data: {e.Message}. Creating new health model.");
            }
        }

        return new HealthModel(true);
    }

    public void Save(HealthModel hearts)
    {
        var settings = Platform.Current.Settings;
        settings.Set(HeartsKey, JsonConvert.SerializeObject(hearts));
        settings.Set(TimeKey, Now.ToString("O", CultureInfo.InvariantCulture));
        settings.Flush();
    }
}
