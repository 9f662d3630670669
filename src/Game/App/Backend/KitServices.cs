using System.Globalization;
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

#pragma warning disable IDE1006

/// How the session runs on this machine.
public sealed class MonitoringUtils
{
    private static readonly PerGame<MonitoringUtils> _instance = new(static () => new MonitoringUtils());

    public List<float> FrameRates { get; } = [];

    public List<int> LevelsPlayed { get; } = [];

    /// The level played last, also after a restart.
    public RarodoLevel CurrentLevel { get; private set; } = RarodoLevel.Read();

    public long MemoryInUse => Environment.WorkingSet;

    public float MemoryPercent => 100f * MemoryInUse / GC.GetGCMemoryInfo().TotalAvailableMemoryBytes;

    /// 1 on machines without a battery.
    public float BatteryAtStart { get; set; } = 1;

    public float BatteryAtEnd { get; set; } = 1;

    public static MonitoringUtils GetInstance() => _instance.Value;

    /// It begins now.
    public void SetCurrentLevel(int level, string id)
    {
        LevelsPlayed.Add(level);
        CurrentLevel = new RarodoLevel { level = level, original_level = id, level_time = Utils.Timestamp() };
        CurrentLevel.Save();
    }
}

/// A level and when it was begun, in milliseconds since 1970.
public sealed class RarodoLevel
{
    private const string Key = "rarodo_level";

    public int level;
    public string original_level = "";
    public long level_time;

    internal static RarodoLevel Read()
    {
        try
        {
            return JsonConvert.DeserializeObject<RarodoLevel>(Platform.Current.Settings.GetText(Key)) ?? new RarodoLevel();
        }
        catch (JsonException)
        {
            return new RarodoLevel();
        }
    }

    internal void Save() => Platform.Current.Settings.Set(Key, JsonConvert.SerializeObject(this));
}

public sealed class VersionCheckUtils
{
    private static readonly VersionCheckUtils _instance = new();

    public string KitVersion { get; } = "1.0.0";

    public string EngineVersion { get; } = typeof(GameLoop).Assembly.GetName().Version?.ToString(3) ?? "";

    public static VersionCheckUtils GetInstance() => _instance;

    /// -1 when a is older, 1 when it is newer. An empty text is as new as any other; a piece that is no number counts as 0.
    public static int CompareVersions(string? a, string? b)
    {
        if (string.IsNullOrEmpty(a) || string.IsNullOrEmpty(b))
            return 0;

        int[] first = Split(a), second = Split(b);
        for (int i = 0; i < Math.Max(first.Length, second.Length); i++)
        {
            int order = first.ElementAtOrDefault(i).CompareTo(second.ElementAtOrDefault(i));
            if (order != 0)
                return order;
        }

        return 0;
    }

    private static int[] Split(string version) =>
        [.. version.Replace("_internal", "", StringComparison.Ordinal).Split('.').Select(static piece => int.TryParse(piece, NumberStyles.Any, CultureInfo.InvariantCulture, out int number) ? number : 0)];
}

/// Whether the player lets adverts know this device.
public sealed class IdfaConsentResult
{
    private static readonly PerGame<IdfaConsentResult> _instance = new(static () => new IdfaConsentResult());

    public enum Status
    {
        Waiting,
        Resolved,
    }

    public Status CurrentStatus { get; set; }

    public string IdfaResultValue { get; set; } = "";

    public static IdfaConsentResult GetInstance() => _instance.Value;
}

/// Counts what a piece of code allocates on this thread, in bytes.
public sealed class AllocCounter
{
    private long? _start = GC.GetAllocatedBytesForCurrentThread();

    public static long Instrument(Action action)
    {
        var counter = new AllocCounter();
        long allocated = 0;
        try
        {
            action();
        }
        finally
        {
            allocated = counter.Stop();
        }

        return allocated;
    }

    public long Stop()
    {
        long allocated = GC.GetAllocatedBytesForCurrentThread() - (_start ?? throw new InvalidOperationException("AllocCounter was not started."));
        _start = null;
        return allocated;
    }
}
