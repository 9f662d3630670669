/*
 * Polls the server for tournaments and keeps one Tournament object for each listed id, giving it
 * the newest run. When a listing differs from what is known, the joined runs, boards and results
 * are fetched too and OnTournamentsUpdated is raised. Joining or claiming sets off a smaller fetch
 * of its own. Each poll also sends or drops the scores that wait for a connection. Init has to
 * finish first: until then the getters log an error and return null.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// All tournaments, kept up to date: who holds one sees it change.
public sealed class TournamentManager
{
    private static readonly PerGame<TournamentManager> _service = new(static () => new TournamentManager());

    private readonly float _checkInterval = Seconds("tournament_update_interval", 30);
    private readonly float _endingSoonInterval = Seconds("tournament_ending_soon_update_interval", 5);

    private List<Tournament> _tournaments = [];
    private List<TournamentResult> _results = [];
    /// <summary>
    /// The server's time and the local clock's reading when it was noted. They only make sense as a
    /// pair, so SetServerTime writes both.
    /// </summary>
    private long _serverTime;
    private double _serverTimeAt;
    private bool _isInitialized;

    private TournamentManager()
    {
        Tournament.OnTournamentJoined.Listen(() => HandleTournamentJoined().Forget());
        TournamentResult.OnTournamentClaimed.Listen(() => HandleTournamentClaimed().Forget());
    }

    public static Signal OnTournamentsUpdated { get; } = new();

    private static TournamentManager Service => _service.Value;

    public static void Init(Action? onInitialized) => Service.Begin(onInitialized).Forget();

    /// <summary>
    /// A change puts a new list in place of this one. A list that was kept grows old, while the
    /// tournaments in it that are still listed go on being updated.
    /// </summary>
    public static List<Tournament>? GetTournaments() => Service.IsReady() ? Service._tournaments : null;

    public static Tournament? GetTournamentById(int tournamentId) => GetTournaments()?.Find(tournament => tournament.TournamentId == tournamentId);

    /// Of the latest run.
    public static TournamentResult? GetTournamentResultById(int tournamentId) => Service.IsReady()
        ? Service._results.Where(result => result.TournamentId == tournamentId).MaxBy(static result => result.TournamentData.scheduleID)
        : null;

    /// In Unix seconds.
    public static long GetServerTime() => Service._serverTime + (long)(Time.UnscaledNow - Service._serverTimeAt);

    public static void IsOnline(Action<bool> onResult) =>
        GenericResponseOps.IsServerHealthy("TOURNAMENT", "tournament_health_check_timeout").Tell(onResult, null, null);

    /// <summary>
    /// A setting below 1 gives way to the usual value, so that a zero cannot make the polling loop
    /// spin.
    /// </summary>
    private static float Seconds(string key, float usual) => RemoteConfig.GetFloat(key, usual) is >= 1 and var seconds ? seconds : usual;

    private static void SyncOfflineScores()
    {
        // The stored list is the last one the server sent. Without a connection a run thus keeps
        // its last known state, and its scores go on waiting.
        var known = TournamentRepository.GetStoredTournaments().tournaments;
        foreach (var waiting in TournamentDataStore.GetAllOfflineScoreTournaments())
        {
            // A waiting run has only its ids, so its state comes from the list. Scores for a run
            // that is unlisted or not running are dropped.
            if (known.Find(waiting.IsSameRun)?.tournamentState == TournamentState.Running)
                TournamentRepository.SyncOfflineScores(waiting).Forget();
            else
                TournamentDataStore.DeleteOfflineScores(waiting);
        }
    }

    private bool IsReady()
    {
        if (!_isInitialized)
            RarodoLog.LogError("SocialTournament", "TournamentManager is not initialized.");

        return _isInitialized;
    }

    private async Task Begin(Action? onInitialized)
    {
        await FetchTournamentData(isInitialFetch: true);
        _isInitialized = true;
        onInitialized?.Invoke();
        // The first round fetches again at once, this time with the signal for changes. The fetch
        // is not awaited, so a slow answer does not hold up the next round.
        while (true)
        {
            FetchTournamentData(isInitialFetch: false).Forget();
            await Wait.RealSeconds(GetUpdateInterval(), RarodoCore.Instance!.Lifetime);
        }
    }

    /// <summary>
    /// With intervals of 30 and 5, a tournament ending in 20 seconds makes it 5; one ending in 45,
    /// or already over, leaves it at 30.
    /// </summary>
    private float GetUpdateInterval() =>
        _tournaments.Exists(tournament => tournament.EndTime - _serverTime is >= 1 and var left && left <= _checkInterval) ? _endingSoonInterval : _checkInterval;

    private async Task FetchTournamentData(bool isInitialFetch)
    {
        var listed = await TournamentRepository.GetTournaments();
        // When nothing differs, only the clock and the waiting scores are seen to; joined runs,
        // boards and results stay as they are.
        if (!HasChanged(listed.tournaments))
        {
            SetServerTime(listed.serverTime);
            SyncOfflineScores();
            return;
        }

        // Started before the uploads and awaited after them, so that neither waits for the other.
        var askingMine = TournamentRepository.GetMyTournaments();
        SyncOfflineScores();
        var mine = await askingMine;
        var results = await TournamentRepository.GetMyTournamentResults();

        // No await follows until the signal, so list, clock, joined runs and results change in one
        // go.
        UpdateTournaments(listed.tournaments);
        SetServerTime(listed.serverTime);
        // Has to come after UpdateTournaments, as it compares with the schedule ids set there.
        SetJoined(mine);
        // The answers are stored, so the boards can be shown later without a connection.
        foreach (var tournament in _tournaments.Where(static tournament => tournament.HasJoined))
            tournament.GetBoard(null);

        UpdateResults(results);
        // The first fetch is announced by onInitialized instead.
        if (!isInitialFetch)
            OnTournamentsUpdated.Raise();
    }

    /// <summary>
    /// Noted as 1000 at local second 50, the time reads 1012 at local second 62.7.
    /// </summary>
    private void SetServerTime(long time) => (_serverTime, _serverTimeAt) = (time, Time.UnscaledNow);

    /// <summary>
    /// Looks both ways: for a known tournament that is no longer listed, and for a listed one that
    /// is new or has another run, date or state.
    /// </summary>
    private bool HasChanged(List<TournamentData> listed) =>
        _tournaments.Exists(known => !listed.Exists(run => run.tournamentID == known.TournamentId))
        || listed.Exists(run => _tournaments.Find(known => known.TournamentId == run.tournamentID)?.TournamentData.IsEqual(run) != true);

    private void UpdateTournaments(List<TournamentData> listed)
    {
        // Whoever still holds a tournament that is gone sees it as completed. This needs the old
        // list, so it comes before the new one is set.
        foreach (var gone in _tournaments.Where(known => !listed.Exists(run => run.tournamentID == known.TournamentId)))
            gone.TournamentData.tournamentState = TournamentState.Completed;

        _tournaments = listed.ConvertAll(run =>
        {
            var tournament = _tournaments.Find(known => known.TournamentId == run.tournamentID) ?? new Tournament(run);
            // Compares the old run with the new, so it must come before the swap. Going from
            // schedule 3 to 4 clears the flag; a mere change of state keeps it.
            tournament.HasJoined &= tournament.TournamentData.IsSameRun(run);
            tournament.TournamentData = run;
            return tournament;
        });
    }

    /// An empty list changes nothing.
    private void SetJoined(MyTournamentsResponse mine)
    {
        // An empty list is also what comes back when the server is out of reach and nothing was
        // stored, so it does not prove that the player has left.
        if (mine.myTournamentIds.Count == 0)
            return;

        foreach (var tournament in _tournaments)
            tournament.HasJoined = mine.myTournamentIds.Exists(run => (run.tournamentId, run.scheduleId) == (tournament.TournamentId, tournament.TournamentData.scheduleID));
    }

    /// <summary>
    /// Matched by run, not by tournament, since several runs of one tournament can each have a
    /// result. Those no longer listed fall out.
    /// </summary>
    private void UpdateResults(MyTournamentResultsResponse listed) => _results = listed.myTournamentResults.ConvertAll(run =>
    {
        var result = _results.Find(known => known.TournamentData.IsSameRun(run)) ?? new TournamentResult(run);
        result.TournamentData = run;
        return result;
    });

    private async Task HandleTournamentJoined()
    {
        SetJoined(await TournamentRepository.GetMyTournaments());
        _tournaments.Find(static tournament => tournament.HasJoined)?.GetBoard(null);
        OnTournamentsUpdated.Raise();
    }

    /// <summary>
    /// The server's new list decides which results remain; nothing is removed here by hand.
    /// </summary>
    private async Task HandleTournamentClaimed()
    {
        UpdateResults(await TournamentRepository.GetMyTournamentResults());
        OnTournamentsUpdated.Raise();
    }
}
