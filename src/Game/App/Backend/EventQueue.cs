using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// What happened in the game, on its way to the server, one after the other. While nobody answers the newest are kept,
/// also until the game starts again.
internal sealed class EventQueue
{
    private const string FileName = "unsent-events.json";
    private const int Most = 500;

    private const float Pause = 1;
    private const float PauseAfterFault = 15;
    private const int LongestRequest = 15;

    private readonly Queue<Report> _waiting = new(TakeUnsent());

    public void Add(string path, BaseData record)
    {
        long session = RarodoCore.Instance!.GetCurrentSession().start_time;
        record.FillBaseData(session);
        _waiting.Enqueue(new Report(path, JsonConvert.SerializeObject(record), session));
        if (_waiting.Count > Most)
            _waiting.Dequeue();
    }

    public async Task SendFromNowOn(CancellationToken token)
    {
        while (true)
        {
            await Wait.RealSeconds(Pause, token);
            while (_waiting.TryPeek(out var next))
            {
                if (!await Send(next))
                    await Wait.RealSeconds(PauseAfterFault, token);

                // A frame has room for one.
                await Wait.NextFrame(token);
            }
        }
    }

    /// For the next start.
    public void Keep()
    {
        var folder = Platform.Current.Data;
        if (_waiting.Count > 0)
            folder.WriteText(FileName, JsonConvert.SerializeObject(_waiting));
        else if (folder.Has(FileName))
            folder.Delete(FileName);
    }

    /// True when it needs not be sent again: it arrived, whatever was answered, or the server will never take it.
    private async Task<bool> Send(Report report)
    {
        var sent = await new GenericNetworkManager<object>().PostWithResponse(BackendSettings.Current.Url("backend", report.Path), report.Wrap(), LongestRequest);
        if (sent.isNetworkError || sent.responseCode is >= 500 or 408 or 429)
        {
            report.IsOffline |= sent.isNetworkError;
            report.IsFail |= sent.isHttpError;
            RarodoLog.Log("RARODO", $"Events wait: {sent.errorMessage}");
            return false;
        }

        // It may have had to make room for newer ones meanwhile.
        if (_waiting.TryPeek(out var first) && ReferenceEquals(first, report))
            _waiting.Dequeue();

        return true;
    }

    private static List<Report> TakeUnsent()
    {
        var folder = Platform.Current.Data;
        if (!folder.Has(FileName))
            return [];

        try
        {
            return [.. (JsonConvert.DeserializeObject<List<Report?>>(folder.ReadText(FileName) ?? "") ?? []).OfType<Report>()];
        }
        catch (JsonException)
        {
            Log.Warning($"{FileName} is damaged and was left out.");
            return [];
        }
        finally
        {
            // After a crash nothing must be told twice.
            folder.Delete(FileName);
        }
    }

    private sealed record Report(string Path, string Data, long Session)
    {
        /// Nobody could be reached when it was first sent.
        public bool IsOffline { get; set; }

        /// The server was reached but had troubles of its own.
        public bool IsFail { get; set; }

        public string Wrap() => JsonConvert.SerializeObject(new RarodoData { data = Data, current_session_id = Session, is_offline = IsOffline, is_fail = IsFail });
    }
}
