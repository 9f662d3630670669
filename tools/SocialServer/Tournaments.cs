/*
 * Derives the tournaments from the clock and stores only what players do in them. Time is cut into
 * runs of equal length, and a run's number gives its start, its end and its state, so no timer is
 * needed. Boards, matches and claims are kept by tournament and run, which is why a new run starts
 * empty and old ones can still be read. Joining, scoring and adding matches all pass Running
 * first; results come from boards whose run has ended.
 */
using Newtonsoft.Json.Linq;

namespace Scurry.SocialServer;

/// Three tournaments: one runs, one is to come, and one is over. A run lasts some minutes, then the next begins.
public sealed class Tournaments
{
    private static readonly TimeSpan _length = TimeSpan.FromMinutes(10);

    private readonly Dictionary<(int Tournament, int Run), Dictionary<Player, int>> _boards = [];
    private readonly Dictionary<(int Tournament, int Run), List<object>> _matches = [];
    private readonly HashSet<(int Tournament, int Run, Player Player)> _claimed = [];

    public Tournaments(SocialServer server)
    {
        server.On("/tournament/all", _ => new { server_time = Now, tournaments = Runs() });
        server.On("/tournament/mine", question => new { tournaments = Mine(question.Asker).Select(static run => new { tournament_id = run.Tournament, schedule_id = run.Run }) });
        server.On("/tournament/result", question => new { tournaments = Results(question.Asker) });
        server.On("/tournament/init", _ => new { tournaments = Runs().Select(static run => new { TournamentData = run, HasJoined = false }), player_tournaments = Array.Empty<object>() });
        server.On("/tournament/get_board", question => Board(question));
        server.On("/tournament/join", question =>
        {
            // Has to precede BoardOf, which would otherwise store a board for a run that isn't on.
            // TryAdd leaves the score alone when somebody joins again.
            Running(question);
            BoardOf(question).TryAdd(question.Asker, 0);
            return Board(question);
        });
        server.On("/tournament/score", question => Add(question, question.Number("score")));
        server.On("/tournament/scores", question => Add(question, question.Body["player_scores"]!.Sum(static score => (int)score["score"]!)));
        // Add returns false when the entry is there already, so a second claim for the same run is
        // refused.
        server.On("/tournament/result/claim", question =>
            _claimed.Add((question.Number("tournament_id"), question.Number("schedule_id"), question.Asker)) ? new { } : throw new Refusal(4010, "Claimed already"));
        server.On("/tournament/add_match", AddMatch);
        server.On("/tournament/list_matches", question => _matches.GetValueOrDefault(Key(question)) ?? []);
    }

    /// Moves on by itself; tests move it too.
    public TimeSpan Ahead { get; set; }

    private long Now => (DateTimeOffset.UtcNow + Ahead).ToUnixTimeSeconds();

    /// <summary>
    /// Whole division gives the run: at 6000 seconds 6000 / 600 is 10, it is still 10 at 6599, and
    /// 11 at 6600. Setting Ahead ten minutes further moves it by one.
    /// </summary>
    private int CurrentRun => (int)(Now / (long)_length.TotalSeconds);

    private static (int Tournament, int Run) Key(Question question) => (question.Number("tournament_id"), question.Number("schedule_id"));

    /// <summary>
    /// Tournament 1 is in the current run (state 1), 2 waits for the next (0), and 3 was in the one
    /// before (2).
    /// </summary>
    private IEnumerable<object> Runs() => [Describe(1, CurrentRun, state: 1), Describe(2, CurrentRun + 1, state: 0), Describe(3, CurrentRun - 1, state: 2)];

    private IEnumerable<(int Tournament, int Run)> Mine(Player player) => _boards.Where(board => board.Value.ContainsKey(player)).Select(static board => board.Key);

    /// <summary>
    /// A run counts as a result once it lies before the current one, and it is left out after the
    /// player has claimed it.
    /// </summary>
    private IEnumerable<object> Results(Player player) => Mine(player)
        .Where(run => run.Run < CurrentRun && !_claimed.Contains((run.Tournament, run.Run, player)))
        .Select(run => Describe(run.Tournament, run.Run, state: 2));

    private static object Describe(int tournament, int run, int state) => new
    {
        id = tournament,
        schedule_id = run,
        start_date = run * (long)_length.TotalSeconds,
        end_date = (run + 1) * (long)_length.TotalSeconds,
        state,
    };

    /// <summary>
    /// Lets only tournament 1 through, and only with the current run, so a question with an old
    /// schedule_id is refused after the run has changed.
    /// </summary>
    private void Running(Question question)
    {
        if (Key(question) != (1, CurrentRun))
            throw new Refusal(4003, "The tournament is over");
    }

    /// <summary>
    /// Creates and stores the board when there is none, so even a look at a run leaves an empty one
    /// behind. Mine isn't affected, as it looks for the player on the board.
    /// </summary>
    private Dictionary<Player, int> BoardOf(Question question) =>
        _boards.TryGetValue(Key(question), out var board) ? board : _boards[Key(question)] = [];

    private object Board(Question question) => new
    {
        board_players = BoardOf(question).OrderByDescending(static row => row.Value).Select(static row => Leaderboards.Row(row.Key, row.Value)),
    };

    private object Add(Question question, int score)
    {
        Running(question);
        var board = BoardOf(question);
        // Joining first isn't required: a missing player starts from 0 and is put on the board by
        // his first score.
        board[question.Asker] = board.GetValueOrDefault(question.Asker) + score;
        return new { added_score = score };
    }

    private object? AddMatch(Question question)
    {
        Running(question);
        var (tournament, run) = Key(question);
        if (!_matches.TryGetValue((tournament, run), out var matches))
            _matches[(tournament, run)] = matches = [];

        matches.Add(new
        {
            tournament_id = tournament,
            schedule_id = run,
            metadata = "",
            score_updates = question.Body["score_updates"] as JArray,
            created_at = DateTime.UtcNow.ToString("s"),
        });
        return null;
    }
}
