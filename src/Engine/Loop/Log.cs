namespace Scurry.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

public readonly record struct LogLine(LogLevel Level, string Text, Exception? Exception = null);

/// Where the game says what it does. Warnings and errors go to stderr; tests listen to everything.
public static class Log
{
    private static string? _lastText;

    [ThreadStatic]
    private static Action<LogLine>? _written;

    public static event Action<LogLine>? Written
    {
        add => _written += value;
        remove => _written -= value;
    }

    /// Otherwise only warnings and errors are seen by anybody.
    public static bool IsRead => _written != null;

    public static void Info(string text) => Write(new LogLine(LogLevel.Info, text));

    public static void Warning(string text) => Write(new LogLine(LogLevel.Warning, text));

    public static void Error(string text) => Write(new LogLine(LogLevel.Error, text));

    public static void Error(Exception exception, string? during = null) =>
        Write(new LogLine(LogLevel.Error, during == null ? exception.Message : $"{during}: {exception.Message}", exception));

    private static void Write(LogLine line)
    {
        // What fails in every frame is said once.
        if (line.Level != LogLevel.Info && line.Text != _lastText)
            Console.Error.WriteLine(line.Exception == null ? line.Text : $"{line.Text}{Environment.NewLine}{line.Exception}");

        _lastText = line.Text;
        _written?.Invoke(line);
    }
}
