using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

public enum RarodoEnvironment
{
    Development,
    Production,
}

/// Where the services live and how the game names itself there. Nothing is built in: without a host the
/// game answers itself, and without a password or key the matching door stays shut.
/// Comes from settings.json in the data folder; environment variables win.
public sealed class BackendSettings
{
    public const string FileName = "settings.json";

    private const string Prefix = "SCURRY_";

    /// A null counts as left out.
    private static readonly JsonSerializerSettings _reading = new() { NullValueHandling = NullValueHandling.Ignore };

    private static readonly PerGame<BackendSettings> _current = new(Load);

    private readonly HashSet<string> _refused = [];

    public static BackendSettings Current => _current.Value;

    [JsonProperty("development")]
    public bool IsDevelopment { get; set; }

    /// By service: "backend", "liveops" and what later services name.
    [JsonProperty("hosts")]
    public Dictionary<string, string> ProductionHosts { get; set; } = [];

    [JsonProperty("development_hosts")]
    public Dictionary<string, string> DevelopmentHosts { get; set; } = [];

    /// Which of the two the social services are asked.
    [JsonProperty("social_environment")]
    public RarodoEnvironment SocialEnvironment { get; set; } = RarodoEnvironment.Development;

    [JsonProperty("game_id")]
    public string GameId { get; set; } = "";

    [JsonProperty("game_secret")]
    public string GameSecret { get; set; } = "";

    [JsonProperty("admin_password")]
    public string AdminPassword { get; set; } = "";

    [JsonProperty("scrambler_key")]
    public string ScramblerKey { get; set; } = "";

    [JsonProperty("attribution_tokens")]
    public Dictionary<string, string> AttributionTokens { get; set; } = [];

    /// Full address of a service's path; inside the program when the service has no host.
    public string Url(string service, string path) => Url(service, path, IsDevelopment);

    /// For services that choose for themselves whether to try things out.
    public string Url(string service, string path, bool isDevelopment) => (Host(service, isDevelopment) ?? LocalBackend.Address) + path;

    /// A service may have a second host, for trying things out: "payments_dev" beside "payments".
    public string Variant(string service, bool isForTrying) => isForTrying && HasHost($"{service}_dev") ? $"{service}_dev" : service;

    public bool HasHost(string service) => Host(service, IsDevelopment) != null;

    private string? Host(string service, bool isDevelopment)
    {
        string? host = Environment.GetEnvironmentVariable($"{Prefix}{service.ToUpperInvariant()}_HOST")
            ?? (isDevelopment ? DevelopmentHosts : ProductionHosts).GetValueOrDefault(service);

        if (string.IsNullOrWhiteSpace(host))
            return null;

        if (Uri.TryCreate(host, UriKind.Absolute, out var uri) && uri.Scheme is "https" or "http" or "wss" or "ws")
            return host.TrimEnd('/');

        if (_refused.Add(host))
            Log.Warning($"The host \"{host}\" of {service} must begin with https:// and was left out.");

        return null;
    }

    private static BackendSettings Load()
    {
        var settings = new BackendSettings();
        try
        {
            if (Platform.Current.Data.ReadText(FileName) is { } text)
                settings = JsonConvert.DeserializeObject<BackendSettings>(text, _reading) ?? settings;
        }
        catch (JsonException)
        {
            Log.Warning($"{FileName} is not valid JSON and was left out.");
        }

        settings.IsDevelopment = Variable("DEVELOPMENT") is { } development ? development == "1" : settings.IsDevelopment;
        settings.GameId = Variable("GAME_ID") ?? settings.GameId;
        settings.GameSecret = Variable("GAME_SECRET") ?? settings.GameSecret;
        settings.AdminPassword = Variable("ADMIN_PASSWORD") ?? settings.AdminPassword;
        return settings;
    }

    private static string? Variable(string name) => Environment.GetEnvironmentVariable(Prefix + name);
}
