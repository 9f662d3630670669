using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// What the player has told a consent platform. "consent" in providers.json stands in for one; null is no answer yet.
public sealed class ConsentAnswers
{
    [JsonProperty("denied_all")]
    public bool? HasDeniedAll { get; set; }

    [JsonProperty("analytics")]
    public bool? Analytics { get; set; }

    [JsonProperty("crash_reports")]
    public bool? CrashReports { get; set; }

    public static ConsentAnswers Current => Providers.Part<ConsentAnswers>("consent");
}
