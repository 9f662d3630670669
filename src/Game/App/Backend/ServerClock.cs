using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// The device clock, set right by what the server says.
internal sealed class ServerClock(TimeSpan ignoredDrift)
{
    /// Nobody waits longer; an answer that comes later still counts.
    private const float Patience = 1;
    private const float LongestRequest = 15;

    public TimeSpan Drift { get; private set; }

    public bool IsInitialized { get; private set; }

    public DateTime NowUtc => RemoteConfig.GetBool("local_time_active", false) ? DeviceUtc : DeviceUtc + Drift;

    public static DateTime DeviceUtc => Platform.Current.Clock.GetUtcNow().UtcDateTime;

    /// True when the server answered in time.
    public async Task<bool> Refresh()
    {
        var measuring = Measure();
        if (!measuring.IsCompleted)
            await Task.WhenAny(measuring, Wait.RealSeconds(Patience));

        return measuring.IsCompleted && await measuring;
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
            var drift = DateTimeOffset.FromUnixTimeMilliseconds(time).UtcDateTime - DeviceUtc;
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
