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

    private static readonly PerGame<RarodoStorageManager> _instance = new(static () => new RarodoStorageManager());

    private readonly StorageMirror _mirror;
    private Snapshot? _saved;
    private RarodoSaveData? _record;
    private bool _isBound;

    private RarodoStorageManager() => _mirror = new StorageMirror(() => _saved!.Version, Receive);

    /// The disk refused a save. Raised once, until a save succeeds again.
    public event Action? SaveFailed;

    /// The game has its record.
    public bool IsLoaded => _isBound;

    /// What was saved last is still only in memory.
    public bool IsUnwritten { get; private set; }

    public CollectibleQueue Collectibles { get; } = new();

    public static RarodoStorageManager GetInstance() => _instance.Value;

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
            _saved = new Snapshot(_saved.Version == int.MaxValue ? int.MaxValue : _saved.Version + 1, text);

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

        // Whatever became of its number, a record that can be read counts.
        var settings = Platform.Current.Settings;
        string text = settings.GetText(DataKey);
        _saved = new Snapshot(text.Length == 0 ? 0 : Math.Max(1, settings.GetInt(VersionKey)), text);
        if (text.Length > 0)
        {
            _record = RecordText.Read(text, SetAside);
            if (_record == null)
                Recover();
        }

        if (_mirror.ReadLate() is { } late && Parse(late) is { } other)
        {
            Choose(late, other);
            if (!IsUnwritten)
                _mirror.ForgetLate();
        }
    }

    private void Recover()
    {
        string? text = SetAside();
        _record = text == null ? null : RecordText.Read(text);

        // Without a good state here, any the server has is newer.
        _saved = _record == null ? new Snapshot(0, "") : new Snapshot(Math.Max(1, _saved!.Version - 1), text!);
        Write(_saved);
        Log.Warning(_record == null
            ? $"Storage json can't be parsed! It was set aside as {DamagedFile}."
            : $"Storage json can't be parsed! It was set aside as {DamagedFile}; the game goes on from the state before.");
    }

    /// Keeps the damaged record for whoever wants to look at it, and answers with the one before.
    private string? SetAside()
    {
        Platform.Current.Data.WriteText(DamagedFile, _saved!.Data);
        return Platform.Current.Settings.GetEarlierText(DataKey);
    }

    /// Two states of the same player: whoever got further goes on, and of two as far the one that was saved more often.
    /// The other is set aside.
    private bool Choose(Snapshot servers, RarodoSaveData other)
    {
        int version = Math.Max(servers.Version, _saved!.Version);
        bool isServers = _record == null || Progress(servers, other).CompareTo(Progress(_saved, _record)) > 0;
        if (_record != null)
            Platform.Current.Data.WriteText(OtherFile, isServers ? _saved.Data : servers.Data);

        if (isServers)
            (_saved, _record) = (servers, other);

        _saved = _saved with { Version = version };
        Write(_saved);
        return isServers;
    }

    private void Receive(Snapshot answer)
    {
        var other = Parse(answer);
        bool isNewer = answer.Version > _saved!.Version;

        // A device that lost its save and began anew may have saved more often since than the server ever heard of.
        if (!isNewer && !(other?.Level > _record?.Level))
        {
            RarodoLog.Log(Tag, answer.Version == _saved.Version ? "Storage in sync." : "Storage is out of sync.");
            return;
        }

        if (other == null)
            Log.Warning("The save on the server can't be parsed and was left alone.");
        else if (_isBound)
            _mirror.KeepLate(answer);
        else if (Choose(answer, other))
            Analytics.Rarodo.Event("storage_restored", -1, Analytics.Params.New().Set("version", answer.Version));
    }

    /// A record that no game has ever begun with counts for nothing.
    private static (int Level, bool HasBegun, int Version) Progress(Snapshot snapshot, RarodoSaveData record) =>
        (record.Level, record.IsDefaultDataSaved, snapshot.Version);

    private static RarodoSaveData? Parse(Snapshot snapshot) => snapshot.Version < 1 ? null : RecordText.Read(snapshot.Data);
}
