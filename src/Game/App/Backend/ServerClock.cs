using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// The device clock, set right by what the server says.
internal sealed class ServerClock(TimeSpan ignoredDrift)
{
    /// Outside these years a clock is simply wrong, and dates some way ahead of it could not be written.
    private static readonly DateTime _earliest = new(1971, 1, 1, 0, 0, 0, DateTimeKind.Utc), _latest = new(9000, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// What a server can say. Anything else is a server at fault.
    private static readonly DateTime _firstDay = new(2025, 1, 1, 0, 0, 0, DateTimeKind.Utc), _lastDay = new(2100, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// Nobody waits longer; an answer that comes later still counts.
    private const float Patience = 1;
    private const float LongestRequest = 15;

    public TimeSpan Drift { get; private set; }

    public bool IsInitialized { get; private set; }

    public DateTime NowUtc => RemoteConfig.GetBool("local_time_active", false) ? DeviceUtc : Add(DeviceUtc, Drift);

    public static DateTime DeviceUtc => Add(Platform.Current.Clock.GetUtcNow().UtcDateTime, TimeSpan.Zero);

    public static DateTime Add(DateTime time, TimeSpan drift) =>
        new(Math.Clamp(time.Ticks + drift.Ticks, _earliest.Ticks, _latest.Ticks), DateTimeKind.Utc);

    /// True when the server answered, in time unless somebody wants to know for certain.
    public async Task<bool> Refresh(bool isPatient = false)
    {
        var measuring = Measure();
        if (!measuring.IsCompleted && !isPatient)
            await Task.WhenAny(measuring, Wait.RealSeconds(Patience));

        return (isPatient || measuring.IsCompleted) && await measuring;
    }

    private async Task<bool> Measure()
    {
        var request = new HttpRequestMessage(HttpMethod.Get, BackendSettings.Current.Url("backend", "/v3/time"));
        var reply = await BackendClient.Send(request, LongestRequest);
        try
        {
            if (reply.Result != RequestResult.Success)
                throw new HttpRequestException(reply.Error);

            long time = JsonConvert.DeserializeObject<TavrinTimeResponse>(reply.Text)?.time ?? throw new JsonException("No time in the answer");
            var now = DateTimeOffset.FromUnixTimeMilliseconds(time).UtcDateTime;
            if (now < _firstDay || now >= _lastDay)
                throw new ArgumentException($"It cannot be {now:yyyy-MM-dd}");

            var drift = now - DeviceUtc;
            Drift = drift.Duration() < ignoredDrift ? TimeSpan.Zero : drift;
            IsInitialized = true;
            return true;
        }
        catch (Exception e) when (e is HttpRequestException or JsonException or ArgumentException)
        {
            Log.Error($"[ServerTime] Refresh failed: {e.Message}");
            return false;
        }
    }

    private sealed record TavrinTimeResponse(long? time);
}
