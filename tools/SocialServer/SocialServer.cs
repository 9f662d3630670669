using System.Net;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Scurry.SocialServer;

public enum Mood
{
    Good,
    Slow,

    /// Answers that something is broken.
    Failing,

    /// Says yes, in words that nobody understands.
    Confused,
    HangingUp,
}

public sealed record Reply(HttpStatusCode Status, string Text);

/// Ends a request with a reason that the game can read.
public sealed class Refusal(int code, string reason, HttpStatusCode status = HttpStatusCode.BadRequest) : Exception(reason)
{
    public Reply Reply => new(status, JsonConvert.SerializeObject(new { error_code = code, msg = Message }));
}

/// What a player asks, and the player who does.
public sealed record Question(Player Asker, JObject Body, string InPath)
{
    public string Text(string key) => (string?)Body[key] ?? throw new Refusal(400, $"{key} is missing");

    public int Number(string key) => (int?)Body[key] ?? throw new Refusal(400, $"{key} is missing");

    public long Amount(string key) => (long?)Body[key] ?? throw new Refusal(400, $"{key} is missing");
}

/// Plays the social services for a game that is tried out: all players, teams and boards are in memory.
/// Without a web server around it tests can ask it too.
public sealed class SocialServer
{
    private const string Api = "/proxy/api/v1";

    private readonly Dictionary<string, Func<Question, object?>> _answers = [];

    public SocialServer()
    {
        Players = new Players(this);
        Chat = new ChatRooms(this);
        Teams = new Teams(this);
        _ = new CoopEvents(this);
        _ = new TeamWars(this);
        Tournaments = new Tournaments(this);
        _ = new Leaderboards(this);
        Letters = new Letters(this);
        _ = new Honours(this);
    }

    public string GameId { get; init; } = "scurry";

    public string Secret { get; init; } = "squirrel";

    public Mood Mood { get; set; }

    /// What players had to say, in the order in which it came.
    public List<(string Path, string Body)> Heard { get; } = [];

    /// Whoever looks at the server's memory holds this.
    internal Lock One { get; } = new();

    public Players Players { get; }

    public ChatRooms Chat { get; }

    public Teams Teams { get; }

    public Tournaments Tournaments { get; }

    public Letters Letters { get; }

    /// A * in the path stands for anything.
    public void On(string path, Func<Question, object?> answer) => _answers[path] = answer;

    public Reply Answer(string path, string? gameId, string? signature, string body)
    {
        lock (One)
        {
            if (Mood == Mood.Failing)
                return new Refusal(500, "The server is ill", HttpStatusCode.InternalServerError).Reply;

            if (Mood == Mood.Confused)
                return new(HttpStatusCode.OK, "<html>Squeak?</html>");

            if (path is "" or "/")
                return new(HttpStatusCode.OK, "OK");

            try
            {
                if (gameId != GameId || !IsSigned(body, signature))
                    throw new Refusal(401, "The signature is wrong", HttpStatusCode.Unauthorized);

                Heard.Add((path, body));
                var question = JObject.Parse(body);
                var (answer, inPath) = Find(path);
                object? reply = answer(new(Players.Of((string?)question["user_id"] ?? ""), question, inPath));
                return new(HttpStatusCode.OK, reply == null ? "" : JsonConvert.SerializeObject(reply));
            }
            catch (Refusal refusal)
            {
                return refusal.Reply;
            }
            catch (Exception e) when (e is JsonException or ArgumentException or FormatException or OverflowException)
            {
                return new Refusal(400, "This can't be read").Reply;
            }
        }
    }

    private bool IsSigned(string body, string? signature) => CryptographicOperations.FixedTimeEquals(
        Encoding.UTF8.GetBytes(signature ?? ""),
        Encoding.UTF8.GetBytes(Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(Secret), Encoding.UTF8.GetBytes(body)))));

    private (Func<Question, object?> Answer, string InPath) Find(string path)
    {
        if (path.StartsWith(Api, StringComparison.Ordinal))
        {
            path = path[Api.Length..];
            if (_answers.TryGetValue(path, out var exact))
                return (exact, "");

            foreach (var (known, answer) in _answers)
            {
                if (known.Split('*') is [var before, var after] && path.StartsWith(before, StringComparison.Ordinal) && path.EndsWith(after, StringComparison.Ordinal))
                    return (answer, path[before.Length..^after.Length]);
            }
        }

        throw new Refusal(404, "Nobody lives here", HttpStatusCode.NotFound);
    }
}
