using System.Globalization;
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.Gameplay.Journey;

/// The folder of recordings. A fault there is logged and keeps nobody from playing.
public static class JourneyStorage
{
    public const string FolderName = "JourneyRecordings";
    public const string Extension = ".journey";
    public const string LegacyJsonExtension = ".json";
    public const int DefaultKeepCount = 5;

    /// Hours of hasty taps fit in, with the level's file.
    private const int LargestFile = 8 << 20;

    private const int SecondThoughtsMs = 1000;
    private const int BurstMs = 200;

    /// Older recordings are texts. Only events are ever made from the kinds that they name.
    private static readonly JsonSerializerSettings _legacySettings = new()
    {
        TypeNameHandling = TypeNameHandling.Auto,
        SerializationBinder = new RecordBinder("_Scripts_._System.JourneyRecorder.Events", Kinds.ClassesOf(typeof(JourneyEvent))),
        Converters = { new LevelJson.Vector2IntConverter() },
        NullValueHandling = NullValueHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
    };

    public static string FolderPath => Directory.CreateDirectory(Path.Combine(Platform.Current.Data.Path, FolderName)).FullName;

    /// Such as 20260131_090500_lvl7_win_0a1b2c3d.journey.
    public static string BuildFileName(JourneySession session)
    {
        string time = Platform.Current.Clock.GetUtcNow().ToString("yyyyMMdd_HHmmss", CultureInfo.InvariantCulture);
        string result = session.Result.ToString().ToLowerInvariant();
        string id = string.IsNullOrEmpty(session.SessionId) ? "nosession" : session.SessionId[..Math.Min(8, session.SessionId.Length)];
        return $"{time}_lvl{session.Snapshot?.LevelId ?? -1}_{result}_{id}{Extension}";
    }

    /// Where it is now; null when it could not be written.
    public static string? Save(JourneySession session) => Try("Save failed", () =>
    {
        string path = Path.Combine(FolderPath, BuildFileName(session));
        byte[] bytes = JourneyBinaryCodec.Encode(session);
        File.WriteAllBytes(path, bytes);
        Log.Info($"[JourneyStorage] Saved ({bytes.Length} bytes) → {path}");
        return path;
    });

    /// Null when there is no such file, or it is no whole recording.
    public static JourneySession? Load(string fullPath) => !File.Exists(fullPath) ? null : Try($"Load failed for {fullPath}", () =>
    {
        if (new FileInfo(fullPath).Length > LargestFile)
            throw new InvalidDataException("No recording is as large as that.");

        return fullPath.EndsWith(LegacyJsonExtension, StringComparison.OrdinalIgnoreCase)
            ? ReadLegacy(File.ReadAllText(fullPath))
            : JourneyBinaryCodec.Decode(File.ReadAllBytes(fullPath));
    });

    /// Full paths, the newest first.
    public static IReadOnlyList<string> List() => Try("List failed", static () =>
    {
        var folder = new DirectoryInfo(FolderPath);
        return folder.GetFiles("*" + Extension)
            .Concat(folder.GetFiles("*" + LegacyJsonExtension))
            .OrderByDescending(static file => file.LastWriteTimeUtc)
            .Select(static file => file.FullName)
            .ToArray();
    }) ?? [];

    public static string? LatestPath() => List().FirstOrDefault();

    /// Deletes all but the newest, and says how many.
    public static int EnforceRetention(int keepCount)
    {
        int kept = keepCount < 0 ? DefaultKeepCount : keepCount;
        int deleted = List().Skip(kept).Count(Delete);
        if (deleted > 0)
            Log.Info($"[JourneyStorage] Purged {deleted} old recording(s), kept {kept}.");

        return deleted;
    }

    public static int PurgeAll() => List().Count(Delete);

    /// Leaves out what the player tapped when the level was long over, and all but the first of a burst of empty taps.
    public static void Trim(JourneySession session)
    {
        var events = session.Events;
        int end = events.FindIndex(static journeyEvent => journeyEvent is LevelEndEvent);
        for (int i = events.Count - 1; i > 0; i--)
        {
            bool isLate = end >= 0 && i > end && events[i].ElapsedMs - events[end].ElapsedMs > SecondThoughtsMs;
            if (isLate || events[i] is TapEmptyEvent && events[i - 1] is TapEmptyEvent && events[i].ElapsedMs - events[i - 1].ElapsedMs <= BurstMs)
                events.RemoveAt(i);
        }
    }

    private static JourneySession? ReadLegacy(string text)
    {
        var session = JsonConvert.DeserializeObject<JourneySession>(text, _legacySettings);
        session?.Events.RemoveAll(static journeyEvent => journeyEvent == null);
        return session;
    }

    private static bool Delete(string path)
    {
        try
        {
            File.Delete(path);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[JourneyStorage] Failed to delete {path}: {e.Message}");
            return false;
        }
    }

    private static T? Try<T>(string fault, Func<T?> action) where T : class
    {
        try
        {
            return action();
        }
        catch (Exception e)
        {
            Log.Error($"[JourneyStorage] {fault}: {e.Message}");
            return null;
        }
    }
}
