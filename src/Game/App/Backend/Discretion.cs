using System.Text.RegularExpressions;

namespace Scurry.Game.App;

/// Keeps players' names on the servers, and what proves who they are, out of the log.
internal static partial class Discretion
{
    private const string Hidden = "***";

    /// Texts only: numbers name tournaments and rewards.
    public static string HideInJson(string json) => Secrets().Replace(json, $"$1\"{Hidden}\"");

    public static string HideInUrl(string url) => PlayerInPath().Replace(Token().Replace(url, Hidden), Hidden);

    /// The answer may have been cut short.
    [GeneratedRegex("""("(?:\w*id|idf[av]|\w*token|signature)"\s*:\s*)"(?:[^"\\]|\\.)*(?:"|\\?$)""", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Secrets();

    [GeneratedRegex("(?<=[?&]token=)[^&]*")]
    private static partial Regex Token();

    [GeneratedRegex("(?<=/player/).*(?=/detail$)")]
    private static partial Regex PlayerInPath();
}
