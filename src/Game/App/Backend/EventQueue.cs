using Scurry.Engine;

namespace Scurry.Game.App;

#pragma warning disable IDE1006

/// What happened in the game, on its way to the server. Goes out in batches; while nobody answers, the newest are kept.
internal sealed class EventQueue
{
    private const int Most = 500;
    private const float Pause = 15;

    private readonly List<Entry> _waiting = [];

    public void Add(string type, int level, IReadOnlyDictionary<string, string> parameters)
    {
        _waiting.Add(new Entry(type, level, Utils.Timestamp(), parameters));
        if (_waiting.Count > Most)
            _waiting.RemoveAt(0);
    }

    public async Task SendFromNowOn(CancellationToken token)
    {
        while (true)
        {
            await Wait.RealSeconds(Pause, token);
            if (_waiting.Count > 0)
                await Send();
        }
    }

    private async Task Send()
    {
        Entry[] batch = [.. _waiting];
        var sent = await new GenericNetworkManager<object>().PostWithResponse(
            BackendSettings.Current.Url("backend", "/v3/events"),
            RarodoData.Wrap(new EventRequest { events = batch }),
            timeout: 15);
        if (sent.IsSuccess)
            _waiting.RemoveAll(batch.Contains);
        else
            RarodoLog.Log("RARODO", $"Events wait: {sent.errorMessage}");
    }

    private sealed record Entry(string type, int level, long time, IReadOnlyDictionary<string, string> parameters);

    private sealed class EventRequest : BaseData
    {
        public Entry[] events = [];
    }
}
