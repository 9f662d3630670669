/*
 * Holds the players, their stats and the requests that read or change them. Of turns a user id
 * into a social id and makes the player at first sight; Find only looks up a social id that exists
 * already. The handlers run under the server's lock, and what they return is serialised there too.
 * Classes derived from Written get their snake case names from its attribute, while anonymous
 * objects spell them out.
 */
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Scurry.SocialServer;

/// Writes SocialId as "social_id".
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public abstract class Written;

/// <summary>
/// Players keeps one object for each social id, and other classes use that object as a dictionary
/// key. It compares by reference, so a copy would count as somebody else.
/// </summary>
public sealed class Player(string socialId) : Written
{
    public string PlayerName { get; set; } = "";

    public string Country { get; set; } = "";

    public string SocialId { get; } = socialId;

    public string ProfilePicture { get; set; } = "";

    public string Content { get; set; } = "";

    public int Status { get; set; }

    public int Badge { get; set; }

    public long Level { get; set; }

    public int ServerId { get; set; } = 1;

    public Team? Team { get; set; }

    public List<Stat> Stats { get; } = [];

    /// What team mates see.
    [JsonIgnore]
    public object Card => new
    {
        player_name = PlayerName,
        profile_picture = ProfilePicture,
        status = Status,
        badge = Badge,
        country = Country,
        level = Level,
        is_online = true,
    };
}

/// A number that players or teams are compared by.
public sealed class Stat(string name) : Written
{
    public string Name { get; } = name;

    public string StatMetaId { get; } = name;

    public long ScheduleId { get; } = 1;

    public long Value { get; set; }

    /// <summary>
    /// A stat that was never set counts as 0, so players without it can still be ranked.
    /// </summary>
    public static long ValueIn(List<Stat> stats, string name) => stats.Find(stat => stat.Name == name)?.Value ?? 0;

    /// <summary>
    /// Makes the stat at 0 if the list lacks it. From 30, the op set with 5 gives 5, and another op
    /// with 5 gives 35.
    /// </summary>
    public static void Change(List<Stat> stats, Question question)
    {
        string name = question.Text("stat_meta_id");
        if (stats.Find(stat => stat.Name == name) is not { } stat)
            stats.Add(stat = new Stat(name));

        long value = question.Amount("val");
        stat.Value = question.Text("op") == "set" ? value : stat.Value + value;
    }
}

/// Everybody who has ever asked.
public sealed class Players
{
    private readonly Dictionary<string, Player> _bySocialId = [];

    public Players(SocialServer server)
    {
        server.On("/player", static question => question.Asker);
        server.On("/player/save", Save);
        // The star's part of the path arrives as InPath and is a social id, so one player can look
        // at another.
        server.On("/player/*/detail", question => Find(question.InPath));
        server.On("/player/update_stat", static question =>
        {
            Stat.Change(question.Asker.Stats, question);
            // Without a team this is null, which the server sends as an empty text.
            return question.Asker.Team;
        });
        server.On("/player/top_stat", TopStat);
    }

    /// Comes into being with the first question. The same user is the same player after a restart.
    public Player Of(string userId)
    {
        if (userId.Length == 0)
            throw new Refusal(400, "user_id is missing");

        // The first 16 hex digits, or 8 bytes, of the hash. It depends on the user id alone, which
        // is why nothing need be stored to get the same id again.
        string socialId = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(userId)))[..16];
        if (!_bySocialId.TryGetValue(socialId, out var player))
            _bySocialId[socialId] = player = new Player(socialId);

        return player;
    }

    public Player Find(string socialId) => _bySocialId.GetValueOrDefault(socialId) ?? throw new Refusal(404, "No such player", System.Net.HttpStatusCode.NotFound);

    private object TopStat(Question question)
    {
        string name = question.Text("stat_meta_id");
        // Ranks all known players, those with 0 included. The query is lazy and runs when the
        // reply is serialised.
        return _bySocialId.Values
            .Select(player => new { name, stat_meta_id = name, schedule_id = 1, dimension = "all", value = Stat.ValueIn(player.Stats, name), player })
            .OrderByDescending(static entry => entry.value)
            .Take(question.Number("limit"));
    }

    private static Player Save(Question question)
    {
        var player = question.Asker;
        player.PlayerName = question.Text("player_name");
        player.ProfilePicture = question.Text("profile_picture");
        // The one field that may be missing; leaving it out clears the earlier content. The others
        // are refused when absent.
        player.Content = (string?)question.Body["content"] ?? "";
        player.Status = question.Number("status");
        player.Badge = question.Number("badge");
        player.Level = question.Number("level");
        Console.WriteLine($"{player.SocialId} is now {player.PlayerName}, picture {player.ProfilePicture}");
        return player;
    }
}
