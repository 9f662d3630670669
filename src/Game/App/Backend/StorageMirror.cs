using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// The copy of the record on the server: compared once at start, renewed after saves.
internal sealed class StorageMirror(Func<int> localVersion, Action<Snapshot> received)
{
    /// A newer state that came when the game was already playing from its own.
    private const string LateFile = "server-save.json";
    private const string Tag = "RARODO-StorageOps";

    /// A won level saves many times in a row; the server needs only the last.
    private const float Pause = 5;

    /// A server that never answers must not keep the next save from going out.
    private const int LongestUpload = 60;

    private Task _comparing = Task.CompletedTask;

    /// Until the server has said what it holds, nothing there may be replaced.
    private bool _isCompared;
    private bool _isUploading;
    private bool _isPaused;
    private Snapshot? _pending;

    /// In seconds.
    public static int Timeout => Math.Clamp(RemoteConfig.GetInt("storage_timeout", 10), 1, 60);

    private static bool IsEnabled => RarodoCore.Instance?.IsStorageRemoteEnabled == true;

    public Task Compare()
    {
        if (_comparing.IsCompleted && !_isCompared && IsEnabled)
            _comparing = Download();

        return _comparing;
    }

    /// One at a time. While one is under way only the newest waits.
    public void Upload(Snapshot snapshot)
    {
        if (!IsEnabled || _isPaused)
            return;

        _pending = snapshot;
        if (!_isUploading)
            UploadPending().Forget();
    }

    public Snapshot? ReadLate()
    {
        try
        {
            return Platform.Current.Data.ReadText(LateFile) is { } text ? JsonConvert.DeserializeObject<Snapshot>(text) : null;
        }
        catch (JsonException)
        {
            Log.Warning($"{LateFile} is damaged and was left out.");
            return null;
        }
    }

    /// The server keeps its state, too, until the next start has chosen between the two.
    public void KeepLate(Snapshot snapshot)
    {
        _isPaused = true;
        Platform.Current.Data.WriteText(LateFile, JsonConvert.SerializeObject(snapshot));
        Log.Warning("The server has a newer save. It is looked at when the game starts next.");
    }

    public void ForgetLate() => Platform.Current.Data.Delete(LateFile);

    private async Task Download()
    {
        string body = RarodoData.Wrap(new StorageDownloadRequest { client_id = RarodoCore.Instance!.userId, version = localVersion() });
        var answer = await new GenericNetworkManager<StorageDownloadResponse>().PostWithResponse(
            BackendSettings.Current.Url("backend", "/v3/storage/download"),
            body,
            Timeout);
        if (!answer.IsSuccess)
        {
            RarodoLog.LogError(Tag, $"Failed to download storage due to: {answer.errorMessage}");
            return;
        }

        if (answer.data == null)
            RarodoLog.LogError(Tag, "Response data is null");

        _isCompared = true;
        received(new Snapshot(answer.data?.version ?? 0, answer.data?.storage_data ?? ""));
    }

    private async Task UploadPending()
    {
        _isUploading = true;
        while (_pending != null)
        {
            await Wait.RealSeconds(Pause);
            await Compare();
            if (!_isCompared || _isPaused)
                break;

            var snapshot = _pending;
            _pending = null;
            string body = RarodoData.Wrap(new StorageUploadRequest { version = snapshot.Version, storage_data = snapshot.Data });
            var sent = await new GenericNetworkManager<StorageSyncResponse>().PostWithResponse(
                BackendSettings.Current.Url("backend", "/v3/storage/sync"),
                body,
                LongestUpload);
            RarodoLog.Log("StorageOps", sent.IsSuccess ? $"Storage synced: {sent.data?.version}" : $"Storage not synced: {sent.errorMessage}");
        }

        _isUploading = false;
    }

    private sealed class StorageDownloadRequest : BaseData
    {
        public string client_id = "";
        public int version;
    }

    private sealed record StorageDownloadResponse(int version, string? storage_data);

    private sealed class StorageUploadRequest : BaseData
    {
        public int version;
        public string storage_data = "";
    }

    private sealed record StorageSyncResponse(string? version);
}
