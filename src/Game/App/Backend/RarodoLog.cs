/*
 * Passes tagged messages to the engine's log and to a crash reporter. The two are independent:
 * Level decides whether the engine's log gets them, while the reporter gets them at either level
 * as long as it says it is available. The level, the reporter, the custom keys and the flags are
 * held in one State per game.
 */
using Scurry.Engine;

namespace Scurry.Game.App;

public enum RarodoLogLevel
{
    Debug = 1,
    Prod = 2,
}

/// Where crashes are reported, if anywhere.
public interface ICrashReporter
{
    bool IsAvailable { get; }

    void Log(string message);

    void LogException(Exception exception);

    void SetCustomKey(string key, string value);

    void SetUser(string id);

    /// The player may not want any reports.
    void SetEnabled(bool isEnabled);
}

/// What the services say, by tag. Whatever is said also leaves a trail for crash reports.
public static class RarodoLog
{
    private static readonly PerGame<State> _state = new(static () => new State());

    public static RarodoLogLevel Level
    {
        get => _state.Value.Level;
        set => _state.Value.Level = value;
    }

    public static bool IsLoggingEnabled => Level == RarodoLogLevel.Debug;

    /// What takes long to write needs a reader.
    public static bool IsRead => (IsLoggingEnabled && Engine.Log.IsRead) || Ready != null;

    public static ICrashReporter? Reporter
    {
        get => _state.Value.Reporter;
        set => _state.Value.Reporter = value;
    }

    private static ICrashReporter? Ready
    {
        get
        {
            // Availability is asked at every use, as it can change. Finding the reporter ready
            // also sets HasBeenReady, which silences OnCrashReporterUnavailable from then on.
            if (Reporter is not { IsAvailable: true })
                return null;

            _state.Value.HasBeenReady = true;
            return Reporter;
        }
    }

    public static void Log(string filter, string message)
    {
        if (IsLoggingEnabled)
            Engine.Log.Info($"<{filter}> {message}");

        Ready?.Log($"INFO|{filter}|{message}");
    }

    public static void LogError(string filter, string message, bool isCritical = false)
    {
        if (IsLoggingEnabled)
            Engine.Log.Error($"<{filter}> {message}");

        var reporter = Ready;
        // The line goes into the trail first, so it precedes the exception that a critical error
        // sends below.
        reporter?.Log($"ERROR|{filter}|{message}");
        if (!isCritical || reporter == null)
            return;

        // A failing reporter must not bring down code that only wanted to log. The failure goes to
        // the engine's log at either level.
        try
        {
            reporter.LogException(new InvalidOperationException($"[{filter}] {message}"));
        }
        catch (Exception e)
        {
            Engine.Log.Error($"Failed to log the exception to the crash reporter: {e.Message}");
        }
    }

    /// Goes with every later crash report.
    public static void LogCustomKey(string key, string value)
    {
        // An empty key is dropped, and a value equal to the one noted last for its key is not sent
        // again.
        if (string.IsNullOrEmpty(key) || (_state.Value.Keys.TryGetValue(key, out string? old) && old == value))
            return;

        _state.Value.Keys[key] = value;
        Ready?.SetCustomKey(key, value);
    }

    public static void OnCrashReporterUnavailable(string reason)
    {
        // Warns once per game at most, and not at all after a reporter has been ready.
        if (_state.Value.HasBeenReady || _state.Value.HasToldUnavailable)
            return;

        _state.Value.HasToldUnavailable = true;
        Engine.Log.Warning($"[{nameof(RarodoLog)}] The crash reporter is unavailable: {reason}");
    }

    private sealed class State
    {
        public readonly Dictionary<string, string> Keys = [];
        public RarodoLogLevel Level = RarodoLogLevel.Debug;
        public ICrashReporter? Reporter;
        public bool HasBeenReady;
        public bool HasToldUnavailable;
    }
}
