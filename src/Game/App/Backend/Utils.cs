using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Small services of the publisher's kit. Files lie in the data folder; what is in them is never logged.
public static class Utils
{
    internal const string GdprFile = "rarodo_personalized_ads_gdpr";
    internal const string CcpaFile = "rarodo_personalized_ads_ccpa";

    public static string? ReadFromFile(string filename)
    {
        if (!IsFileExists(filename))
        {
            Log.Info($"File not found: {filename}");
            return null;
        }

        return Platform.Current.Data.ReadText(filename);
    }

    public static void SaveToFile(string filename, string text) => Platform.Current.Data.WriteText(filename, text);

    public static long ReadLongFromFile(string filename, long defaultValue)
    {
        string? text = ReadFromFile(filename);
        if (long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long value))
            return value;

        RarodoLog.LogError("ReadLongFromFile", string.IsNullOrWhiteSpace(text)
            ? $"File '{filename}' is null/empty/whitespace."
            : $"File '{filename}' contains invalid long.");
        return defaultValue;
    }

    public static void DeleteFile(string filename) => Platform.Current.Data.Delete(filename);

    public static bool IsFileExists(string filename) => Platform.Current.Data.Has(filename);

    /// Milliseconds since 1970, by the device clock.
    public static long Timestamp() => Platform.Current.Clock.GetUtcNow().ToUnixTimeMilliseconds();

    public static bool IsConnected() => Platform.Current.IsOnline();

    /// No value before the player has answered.
    public static bool? TryGetPersonalizedAdsGdprConsent() => ReadConsent(GdprFile);

    public static bool? TryGetPersonalizedAdsCcpaConsent() => ReadConsent(CcpaFile);

    /// Proves to a server that the text comes from this game.
    public static string SignString(string data, string secretKey) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secretKey), Encoding.UTF8.GetBytes(data)));

    private static bool? ReadConsent(string filename) =>
        IsFileExists(filename) && bool.TryParse(ReadFromFile(filename), out bool answer) ? answer : null;
}
