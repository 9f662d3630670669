using System.Globalization;
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Values the publisher can change without a new version, by key. Whoever reads one brings its default.
public static class RemoteConfig
{
    private const string NoTag = "NOT_TAGGED";

    private static readonly Dictionary<string, string?> _variables = [];
    private static string? _userTag = NoTag;
    private static bool _firstOpen;

    static RemoteConfig() => GameLoop.Ended += Clear;

    /// Adds to what is there; a later value wins. False after a fault; entries before it stay.
    public static bool Init(string jsonText)
    {
        try
        {
            var answer = JsonConvert.DeserializeObject<ConfigResponse>(jsonText) ?? throw new JsonException("Empty data");
            _userTag = answer.tag;
            for (int i = 0; i < answer.data!.keys!.Count; i++)
                _variables[answer.data.keys[i]] = answer.data.values![i];

            return true;
        }
        catch (Exception e) when (e is JsonException or NullReferenceException or ArgumentException)
        {
            Log.Error(e, "Remote values could not be read whole");
            return false;
        }
    }

    public static string? Get(string key, string? otherwise = null) => _variables.GetValueOrDefault(key) ?? otherwise;

    public static bool GetBool(string key, bool otherwise) =>
        bool.TryParse(Get(key), out bool value) ? value : otherwise;

    public static int GetInt(string key, int otherwise) =>
        int.TryParse(Get(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public static long GetLong(string key, long otherwise) =>
        long.TryParse(Get(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : otherwise;

    public static float GetFloat(string key, float otherwise) =>
        float.TryParse(Get(key), NumberStyles.Any, CultureInfo.InvariantCulture, out float value) ? value : otherwise;

    public static double GetDouble(string key, double otherwise) =>
        double.TryParse(Get(key), NumberStyles.Any, CultureInfo.InvariantCulture, out double value) ? value : otherwise;

    public static bool IsFirstOpen() => _firstOpen;

    public static void SetFirstOpen(bool firstOpen) => _firstOpen = firstOpen;

    public static string? GetTag() => _userTag;

    public static void SetTag(string tag) => _userTag = tag;

    private static void Clear()
    {
        _variables.Clear();
        _userTag = NoTag;
        _firstOpen = false;
    }

    private sealed record ConfigResponse(string? tag, RemoteParameters? data);

    private sealed record RemoteParameters(List<string>? keys, List<string?>? values);
}
