/*
 * Keeps the own player's row and score for one board and merges that row into the boards the
 * server sends. Init first asks for the row and only then creates the cache and fetches the board,
 * so a cache that exists implies a row that exists. Score changes count on the row at once and go
 * to the server through ChangeScore, which settles them when the answer or the refusal comes.
 * GetLeaderboard takes the board from the cache and puts the live row into it before handing it
 * out.
 */
using System.Globalization;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// One board of the best, with the own player at the right place in it.
public sealed class Leaderboard(int leaderboardId)
{
    private const string Tag = nameof(Leaderboard);

    private GenericCachingSystem<LeaderboardContainer>? _cache;
    private BoardPlayer? _boardPlayer;
    private bool _isInitialized;
    /// <summary>
    /// 0 both before a board has arrived and for a board without a schedule; Init and each board
    /// delivered by GetLeaderboard set it again.
    /// </summary>
    private long _nextUnixSeconds;

    /// What the own score has gained while the server has yet to answer.
    private int _unanswered;

    private static SocialConst Endpoints => GenericResponseOps.Endpoints;

    public void Init(Action? onResponse, Action<string>? onError)
    {
        // The flag turns true only when player and board have both arrived, so Init may be called
        // again after it has failed.
        if (_isInitialized)
        {
            RarodoLog.LogError(Tag, "Multiple init requested");
            return;
        }

        // Tell gets the same callback for both kinds of failure, so the caller hears the message
        // but not which kind it was.
        Ask<BoardPlayer>(Endpoints.UserEp, new LeaderboardRequest { leaderboardId = leaderboardId }).Tell(
            player =>
            {
                _boardPlayer = player;
                _cache = new(RequestLeaderboardContainer, RemoteConfig.GetInt("social_lb_caching_interval_seconds", 30));
                // The new cache is empty, so this sends a request at once. After an error the
                // board callback stays queued in the cache: a later GetLeaderboard that succeeds
                // runs it too and completes the Init, though onError has already been called.
                _cache.GetData(
                    board =>
                    {
                        RarodoLog.Log(Tag, "Global Leaderboard cached");
                        _nextUnixSeconds = board.global?.next ?? 0;
                        _isInitialized = true;
                        onResponse?.Invoke();
                    },
                    error =>
                    {
                        RarodoLog.LogError(Tag, error);
                        RarodoLog.LogError("LeaderboardCache", error);
                        onError?.Invoke(error);
                    });
            },
            onError,
            onError);
    }

    public void SetScore(int score, Action<BoardPlayer>? onResponse, Action<string>? onError)
    {
        // Both checks refuse before anything is counted or sent. The server's row is ignored for a
        // set: the caller gets a clone of the local row as it stands when the answer comes.
        if (_boardPlayer is not { } player)
            Refuse("Board player not initialized!", onError);
        else if (_nextUnixSeconds != 0)
            Refuse("Can not set score to scheduled tournament!", onError);
        else
            ChangeScore(player, "set", score, score, _ => onResponse?.Invoke(player.Clone()), onError);
    }

    public void AddScore(int scoreToAdd, Action<BoardPlayer>? onResponse, Action<string>? onError)
    {
        if (_boardPlayer is not { } player)
        {
            Refuse("Board player not initialized!", onError);
            return;
        }

        // Unlike SetScore this is open to scheduled boards too. Only the gain is sent, while the
        // local row takes the sum.
        ChangeScore(player, "incr", scoreToAdd, player.score + scoreToAdd, Answer, onError);

        void Answer(BoardPlayer? row)
        {
            // Cloned before the server's number is taken over, so the caller sees the score as
            // counted here, with additions still on their way.
            var raised = player.Clone();
            // The server's score lacks what it has yet to answer, so that is added on top. From
            // 100, adding 20 and then 5 gives 125; the first answer says 120 with 5 still open,
            // which makes 125 again. Without a row the sum is null and the local score stays.
            player.score = row?.score + _unanswered ?? player.score;
            onResponse?.Invoke(raised);
        }
    }

    /// All who ask get the same board.
    public void GetLeaderboard(Action<LeaderboardContainer>? onResponse, Action<string>? onError)
    {
        if (_cache == null)
        {
            Refuse("Leaderboard caching system is not initialized.", onError);
            return;
        }

        _cache.GetData(
            board =>
            {
                // Everything here works on the cached board itself, so it runs again at each call,
                // also when no request was sent. Missing boards are filled in, so the caller finds
                // both global and local.
                _nextUnixSeconds = board.global?.next ?? 0;
                _boardPlayer!.FillBaseData(Social.Instance.GetPlayer());
                UpdatePlayer(board.global ??= new());
                UpdatePlayer(board.local ??= new());
                onResponse?.Invoke(board);
            },
            onError);
    }

    /// The own row; null before the board is there.
    public BoardPlayer? GetBoardPlayer()
    {
        if (!_isInitialized)
        {
            RarodoLog.LogError(Tag, "Leaderboard not initialized!");
            return null;
        }

        // Hands out a clone, not the live row on which ChangeScore counts.
        _boardPlayer!.FillBaseData(Social.Instance.GetPlayer());
        return _boardPlayer.Clone();
    }

    public long GetNextUnixSeconds() => _nextUnixSeconds;

    private static void Refuse(string reason, Action<string>? onError)
    {
        RarodoLog.LogError(Tag, reason);
        onError?.Invoke(reason);
    }

    /// <summary>
    /// Turns an empty answer into an exception, so that callbacks never get null. ChangeScore goes
    /// round this, since a missing row is no failure there.
    /// </summary>
    private static async Task<T> Ask<T>(string url, object data)
        where T : class => await GenericResponseOps.Ask<T>(url, data) ?? throw new SocialRequestException("The answer is empty");

    /// The new score counts at once, until the server refuses it.
    private void ChangeScore(BoardPlayer player, string operation, int sent, int score, Action<BoardPlayer?> onResponse, Action<string>? onError)
    {
        // The difference, not the old score, is remembered, so that a refusal takes back its own
        // share only. From 100, with 20 and then 5 added, refusing the 20 leaves 105 and 5 open.
        int change = score - player.score;
        player.score = score;
        _unanswered += change;
        string url = Endpoints.PlayerScoreEp.Replace("{id}", leaderboardId.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        GenericResponseOps.Ask<BoardPlayer>(url, new LeaderboardPlayerRequest { leaderboardId = leaderboardId, operation = operation, score = sent })
            .Tell(Keep, TakeBack, TakeBack);

        void Keep(BoardPlayer? row)
        {
            _unanswered -= change;
            onResponse(row);
        }

        void TakeBack(string error)
        {
            _unanswered -= change;
            player.score -= change;
            onError?.Invoke(error);
        }
    }

    /// <summary>
    /// Both failures must reach onError: it clears the cache's mark for a running request, without
    /// which later callers would only queue.
    /// </summary>
    private void RequestLeaderboardContainer(Action<LeaderboardContainer> onData, Action<string> onError) =>
        Ask<LeaderboardContainer>(Endpoints.BoardEp, new LeaderboardRequest { leaderboardId = leaderboardId }).Tell(onData, onError, onError);

    /// Moves the own row to where its score belongs. Boards show the best only: who is not on them stays off.
    private void UpdatePlayer(LeaderboardRecords board)
    {
        // GetRecords makes a new list when there is none; assigning it back keeps a row added
        // below on the board.
        var rows = board.records = board.GetRecords();
        if (rows.Count == 0)
            rows.Add(_boardPlayer!);

        // Takes the last row for the lowest, so the rows must come sorted from best to worst.
        if (rows[^1].score > _boardPlayer!.score)
            return;

        int own = rows.FindIndex(row => row.socialId == _boardPlayer.socialId);
        if (own >= 0)
            rows[own] = _boardPlayer;

        // With rows of 90, 70 and an own 50 that has grown to 80, the result is 90, 80, 70. The
        // sort is stable, so equal scores keep their order.
        board.records = [.. rows.OrderByDescending(static row => row.score)];
    }
}
