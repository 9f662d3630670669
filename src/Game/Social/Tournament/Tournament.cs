/*
 * Lets the player join a tournament, score in it and claim the result. Each action first checks
 * the state last fetched, then hands over to TournamentRepository and reports through callbacks.
 * Joining and claiming also raise signals, on which TournamentManager asks the server again. The
 * manager swaps TournamentData for newer runs while others hold the same Tournament, so the run
 * can change between two calls.
 */
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.RarodoSocial;

/// A tournament to take part in. It stays the same one while its runs come and go.
public sealed class Tournament(TournamentData tournamentData)
{
    public static readonly Signal OnTournamentJoined = new();

    public TournamentData TournamentData = tournamentData;

    /// The player takes part in this run.
    public bool HasJoined;

    [JsonIgnore]
    public int TournamentId => TournamentData.tournamentID;

    [JsonIgnore]
    public long StartTime => TournamentData.startDateUnix;

    [JsonIgnore]
    public long EndTime => TournamentData.endDateUnix;

    /// <summary>
    /// HasJoined belongs to the current run: the manager clears it when another schedule id takes
    /// over.
    /// </summary>
    private bool CanPlay => HasJoined && IsRunning();

    public bool IsRunning() => TournamentData.tournamentState == TournamentState.Running;

    public void Join(Action<List<BoardPlayer>>? onResponse, Action<string>? onError, int segmentId = 0)
    {
        // This is the state of the last listing, not a look at the clock, so the server may still
        // refuse.
        if (!IsRunning())
        {
            onError?.Invoke("Tournament is not in a running state.");
            return;
        }

        TournamentRepository.JoinTournament(TournamentData, segmentId).TellWithCode(
            board =>
            {
                // Set before anyone is told, so that a score added from onResponse already passes
                // CanPlay.
                HasJoined = true;
                OnTournamentJoined.Raise();
                onResponse?.Invoke(board?.boardPlayers ?? []);
            },
            onError);
    }

    /// Without a connection it counts later.
    public void AddScore(int score, Action? onResponse, Action<string>? onError)
    {
        if (CanPlay)
        {
            // A score that only waits for a connection ends in onResponse too, since the
            // repository returns normally for it.
            AddScore(score).TellWithCode(_ => onResponse?.Invoke(), onError);
            return;
        }

        // Drops whatever waits for this run, earlier scores included. The new score was not
        // written down yet.
        TournamentDataStore.DeleteOfflineScores(TournamentData);
        onError?.Invoke("Cannot add score to this tournament.");
    }

    public void AddMatch(List<ScoreUpdate>? scoreUpdates, Action? onResponse, Action<string>? onError)
    {
        if (CanPlay)
            TournamentRepository.AddMatch(TournamentData, scoreUpdates).TellWithCode(_ => onResponse?.Invoke(), onError);
        else
            onError?.Invoke("Cannot add match to this tournament.");
    }

    public void ListMatches(Action<List<TournamentMatchItem>>? onResponse, Action<string>? onError) =>
        TournamentRepository.ListMatches(TournamentData).TellWithCode(onResponse, onError);

    /// <summary>
    /// Needs no error callback, as a failed request falls back to the stored board or an empty one.
    /// Calling it with null is still of use: it refreshes the stored board.
    /// </summary>
    public void GetBoard(Action<List<BoardPlayer>>? onResponse) =>
        TournamentRepository.GetBoard(TournamentData).TellWithCode(board => onResponse?.Invoke(board.Answer.boardPlayers), null);

    /// Until it begins or ends.
    public long GetRemainingSeconds() => Math.Max(0, TournamentData.tournamentState switch
    {
        TournamentState.Pending => StartTime - TournamentManager.GetServerTime(),
        TournamentState.Running => EndTime - TournamentManager.GetServerTime(),
        _ => 0,
    });

    private async Task<int> AddScore(int score)
    {
        // Held on to because the manager may swap TournamentData during the awaits; score and
        // board must belong to the same run.
        var run = TournamentData;
        var (added, hasArrived) = await TournamentRepository.AddScore(run, score);
        // Asked for only after the score was sent. The other way round, a fresh board could lack a
        // score that has arrived.
        var (board, isFresh) = await TournamentRepository.GetBoard(run);

        // A board that came after the score knows it already.
        if (hasArrived && isFresh)
            return added;

        // Here the score is still waiting or the board is an old one, so the score is added by
        // hand: a stored 120 and a new 30 show as 150.
        string own = Social.Instance.GetPlayer().socialId;
        var rows = board.boardPlayers.FindAll(row => row.socialId == own);
        rows.ForEach(row => row.score += added);
        if (rows.Count > 0)
            SocialDataStore.Save(TournamentDataStore.BoardKey(run), board);

        return added;
    }
}

/// A finished run in which the player has a place.
public sealed class TournamentResult(TournamentData tournamentData)
{
    /// With the ids of tournament and run.
    public static readonly Signal<int, int> OnTournamentClaimed = new();

    public TournamentData TournamentData = tournamentData;

    public int TournamentId => TournamentData.tournamentID;

    public void GetBoard(Action<List<BoardPlayer>>? onResponse) => new Tournament(TournamentData).GetBoard(onResponse);

    public void Claim(Action? onResponse, Action<string>? onError)
    {
        // Only a run known as completed can be claimed; for others no request goes out.
        if (TournamentData.tournamentState != TournamentState.Completed)
        {
            onError?.Invoke("Tournament is not completed.");
            return;
        }

        TournamentRepository.ClaimTournament(TournamentData).TellWithCode(
            _ =>
            {
                onResponse?.Invoke();
                // Both ids are needed, since one tournament can have results from several runs.
                OnTournamentClaimed.Raise(TournamentId, TournamentData.scheduleID);
            },
            onError);
    }
}
