/*
 * Loads a table of sounds and plays them through reused audio sources. Initialize must run first:
 * it reads the database, makes the five sources and hooks the click to taps. Play finds the row
 * for a kind, lets SourceFor choose a source and sets it up afresh; PlayMoment goes round the
 * table and keeps one source per clip. Both ask the player's switch before each sound. The coin
 * and token sounds are timed runs of Play, each with a haptic pulse.
 */
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Plays the game's short sounds by kind, on five sources that take turns.
public sealed class SoundManager : IDependentManager
{
    private const string Database = "SoundDataBase/SoundDatabase";
    private const int SourceCount = 5;

    private readonly Dictionary<SoundType, SoundData> _sounds = [];
    /// <summary>
    /// The source each looping kind was given. Entries stay after the loop has ended, so being
    /// listed here does not mean that it still runs.
    /// </summary>
    private readonly Dictionary<SoundType, AudioSource> _looping = [];
    private readonly List<AudioSource> _sources = [];
    private readonly Dictionary<string, AudioSource> _moments = [];
    private SceneObject _holder = null!;
    /// <summary>
    /// Cancels the coin run under way. Tokens have their own, so that neither run stops the other.
    /// </summary>
    private CancellationTokenSource? _coins;
    private CancellationTokenSource? _tokens;
    /// <summary>
    /// Where NextSource begins its search; always an index into _sources.
    /// </summary>
    private int _next;

    public bool IsReady { get; private set; }

    public IReadOnlyList<ManagerEnums> Dependencies { get; } = [ManagerEnums.DataManager, ManagerEnums.HapticManager];

    public void Initialize(GameInstaller installer, Action onReady)
    {
        Load();
        _holder = new SceneObject("Sounds", installer);
        for (int i = 0; i < SourceCount; i++)
            _sources.Add(new SceneObject($"Source {i}", _holder).Add<AudioSource>());

        // Anything tapped clicks, buttons or not, except a button that can't be used.
        UiInput.Current.Tapped += element =>
        {
            if (element is not Button { Interactable: false })
                Click();
        };
        // Set before the call, so that whoever onReady wakes already finds the manager ready. A
        // database that failed to load doesn't hold this up; Play then warns and returns false.
        IsReady = true;
        onReady();
    }

    /// The pitch of a step of the major scale; step 0 leaves a sound as it is. Steps below are lower.
    public static float Note(int step) => MathF.Pow(2, MathF.Floor((12 * step + 5) / 7f) / 12);

    /// False when nothing is heard. A positive volume replaces the sound's own, also for later plays.
    public bool Play(SoundType type, float volume = -1, float pitch = 1)
    {
        if (!IsSoundAllowed())
            return false;

        if (!_sounds.TryGetValue(type, out var sound))
        {
            Log.Warning($"SoundManager: SoundData for {type} was not found in the database.");
            return false;
        }

        if (string.IsNullOrEmpty(sound.Clip))
        {
            Log.Warning($"SoundManager: AudioClip is missing for {type}.");
            return false;
        }

        if (volume > 0)
            sound.Volume = volume;

        var source = SourceFor(sound);
        // The source may still be sounding for another kind. All its settings are written anew,
        // since the last user left its own.
        source.Stop();
        source.Clip = sound.Clip;
        source.Volume = sound.Volume;
        source.Loop = sound.Loop;
        source.Pitch = pitch;
        source.Play();
        return true;
    }

    /// Beside the five: buttons, a UFO that flies by. It cuts nothing short but itself.
    public void PlayMoment(string clip, float volume = 0.6f, float pitch = 1)
    {
        if (!IsSoundAllowed())
            return;

        // The clip is set once, when the source is made; later plays change only volume and pitch.
        if (!_moments.TryGetValue(clip, out var source))
            _moments[clip] = source = new SceneObject(clip, _holder).Add(new AudioSource { Clip = clip });

        source.Stop();
        source.Volume = volume;
        source.Pitch = pitch;
        source.Play();
    }

    public void Click() => PlayMoment("click", volume: 0.9f);

    /// The player's switch.
    public bool IsSoundAllowed() => ServiceLocator.DataManager.sound;

    public void Mute(bool mute)
    {
        // Covers the five and the moment sources made so far. Play and PlayMoment don't look at
        // this flag but at IsSoundAllowed.
        foreach (var source in _sources.Concat(_moments.Values))
            source.Mute = mute;
    }

    /// Six coins land one after another, from a second on.
    public void CoinAnimationSound() => Ring(ref _coins, SoundType.Coin, after: 1.075f, times: 6, every: 0.16f);

    public void TokenAnimationSound() => Ring(ref _tokens, SoundType.Token2, after: 0.9f, times: 4, every: 0.13f);

    /// <summary>
    /// Starts a run without waiting for it, after cancelling the last one of the same field, so
    /// that two coin runs don't mix.
    /// </summary>
    private void Ring(ref CancellationTokenSource? running, SoundType type, float after, int times, float every)
    {
        running?.Cancel();
        running = new CancellationTokenSource();
        Ring(type, after, times, every, running.Token).Forget();
    }

    private async Task Ring(SoundType type, float after, int times, float every, CancellationToken token)
    {
        await Wait.Seconds(after, token);
        for (int i = 0; i < times; i++)
        {
            // The pause comes before each sound too: coins ring first at 1.075 + 0.16 = 1.235
            // seconds and last at 1.075 + 6 × 0.16 = 2.035.
            await Wait.Seconds(every, token);
            Play(type, pitch: Note(i));
            // Pulses even when Play returned false, for instance with the sound switched off.
            ServiceLocator.HapticManager.PlayLight();
        }
    }

    /// <summary>
    /// A looping kind keeps the source it first got, so playing it again restarts the loop instead
    /// of adding a second.
    /// </summary>
    private AudioSource SourceFor(SoundData sound)
    {
        if (!sound.Loop)
            return NextSource();

        if (!_looping.TryGetValue(sound.Type, out var source))
            _looping[sound.Type] = source = NextSource();

        return source;
    }

    /// In turn, cutting short what still sounds, but passing over running loops as long as anything else is left.
    private AudioSource NextSource()
    {
        // Stays the choice if all five are running loops; then the one whose turn it is gets cut.
        int chosen = _next;
        for (int i = 0; i < _sources.Count; i++)
        {
            int index = (_next + i) % _sources.Count;
            var source = _sources[index];
            // All three must hold, as a listed source may have ended its loop or been given to a
            // short sound since. With _next at 3 and loops running on 3 and 4, the search goes 3,
            // 4, 0, takes 0 and leaves _next at 1.
            if (source.Loop && source.IsPlaying && _looping.ContainsValue(source))
                continue;

            chosen = index;
            break;
        }

        _next = (chosen + 1) % _sources.Count;
        return _sources[chosen];
    }

    private void Load()
    {
        SoundDatabase? database = null;
        try
        {
            database = JsonConvert.DeserializeObject<SoundDatabase>(Platform.Current.Assets.ReadText(Database) ?? "");
        }
        catch (JsonException e)
        {
            // Broken JSON leaves database null: the error below is logged as well, the loop runs
            // over an empty list and the game starts without these sounds.
            Log.Error(e, Database);
        }

        if (database == null)
            Log.Error($"SoundManager could not load {Database}.");

        foreach (var sound in database?.SoundList ?? [])
        {
            // Null rows are skipped without a word; of two rows for one kind the first stays.
            if (sound != null && !_sounds.TryAdd(sound.Type, sound))
                Log.Warning($"SoundManager: Duplicate SoundType entry detected for {sound.Type}. Only the first entry will be used.");
        }
    }
}
