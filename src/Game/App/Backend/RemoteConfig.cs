/*
 * Keeps remote values as text in one dictionary per game and converts them at each read. Init may
 * run several times, as with values kept from an earlier run and then the server's, and each call
 * merges into the same dictionary. The typed readers go through Get and return the caller's
 * default when the key is missing or its text does not parse.
 */
using System.Globalization;
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Values the publisher can change without a new version, by key. Whoever reads one brings its default.
public static class RemoteConfig
{
    private const string NoTag = "NOT_TAGGED";

    private static readonly PerGame<Dictionary<string, string?>> _variables = new(static () => []);
    private static readonly PerGame<string?> _userTag = new(static () => NoTag);
    private static readonly PerGame<bool> _firstOpen = new(static () => false);

    /// Adds to what is there; a later value wins. False after a fault; entries before it stay.
    public static bool Init(string jsonText)
    {
        try
        {
            // Empty text deserializes to null without an exception, so one is thrown here to take
            // the same way out as damaged JSON.
            var answer = JsonConvert.DeserializeObject<ConfigResponse>(jsonText) ?? throw new JsonException("Empty data");
            // Replaced before the entries are read, so the new tag stays even when they fail.
            _userTag.Value = answer.tag;
            // Pairs keys and values by index. With three keys and two values, two entries are
            // stored, the third index throws an ArgumentException and Init returns false.
            for (int i = 0; i < answer.data!.keys!.Count; i++)
                _variables.Value[answer.data.keys[i]] = answer.data.values![i];

            return true;
        }
        catch (Exception e) when (e is JsonException or NullReferenceException or ArgumentException)
        {
            Log.Error(e, "Remote values could not be read whole");
            return false;
        }
    }

    /// <summary>
    /// A key stored with null counts as missing.
    /// </summary>
    public static string? Get(string key, string? otherwise = null) => _variables.Value.GetValueOrDefault(key) ?? otherwise;

    /// <summary>
    /// Takes "true" and "false" in any case; "1" gives the default.
    /// </summary>
    public static bool GetBool(string key, bool otherwise) =>
        bool.TryParse(Get(key), out bool value) ? value : otherwise;

    public static int GetInt(string key, int otherwise) =>
        int.TryParse(Get(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public static long GetLong(string key, long otherwise) =>
        long.TryParse(Get(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : otherwise;

    /// <summary>
    /// The invariant culture makes "0.5" one half whatever the player's language.
    /// </summary>
    public static float GetFloat(string key, float otherwise) =>
        float.TryParse(Get(key), NumberStyles.Any, CultureInfo.InvariantCulture, out float value) ? value : otherwise;

    public static double GetDouble(string key, double otherwise) =>
        double.TryParse(Get(key), NumberStyles.Any, CultureInfo.InvariantCulture, out double value) ? value : otherwise;

    public static bool IsFirstOpen() => _firstOpen.Value;

    public static void SetFirstOpen(bool firstOpen) => _firstOpen.Value = firstOpen;

    public static string? GetTag() => _userTag.Value;

    public static void SetTag(string tag) => _userTag.Value = tag;

    private sealed record ConfigResponse(string? tag, RemoteParameters? data);

    private sealed record RemoteParameters(List<string>? keys, List<string?>? values);
}
