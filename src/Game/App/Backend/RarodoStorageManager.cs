using System.Globalization;
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Marks the one record that the storage keeps.
public interface IRarodoStorage;

/// One state of the record, as text.
public sealed record Snapshot(int Version, string Data);

/// Keeps the player's record on this device, and a copy of it on the server.
public sealed class RarodoStorageManager
{
    public const string VersionKey = "STORAGE_VERSION";
    public const string DataKey = "RARODO_STORAGE_LOCAL";

    private const string DamagedFile = "damaged-save.txt";
    private const string OtherFile = "other-save.json";
    private const string Tag = "RARODO-StorageManager";

    /// Members that the text lacks keep what a new record has; lists are taken over as a whole.
    private static readonly JsonSerializerSettings _reading = new()
    {
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        NullValueHandling = NullValueHandling.Ignore,
    };

    private static RarodoStorageManager? _instance;

    private readonly StorageMirror _mirror;
    private Snapshot? _saved;
    private RarodoSaveData? _record;
    private bool _isBound;

    static RarodoStorageManager() => GameLoop.Ended += static () => _instance = null;

    private RarodoStorageManager() => _mirror = new StorageMirror(() => _saved!.Version, Receive);

    /// The disk refused a save. Raised once, until a save succeeds again.
    public event Action? SaveFailed;

    /// The game has its record.
    public bool IsLoaded => _isBound;

    /// What was saved last is still only in memory.
    public bool IsUnwritten { get; private set; }

    public CollectibleQueue Collectibles { get; } = new();

    public static RarodoStorageManager GetInstance() => _instance ??= new();

    /// While the game starts: takes the server's state when it is newer.
    public Task RequestStorage()
    {
        ReadLocal();
        return _mirror.Compare();
    }

    /// The record of this run. Whatever the server sends from now on waits for the next start.
    public RarodoSaveData LoadStorage(bool autoClaim)
    {
        if (_isBound)
        {
            RarodoLog.LogError(Tag, "Storage is already loaded!");
            return _record!;
        }

        ReadLocal();
        if (_record == null)
            RarodoLog.Log(Tag, "No valid storage data available to initialize the model.");

        _record ??= new RarodoSaveData();
        _isBound = true;
        Collectibles.Begin(_record, autoClaim);
        return _record;
    }

    /// Writes the record when it has changed. After that, ending the program in any way loses nothing.
    public void SaveStorage()
    {
        if (!_isBound)
        {
            RarodoLog.LogError(Tag, "Storage not loaded yet!");
            return;
        }

        string text = JsonConvert.SerializeObject(_record);
        if (text == _saved!.Data && !IsUnwritten)
        {
            RarodoLog.Log(Tag, "No changes to save!");
            return;
        }

        if (text != _saved.Data)
            _saved = new Snapshot(_saved.Version + 1, text);

        Write(_saved);
        _mirror.Upload(_saved);
    }

    private void Write(Snapshot snapshot)
    {
        var settings = Platform.Current.Settings;
        settings.Set(VersionKey, snapshot.Version);
        settings.Set(DataKey, snapshot.Data);
        bool failed = !settings.Flush();
        bool isNews = failed && !IsUnwritten;
        IsUnwritten = failed;
        if (isNews)
            SaveFailed?.Invoke();
    }

    private void ReadLocal()
    {
        if (_saved != null)
            return;

        var settings = Platform.Current.Settings;
        _saved = new Snapshot(settings.GetInt(VersionKey), settings.GetText(DataKey));
        _record = Parse(_saved);
        if (_record == null && _saved is { Version: >= 1, Data.Length: > 0 })
            Recover();

        if (_mirror.ReadLate() is { } late && Parse(late) is { } other)
            Choose(late, other);
    }

    private void Recover()
    {
        var settings = Platform.Current.Settings;
        Platform.Current.Data.WriteText(DamagedFile, _saved!.Data);
        _ = int.TryParse(settings.GetEarlierText(VersionKey), CultureInfo.InvariantCulture, out int version);
        var earlier = new Snapshot(version, settings.GetEarlierText(DataKey) ?? "");
        _record = Parse(earlier);

        // Without a good state here, any the server has is newer.
        _saved = _record == null ? new Snapshot(0, "") : earlier;
        Write(_saved);
        Log.Warning(_record == null
            ? $"Storage json can't be parsed! It was set aside as {DamagedFile}."
            : $"Storage json can't be parsed! It was set aside as {DamagedFile}; the game goes on from the state before.");
    }

    /// The server's state came too late for the last run, which was played from this device's. Whoever got further
    /// goes on; the other state is set aside.
    private void Choose(Snapshot late, RarodoSaveData other)
    {
        int version = Math.Max(late.Version, _saved!.Version);
        bool isServers = _record == null || other.Level >= _record.Level;
        Platform.Current.Data.WriteText(OtherFile, isServers ? _saved.Data : late.Data);
        if (isServers)
            (_saved, _record) = (late, other);

        _saved = _saved with { Version = version };
        Write(_saved);
        if (!IsUnwritten)
            _mirror.ForgetLate();
    }

    private void Receive(Snapshot answer)
    {
        if (answer.Version <= _saved!.Version)
        {
            RarodoLog.Log(Tag, answer.Version == _saved.Version ? "Storage in sync." : "Storage is out of sync.");
            return;
        }

        if (Parse(answer) is not { } record)
        {
            Log.Warning("The save on the server can't be parsed and was left alone.");
            return;
        }

        if (_isBound)
        {
            _mirror.KeepLate(answer);
            return;
        }

        (_saved, _record) = (answer, record);
        Write(answer);
        Analytics.Rarodo.Event("storage_restored", -1, Analytics.Params.New().Set("version", answer.Version));
    }

    private static RarodoSaveData? Parse(Snapshot snapshot)
    {
        try
        {
            return snapshot.Version < 1 ? null : JsonConvert.DeserializeObject<RarodoSaveData>(snapshot.Data, _reading);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
