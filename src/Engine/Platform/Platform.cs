using System.Globalization;
using System.Net.NetworkInformation;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Scurry.Engine;

/// What the game asks of the machine it runs on. Desktop fills it for players, TestKit for tests.
public sealed class Platform
{
    /// The running game's platform.
    public static Platform Current => GameLoop.Current.Platform;

    /// The player's files: one folder per user, or wherever --data says.
    public required DataFolder Data { get; init; }

    /// Levels, built-in values, pictures and sounds that come with the game.
    public required Assets Assets { get; init; }

    /// Small values such as switches, by key.
    public required KeyValueStore Settings { get; init; }

    /// UTC device clock, monotonic clock and time zone.
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// Where requests to servers go out. Tests answer here.
    public HttpMessageHandler Network { get; set; } = new SocketsHttpHandler();

    /// Opens all websockets. Tests and a backend of the game's own give one end of a LocalSocket.
    public SocketOpener Sockets { get; set; } = Web.OpenSocket;

    public IAudioOutput Audio { get; set; } = new SilentAudio();

    public PlayerInput Input { get; } = new();

    /// What the window shows, in design pixels: the screen, and the world beside it where the window has another shape.
    public Rect Window { get; set; } = new(Vector2.Zero, PlayerInput.DesignSize);

    /// Letters that the game's own fonts lack, such as those of a Chinese name. None without a window, where every
    /// machine shows the same.
    public Func<Rune, IFont?> FindFont { get; set; } = static _ => null;

    /// For so many milliseconds. None where the player holds nothing that can.
    public Action<int>? Vibrate { get; set; }

    public IClipboard Clipboard { get; set; } = new InnerClipboard();

    /// Opens a page in the player's browser. Only https links reach it.
    public Func<Uri, bool> OpenBrowser { get; set; } = static _ => true;

    /// Lets the store that sold the game ask the player for a review. None where no store did.
    public Action? AskForReview { get; set; }

    public Func<bool> IsOnline { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// Started by somebody who works on the game: the developer's panel can be opened.
    public bool IsDeveloper { get; set; }

    public string Version { get; init; } = typeof(Platform).Assembly.GetName().Version?.ToString(3) ?? "1.0.0";

    public string OperatingSystem { get; init; } = RuntimeInformation.OSDescription;

    public CultureInfo Locale { get; init; } = CultureInfo.CurrentUICulture;

    /// False while another window is in front. The game saves when focus goes and refreshes when it comes back.
    public bool HasFocus
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            FocusChanged?.Invoke(value);
        }
    } = true;

    public event Action<bool>? FocusChanged;

    public void OpenLink(string link)
    {
        if (Uri.TryCreate(link, UriKind.Absolute, out var uri) && uri.Scheme == Uri.UriSchemeHttps)
            OpenBrowser(uri);
        else
            Log.Warning("Only https links can be opened.");
    }
}

public interface IClipboard
{
    string Text { get; set; }
}

/// Serves where the system has no clipboard.
public sealed class InnerClipboard : IClipboard
{
    public string Text { get; set; } = "";
}

/// A clock that only moves when the game is stepped, so that a test can live through a week.
public sealed class SteppedClock(DateTimeOffset start) : TimeProvider
{
    private TimeSpan _passed;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => start + _passed;

    public override long GetTimestamp() => _passed.Ticks;

    public void Advance(TimeSpan time) => _passed += time;
}
