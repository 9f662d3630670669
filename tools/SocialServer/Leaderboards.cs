/*
 * Keeps one score per player on each board and answers with rows made by Row. Handlers find the
 * board by leaderboard_id in the body, not by the path, and Board makes it at first use. The
 * server calls them under its lock and serialises the lazy lists before it lets go.
 */
namespace Scurry.SocialServer;

/// Boards that never end.
public sealed class Leaderboards
{
    private const int Longest = 100;

    private readonly Dictionary<int, Dictionary<Player, int>> _boards = [];

    public Leaderboards(SocialServer server)
    {
        // Somebody without a score is shown 0 but not put on the board.
        server.On("/leaderboard/get_user", question => Row(question.Asker, Board(question).GetValueOrDefault(question.Asker)));
        server.On("/leaderboard/get_board_ext", question => new { country = "", global = Best(question), local = Best(question) });
        server.On("/leaderboard/*/score", question =>
        {
            var board = Board(question);
            // With 40 on the board, incr and 5 give 45; another operation puts 5 in place of the
            // 40, even though it is less.
            int earlier = question.Text("operation") == "incr" ? board.GetValueOrDefault(question.Asker) : 0;
            board[question.Asker] = earlier + question.Number("score");
            return Row(question.Asker, board[question.Asker]);
        });
    }

    public static object Row(Player player, int score) => new
    {
        player_name = player.PlayerName,
        country = player.Country,
        social_id = player.SocialId,
        profile_picture = player.ProfilePicture,
        status = player.Status,
        badge = player.Badge,
        score,
        server_id = player.ServerId,
        team_info = player.Team == null ? null : new { team_id = player.Team.TeamId, team_name = player.Team.Name },
    };

    private Dictionary<Player, int> Board(Question question)
    {
        int id = question.Number("leaderboard_id");
        return _boards.TryGetValue(id, out var board) ? board : _boards[id] = [];
    }

    private object Best(Question question) => new
    {
        next = 0,
        records = Board(question).OrderByDescending(static row => row.Value).Take(Longest).Select(static row => Row(row.Key, row.Value)),
    };
}
