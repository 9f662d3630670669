/*
 * Stores records as JSON text in the platform's settings, flushing after each change so that it
 * does not wait for a later one.
 */
using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Records that outlive the game's end, by key.
public static class SocialDataStore
{
    /// <summary>
    /// Keeps texts that look like dates as they are; Json.NET would otherwise parse them in untyped
    /// fields and could change their form.
    /// </summary>
    private static readonly JsonSerializerSettings _reading = new() { DateParseHandling = DateParseHandling.None };

    private static KeyValueStore Settings => Platform.Current.Settings;

    public static void Save<T>(string key, T data)
    {
        Settings.Set(key, JsonConvert.SerializeObject(data));
        Settings.Flush();
    }

    public static void Delete(string key)
    {
        Settings.Delete(key);
        Settings.Flush();
    }

    /// Null when there is none, or none that can be read.
    public static T? Load<T>(string key)
        where T : class
    {
        string text = Settings.GetText(key);
        try
        {
            // Empty text means no record. A stored null also comes back as null.
            return text.Length == 0 ? null : JsonConvert.DeserializeObject<T>(text, _reading);
        }
        catch (JsonException e)
        {
            RarodoLog.LogError("TournamentDataStoreInternalJson", e.Message);
        }
        catch (Exception e)
        {
            // Whatever goes wrong, the caller gets null and can begin with a new record, as Social
            // does with the profile.
            RarodoLog.LogError("TournamentDataStoreInternal", e.Message);
        }

        return null;
    }
}
