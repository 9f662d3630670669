/*
 * Keeps one queue of unsent scores for each run, and an index of the queues' keys by which they
 * are found again. Every change loads a whole list and saves it again. A key enters the index
 * before its queue is written and leaves it after the queue is deleted. A stop in between thus
 * leaves at worst a key without a queue, which reads as empty.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// A score that waits for a connection.
public sealed record OfflineScore(int Score, long Timestamp);

/// What is known of tournaments without a connection, and the scores that wait for one.
public static class TournamentDataStore
{
    /// <summary>
    /// Parse cuts this off again, so queues already stored under another prefix would no longer be
    /// understood.
    /// </summary>
    private const string QueuePrefix = "OfflineScores_Tournament_";
    private const string IndexKey = "OfflineScores_KeyIndex";

    /// <summary>
    /// Tournament 7 with schedule 3 gives "TournamentBoardResponseKey-7-3". TournamentRepository
    /// also uses it as the run's name while scores are uploading.
    /// </summary>
    public static string BoardKey(TournamentData run) => Name("TournamentBoardResponseKey-", run, '-');

    /// Oldest first.
    public static List<OfflineScore> GetOfflineScores(TournamentData run) => LoadList<OfflineScore>(QueueKey(run));

    public static OfflineScore SaveOfflineScore(TournamentData run, int score)
    {
        var waiting = new OfflineScore(score, Platform.Current.Clock.GetUtcNow().ToUnixTimeSeconds());
        SaveOfflineScores(run, [.. GetOfflineScores(run), waiting]);
        return waiting;
    }

    /// One that has arrived.
    public static void DeleteOfflineScore(TournamentData run, OfflineScore score)
    {
        var scores = GetOfflineScores(run);
        // Records compare by value: of two equal scores from the same second, one goes and one
        // stays.
        scores.Remove(score);
        SaveOfflineScores(run, scores);
    }

    /// <summary>
    /// Takes from the front, the oldest: with 5 waiting and a count of 3, the last 2 stay. Without
    /// a count the queue is emptied.
    /// </summary>
    public static void DeleteOfflineScores(TournamentData run, int count = int.MaxValue) =>
        SaveOfflineScores(run, [.. GetOfflineScores(run).Skip(count)]);

    /// The runs that scores wait for. Of what was written, only their ids are there.
    public static List<TournamentData> GetAllOfflineScoreTournaments()
    {
        var runs = new List<TournamentData>();
        // GetKeys gives a new list, so Forget can rewrite the index during the loop.
        foreach (string key in GetKeys())
        {
            if (Parse(key) is { } run)
                runs.Add(run);
            else
                Forget(key);
        }

        return runs;
    }

    public static void CleanupAllOfflineScores()
    {
        GetKeys().ForEach(Forget);
        RarodoLog.Log("TOURNAMENT", "Cleaned up all offline tournament scores");
    }

    private static void SaveOfflineScores(TournamentData run, List<OfflineScore> scores)
    {
        string key = QueueKey(run);
        // An empty queue is not stored. Forget also takes back the index entry that QueueKey has
        // just made sure of.
        if (scores.Count == 0)
        {
            Forget(key);
            return;
        }

        SocialDataStore.Save(key, scores);
    }

    private static List<string> GetKeys() => LoadList<string>(IndexKey);

    /// <summary>
    /// Nothing stored gives an empty list, and null entries are dropped. The result is a copy that
    /// callers may change.
    /// </summary>
    private static List<T> LoadList<T>(string key) => [.. (SocialDataStore.Load<List<T?>>(key) ?? []).OfType<T>()];

    private static void Forget(string key)
    {
        SocialDataStore.Delete(key);
        var keys = GetKeys();
        if (keys.Remove(key))
            SocialDataStore.Save(IndexKey, keys);
    }

    /// Known before it is there: a queue that nobody finds would be lost.
    private static string QueueKey(TournamentData run)
    {
        string key = Name(QueuePrefix, run, '_');
        var keys = GetKeys();
        // Reading a queue comes through here too, so a run can be in the index with no score
        // waiting.
        if (!keys.Contains(key))
            SocialDataStore.Save(IndexKey, keys.Append(key));

        return key;
    }

    private static string Name(string prefix, TournamentData run, char separator) =>
        string.Create(CultureInfo.InvariantCulture, $"{prefix}{run.tournamentID}{separator}{run.scheduleID}");

    private static TournamentData? Parse(string key)
    {
        // "OfflineScores_Tournament_7_3" leaves "7" and "3". Any other number of parts gives null,
        // and the caller forgets the key.
        if (key.Replace(QueuePrefix, "", StringComparison.Ordinal).Split('_') is not [var tournament, var schedule])
            return null;

        try
        {
            // The state stays at its default, Pending, so it must be looked up elsewhere before
            // anyone relies on it.
            return new() { tournamentID = int.Parse(tournament, CultureInfo.InvariantCulture), scheduleID = int.Parse(schedule, CultureInfo.InvariantCulture) };
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            RarodoLog.LogError("TOURNAMENT", $"Failed to parse tournament key: {key} + {e.Message}");
            return null;
        }
    }
}
