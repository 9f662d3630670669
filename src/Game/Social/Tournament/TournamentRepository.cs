/*
 * Sends the tournament requests and stores the answers that are needed again offline. Ask passes a
 * SocialRequestException on to the caller, while Get swallows it and returns the last stored
 * answer, marked as not fresh. AddScore writes a score to TournamentDataStore, sends it and
 * deletes it once it has arrived. SyncOfflineScores later sends in one batch what stayed behind.
 * Both enter the run in _uploading while they work, which keeps a batch from taking scores that
 * are still on their way.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Asks the server about tournaments, and remembers what it said for when it is out of reach.
public static class TournamentRepository
{
    private const string Tag = "TOURNAMENT";
    private const string TournamentsKey = "TournamentResponseStoreKey";
    private const string HasEnded = "Tournament has ended";

    /// Runs whose scores are on their way, once for each request.
    private static readonly PerGame<List<string>> _uploading = new(static () => []);

    private static SocialConst Endpoints => GenericResponseOps.Endpoints;

    public static async Task<TournamentsResponse> GetTournaments()
    {
        // A stored answer has the server time of long ago, so the device's clock stands in when
        // the answer is not fresh.
        var (answer, isFresh) = await Get<TournamentsResponse>(Endpoints.TournamentsAll, new GeneralTournamentRequest(), TournamentsKey);
        if (!isFresh)
            answer.serverTime = Platform.Current.Clock.GetUtcNow().ToUnixTimeSeconds();

        return answer;
    }

    /// <summary>
    /// Makes no request; with nothing stored, the list is empty.
    /// </summary>
    public static TournamentsResponse GetStoredTournaments() => SocialDataStore.Load<TournamentsResponse>(TournamentsKey) ?? new();

    public static async Task<MyTournamentsResponse> GetMyTournaments() =>
        (await Get<MyTournamentsResponse>(Endpoints.TournamentsMine, new GeneralTournamentRequest(), "MyTournamentsResponseKey")).Answer;

    public static async Task<MyTournamentResultsResponse> GetMyTournamentResults() =>
        (await Get<MyTournamentResultsResponse>(Endpoints.TournamentsResult, new GeneralTournamentRequest(), "MyTournamentResultsResponseKey")).Answer;

    /// <summary>
    /// Goes past Ask and Get: nothing is stored, and a failed request reaches the caller.
    /// </summary>
    public static async Task<TournamentInitResponse?> GetTournamentInitialConfig() =>
        (await GenericResponseOps.Send<TournamentInitResponse>(Endpoints.TournamentInit, new GeneralTournamentRequest())).data;

    /// Fresh from the server, or as it was last seen.
    public static Task<(TournamentBoardResponse Answer, bool IsFresh)> GetBoard(TournamentData run) =>
        Get<TournamentBoardResponse>(Endpoints.TournamentGetBoardEp, new TournamentRequest(run), TournamentDataStore.BoardKey(run));

    public static Task<TournamentBoardResponse?> JoinTournament(TournamentData run, int segmentId) =>
        Ask<TournamentBoardResponse>(Endpoints.TournamentJoinEp, new TournamentJoinRequest(run, segmentId));

    public static Task<object?> ClaimTournament(TournamentData run) =>
        Ask<object>(Endpoints.TournamentClaimEp, new TournamentRequest(run));

    public static Task<object?> AddMatch(TournamentData run, List<ScoreUpdate>? updates) =>
        Ask<object>(Endpoints.TournamentAddMatchEp, new TournamentAddMatchRequest(run, updates));

    public static async Task<List<TournamentMatchItem>> ListMatches(TournamentData run) =>
        await Ask<List<TournamentMatchItem>>(Endpoints.TournamentListMatchesEp, new TournamentRequest(run)) ?? [];

    /// A score that doesn't arrive counts all the same and waits for a connection. Only a run that is over refuses it.
    public static async Task<(int Added, bool HasArrived)> AddScore(TournamentData run, int score)
    {
        // Written down first: the game may end before the answer comes.
        var waiting = TournamentDataStore.SaveOfflineScore(run, score);
        string name = TournamentDataStore.BoardKey(run);
        // From here SyncOfflineScores leaves the run alone; otherwise it would find this score in
        // the queue and send it a second time. Two scores on their way make two entries, and each
        // takes out one.
        _uploading.Value.Add(name);
        try
        {
            int timeout = RemoteConfig.GetInt("tournament_add_score_timeout", 5);
            // An answer without data counts as not arrived, and the score stays in the queue.
            if ((await GenericResponseOps.Send<TournamentAddScoreResponse>(Endpoints.TournamentAddScoreEp, new TournamentAddScoreRequest(run, score), timeout)).data is { } answer)
            {
                // Only this score goes. Older ones still wait for the next batch.
                TournamentDataStore.DeleteOfflineScore(run, waiting);
                return (answer.addedScore, true);
            }
        }
        catch (SocialRequestException e) when (IsOver(e))
        {
            // The run takes no more scores, so the whole queue goes, and the caller gets an
            // exception instead of a count.
            TournamentDataStore.DeleteOfflineScores(run);
            throw new SocialRequestException(HasEnded);
        }
        catch (SocialRequestException)
        {
            // It waits.
        }
        finally
        {
            _uploading.Value.Remove(name);
        }

        // The score is reported as added in full though the server has not confirmed it; the false
        // tells Tournament.AddScore to correct the stored board.
        return (score, false);
    }

    /// One upload at a time, so that no score counts twice. Those won meanwhile wait for the next.
    public static async Task SyncOfflineScores(TournamentData run)
    {
        var scores = TournamentDataStore.GetOfflineScores(run);
        string name = TournamentDataStore.BoardKey(run);
        // No await lies between this check and the entry below, so a second call made while the
        // first one waits finds the name and turns back.
        if (scores.Count == 0 || _uploading.Value.Contains(name))
            return;

        _uploading.Value.Add(name);
        try
        {
            // The answer itself is not looked at: if no exception comes, the batch counts as
            // arrived.
            await GenericResponseOps.Send<TournamentAddScoreResponse>(
                Endpoints.TournamentAddScoresEp,
                new TournamentAddScoresRequest(run, scores.ConvertAll(static score => new PlayerScore(score.Score, score.Timestamp, Online: false))),
                RemoteConfig.GetInt("tournament_add_scores_timeout", 5));
            // New scores join at the end, so the first ones are those that were sent. With 3 sent
            // and 1 won meanwhile, that 1 stays.
            TournamentDataStore.DeleteOfflineScores(run, scores.Count);
        }
        catch (SocialRequestException e) when (IsOver(e))
        {
            TournamentDataStore.DeleteOfflineScores(run);
        }
        catch (SocialRequestException e)
        {
            // Only a failure without an HTTP status is logged. Either way the queue stays for a
            // later poll.
            if (e.HttpStatus == 0)
                RarodoLog.LogError(Tag, $"Failed to sync scores for Tournament {run.tournamentID}: {e.Message}");
        }
        finally
        {
            _uploading.Value.Remove(name);
        }
    }

    /// The server says so in its words; a status of that number would do too.
    private static bool IsOver(SocialRequestException refused) => refused.ErrorCode is >= 4002 and <= 4005 || refused.HttpStatus is >= 4002 and <= 4005;

    /// <summary>
    /// Shared by the plain requests, so one setting governs how long they wait; uploading scores
    /// has its own, shorter by default.
    /// </summary>
    private static Task<T?> Ask<T>(string url, BaseData data) =>
        GenericResponseOps.Ask<T>(url, data, RemoteConfig.GetInt("tournament_base_timeout", 30), readsCreated: true);

    private static async Task<(T Answer, bool IsFresh)> Get<T>(string url, BaseData data, string key)
        where T : class, new()
    {
        try
        {
            // An answer of null does not replace what is stored, but leads to the fallback below.
            if (await Ask<T>(url, data) is { } answer)
            {
                SocialDataStore.Save(key, answer);
                return (answer, true);
            }
        }
        catch (SocialRequestException)
        {
            // What it said last time will do.
        }

        // Gives an empty object when nothing was ever stored, so callers need no null check, only
        // the flag if age matters to them.
        return (SocialDataStore.Load<T>(key) ?? new T(), false);
    }
}
