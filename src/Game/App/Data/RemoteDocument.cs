using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// The larger remote values. The last copy from the server stays in a file for starts without one.
internal static class RemoteDocument
{
    /// Null when no source has a usable one.
    public static T? Read<T>(string key, Predicate<T>? isUsable = null) where T : class
    {
        string? remote = RemoteConfig.Get(key);
        if (Parse(key, remote, isUsable) is { } fresh)
        {
            Keep(key, remote!);
            return fresh;
        }

        // Of a server that was taken out of the settings nothing stays in force.
        if (BackendSettings.Current.HasHost("backend") && Parse(key, Platform.Current.Data.ReadText(FileName(key)), isUsable) is { } kept)
        {
            Log.Info($"{key} verisi local dosyadan okundu");
            return kept;
        }

        if (Parse(key, Platform.Current.Assets.ReadText("RemoteConfig/" + key), isUsable) is { } builtIn)
        {
            Log.Info($"{key} verisi Resources'dan okundu");
            return builtIn;
        }

        Log.Error($"{key} verisi hiçbir kaynaktan okunamadı!");
        return null;
    }

    private static string FileName(string key) => key + ".json";

    private static void Keep(string key, string text)
    {
        var folder = Platform.Current.Data;
        if (Platform.Current.Assets.ReadText("RemoteConfig/" + key) == text)
            folder.Delete(FileName(key));
        else if (folder.ReadText(FileName(key)) != text && folder.WriteText(FileName(key), text))
            Log.Info($"{FileName(key)} dosyası yazıldı");
    }

    private static T? Parse<T>(string key, string? text, Predicate<T>? isUsable) where T : class
    {
        if (string.IsNullOrEmpty(text))
            return null;

        try
        {
            var document = JsonConvert.DeserializeObject<T>(text);
            if (document != null && isUsable?.Invoke(document) != false)
                return document;

            Log.Error($"{key} verisi eksik");
        }
        catch (JsonException e)
        {
            Log.Error($"{typeof(T).Name} deserialize hatası: {e.Message}");
        }

        return null;
    }
}
