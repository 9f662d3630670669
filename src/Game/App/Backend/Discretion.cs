using System.Text.RegularExpressions;

namespace Scurry.Game.App;

/// Keeps players' names on the servers, and what proves who they are, out of the log.
internal static partial class Discretion
{
    public const string Hidden = "***";
    private const string PlayerChannel = "player_";

    /// Texts only: numbers name tournaments and rewards.
    public static string HideInJson(string json) => Names().Replace(Secrets().Replace(json, $"$1\"{Hidden}\""), $"${{head}}{Hidden}");

    public static string HideInUrl(string url) => PlayerInPath().Replace(Proof().Replace(url, Hidden), Hidden);

    /// Everybody has a channel of their own, with their name on the servers in it.
    public static string HideInChannel(string channel) => channel.StartsWith(PlayerChannel, StringComparison.Ordinal) ? PlayerChannel + Hidden : channel;

    /// The answer may have been cut short.
    [GeneratedRegex("""("(?:\w*id|sender|idf[av]|\w*token|signature)"\s*:\s*)"(?>[^"\\]+|\\.)*(?:"|\\?$)""", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Secrets();

    /// In a player's own channel, and in lists of who has helped or taken something.
    [GeneratedRegex("""(?<head>"channel"\s*:\s*"player_)[^"]*|(?<head>"(?:senders|receivers)"\s*:\s*\[)[^\]]*""")]
    private static partial Regex Names();

    [GeneratedRegex("(?<=[?&](?:token|social_id)=)[^&]*")]
    private static partial Regex Proof();

    [GeneratedRegex("(?<=/player/).*(?=/detail$)")]
    private static partial Regex PlayerInPath();
}
