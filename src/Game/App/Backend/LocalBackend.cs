/*
 * Plays the server inside the process. SendAsync looks the request up by path in a table of
 * functions and sends back what the function returns as JSON with status 200, or an empty 404 when
 * the path has no entry or the function returns null. The entries set up here hand out remote
 * values from the game's assets and keep the uploaded save in one file, from which the download
 * entry answers. Other code adds or replaces entries through Answer on the instance that Current
 * gives.
 */
using System.Net;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Answers the game when no server is set, so that it is complete without one.
/// A feature that has more to ask adds its path with Answer.
public sealed class LocalBackend : HttpMessageHandler
{
    public const string Address = "http://scurry.local";

    private const string SaveFile = "backend/save.json";

    private static readonly PerGame<LocalBackend> _current = new(static () => new LocalBackend());

    private readonly Dictionary<string, Func<JObject, object?>> _answers;

    /// <summary>
    /// A download tries the kept copy, then the earlier one, and ends with an empty SavedCopy of
    /// version 0, so it is answered with 200 even before the first upload.
    /// </summary>
    private LocalBackend() => _answers = new()
    {
        ["/v3/time"] = static _ => new { time = Utils.Timestamp() },
        ["/v3/open"] = static _ => new { internal_config = new { storage_remote_enabled = true }, remote_config_json = RemoteValues() },
        ["/v3/storage/download"] = static _ => ReadSave(Platform.Current.Data.ReadText(SaveFile)) ?? ReadSave(Platform.Current.Data.ReadText(DataFolder.Earlier(SaveFile))) ?? new SavedCopy(),
        ["/v3/storage/sync"] = KeepSave,
        ["/v3/settings"] = static _ => new { },
        ["/v3/event"] = static _ => new { },
        ["/v3/ad_event"] = static _ => new { },
        ["/v3/transaction"] = static _ => new { },
        ["/api/v2/collectibles"] = static _ => Array.Empty<object>(),
    };

    public static LocalBackend Current => _current.Value;

    /// The request's inner data goes in, what is sent as JSON comes out; null for a refusal.
    public void Answer(string path, Func<JObject, object?> answer) => _answers[path] = answer;

    internal static bool IsLocal(Uri address) => address.Host == "scurry.local";

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        // The key is the path without its query. The body is read only when the path has an entry.
        var answer = _answers.GetValueOrDefault(request.RequestUri!.AbsolutePath)?.Invoke(ReadBody(request));
        var response = new HttpResponseMessage(answer == null ? HttpStatusCode.NotFound : HttpStatusCode.OK)
        {
            Content = new StringContent(answer == null ? "" : JsonConvert.SerializeObject(answer), Encoding.UTF8, "application/json"),
        };

        return Task.FromResult(response);
    }

    private static JObject ReadBody(HttpRequestMessage request)
    {
        if (request.Content == null)
            return [];

        using var reader = new StreamReader(request.Content.ReadAsStream());
        var body = JObject.Parse(reader.ReadToEnd());
        // The inner data may be JSON written into a string: {"data":"{\"version\":3}"} gives the
        // entry {"version":3}. Without such a string the entry gets the whole body.
        return body["data"] is JValue { Type: JTokenType.String } inner ? JObject.Parse((string)inner!) : body;
    }

    /// Null when there is none or it is damaged; the next save takes its place.
    private static SavedCopy? ReadSave(string? text)
    {
        try
        {
            return text == null ? null : JsonConvert.DeserializeObject<SavedCopy>(text);
        }
        catch (JsonException)
        {
            Log.Warning($"{SaveFile} is damaged and was left out.");
            return null;
        }
    }

    private static object KeepSave(JObject request)
    {
        // The version must be present, while storage_data may be missing and is then kept as null.
        // The answer repeats the version as text, so 7 goes back as "7".
        var copy = new SavedCopy { version = (int)request["version"]!, storage_data = (string?)request["storage_data"] };
        Platform.Current.Data.WriteQuickly(SaveFile, JsonConvert.SerializeObject(copy));
        return new { version = request["version"]!.ToString() };
    }

    /// Every file of RemoteConfig is a value by its name.
    private static string RemoteValues()
    {
        const string folder = "RemoteConfig/";
        var assets = Platform.Current.Assets;
        var files = assets.Under(folder);
        // Keys and values run over the same files in the same order, because RemoteConfig pairs
        // them by index. RemoteConfig/ad_free_days becomes the key ad_free_days.
        return JsonConvert.SerializeObject(new
        {
            tag = "LOCAL",
            data = new { keys = files.Select(static file => file[folder.Length..]), values = files.Select(assets.ReadText) },
        });
    }

    private sealed class SavedCopy
    {
        public int version;
        public string? storage_data;
    }
}
