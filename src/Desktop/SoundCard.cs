/*
 * Keeps one SDL audio stream, a voice, for each playing sound and hands out numbers by which
 * callers change or stop it. Play takes the decoded sound from a cache, makes room if needed and
 * starts a stream on the shared device. Update refills loops, frees voices that have ended and
 * checks now and then that there is still a device. When there is none, everything is reopened:
 * the voices are gone, the cache stays. Without a device Play returns 0, and the other calls find
 * no voice to act on.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Scurry.Engine;
using SDL;
using static SDL.SDL3;

namespace Scurry.Desktop;

/// Plays the wav files of assets/Sounds, many at once. Without a device the game is silent and goes on.
internal sealed unsafe class SoundCard : IAudioOutput, IDisposable
{
    /// More at once is only noise.
    private const int MostVoices = 32;

    private const double SecondsBetweenLooks = 2;

    /// A sound that stops before its end ticks unless it fades.
    private const float FadeSeconds = 0.005f;

    private sealed record Sound(SDL_AudioSpec Form, byte[] Samples);

    private sealed class Voice
    {
        public required SDL_AudioStream* Stream;
        public required Sound Sound;
        public required bool Loops;
    }

    private readonly Assets _assets;
    /// <summary>
    /// Null stands for a sound that could not be loaded, so it is neither read nor warned about
    /// again.
    /// </summary>
    private readonly Dictionary<string, Sound?> _sounds = [];
    private readonly Dictionary<int, Voice> _voices = [];
    private SDL_AudioDeviceID _device;
    private long _lastLook = Stopwatch.GetTimestamp();
    /// <summary>
    /// Tells a device that went away, which is worth looking for again, from one that was never
    /// there.
    /// </summary>
    private bool _isLost;
    /// <summary>
    /// Goes on counting when the device is reopened, so an old number never reaches a newer sound.
    /// The first voice is 1, which leaves 0 for "nothing plays".
    /// </summary>
    private int _lastVoice;

    public SoundCard(Assets assets)
    {
        _assets = assets;
        // Must come before the device is opened, since that is when the complaints would be
        // written.
        QuietenSystem();
        Open();
    }

    public bool IsSilent => _device == 0;

    public int Play(string sound, float volume, bool loop, float pitch = 1)
    {
        if (IsSilent || Find(sound) is not { } found)
            return 0;

        // Voices that have ended are let go first, so that they do not count towards the limit.
        Update();
        // The lowest number is the oldest voice. One-shot sounds give way before loops: with loops
        // 1 and 2 and one-shots 5 and 9, voice 5 stops. Only when all are loops does the oldest
        // loop go.
        if (_voices.Count >= MostVoices)
            Stop(_voices.Where(static voice => !voice.Value.Loops).Select(static voice => voice.Key).DefaultIfEmpty(_voices.Keys.Min()).Min());

        return Start(found, volume, loop, pitch);
    }

    private int Start(Sound sound, float volume, bool loop, float pitch)
    {
        var form = sound.Form;
        var stream = SDL_CreateAudioStream(&form, null);
        if (stream == null
            || !SDL_SetAudioStreamGain(stream, volume)
            || !SDL_SetAudioStreamFrequencyRatio(stream, pitch)
            || !SDL_BindAudioStream(_device, stream))
        {
            SDL_DestroyAudioStream(stream);
            return 0;
        }

        var voice = new Voice { Stream = stream, Sound = sound, Loops = loop };
        _voices[++_lastVoice] = voice;
        Feed(voice);
        return _lastVoice;
    }

    public void SetVolume(int voice, float volume)
    {
        if (_voices.TryGetValue(voice, out var playing))
            SDL_SetAudioStreamGain(playing.Stream, volume);
    }

    public void Stop(int voice)
    {
        // Removed first, because the fading end below is started as a voice of its own. Queued
        // bytes that are a whole multiple of the sound's length mean that no copy is partly
        // played: of 1000 bytes, 1000 left need no fade, 400 left do.
        if (!_voices.Remove(voice, out var playing))
            return;

        // Of one that nobody has heard yet, nothing is to be heard.
        if (SDL_GetAudioStreamQueued(playing.Stream) % playing.Sound.Samples.Length != 0)
            Start(TakeFadingEnd(playing.Stream), volume: 1, loop: false, pitch: 1);

        SDL_DestroyAudioStream(playing.Stream);
    }

    public bool IsPlaying(int voice) => _voices.TryGetValue(voice, out var playing) && (playing.Loops || !HasEnded(playing));

    /// Called each frame: keeps loops going and lets go of what has ended.
    public void Update()
    {
        // Before the loop, because reopening the device empties the dictionary.
        LookAfterDevice();
        foreach (var (number, voice) in _voices)
        {
            // A dictionary allows removal, but not adding, while it is being enumerated.
            if (voice.Loops)
                Feed(voice);
            else if (HasEnded(voice) && _voices.Remove(number))
                SDL_DestroyAudioStream(voice.Stream);
        }
    }

    public void Dispose()
    {
        foreach (var voice in _voices.Values)
            SDL_DestroyAudioStream(voice.Stream);

        _voices.Clear();
        if (!IsSilent)
            SDL_CloseAudioDevice(_device);

        _device = 0;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// All anew, by the same way as before: another one might keep the loudspeakers to itself.
    internal void Reopen()
    {
        // Asked before Dispose, which shuts down the audio system and with it the knowledge of the
        // driver.
        if (SDL_GetCurrentAudioDriver() is { } way)
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, way);

        Dispose();
        Open();
    }

    private void Open()
    {
        // If either call fails, the device stays 0 and the game is silent.
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            _device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
    }

    /// When the system's sound restarts, the open device plays on for nobody.
    private void LookAfterDevice()
    {
        // A game that was silent from the start never looks again; one that lost its device tries
        // every two seconds.
        if (IsSilent && !_isLost || Stopwatch.GetElapsedTime(_lastLook).TotalSeconds < SecondsBetweenLooks)
            return;

        _lastLook = Stopwatch.GetTimestamp();
        int devices = 0;
        // Only the count matters, but SDL allocates the list and leaves it to the caller to free.
        if (!IsSilent)
            SDL_free(SDL_GetAudioPlaybackDevices(&devices));

        if (devices > 0)
            return;

        if (!_isLost)
            Log.Info("The sound device is gone.");

        Reopen();
        _isLost = IsSilent;
    }

    private static bool HasEnded(Voice voice) => SDL_GetAudioStreamAvailable(voice.Stream) == 0;

    /// A loop always has a second of sound ahead, so that a slow frame is not heard.
    private static void Feed(Voice voice)
    {
        var form = voice.Sound.Form;
        // The low byte of an SDL format is its bits per sample. A stereo loop of 16 bits at 44100
        // Hz needs 44100 * 2 * 16 / 8 = 176400 bytes ahead, so one of 50000 bytes is queued four
        // times. For a one-shot, 1 means that it is put in once.
        int ahead = voice.Loops ? form.freq * form.channels * ((int)form.format & 0xFF) / 8 : 1;
        while (SDL_GetAudioStreamQueued(voice.Stream) < ahead)
        {
            fixed (byte* samples = voice.Sound.Samples)
            {
                if (!SDL_PutAudioStreamData(voice.Stream, (nint)samples, voice.Sound.Samples.Length))
                    return;
            }
        }

        // Else the last few samples wait for more.
        if (!voice.Loops)
            SDL_FlushAudioStream(voice.Stream);
    }

    /// The next few milliseconds that would have been heard, growing quiet.
    private static Sound TakeFadingEnd(SDL_AudioStream* stream)
    {
        SDL_AudioSpec form;
        SDL_UnbindAudioStream(stream);
        SDL_GetAudioStreamFormat(stream, null, &form);
        form.format = SDL_AUDIO_F32;
        SDL_SetAudioStreamFormat(stream, null, &form);

        // At 48000 Hz in stereo this is 240 * 2 = 480 values. If the stream has fewer left, the
        // rest stays zero, which is silence.
        float[] samples = new float[(int)(form.freq * FadeSeconds) * form.channels];
        fixed (float* start = samples)
            SDL_GetAudioStreamData(stream, (nint)start, samples.Length * sizeof(float));

        for (int i = 0; i < samples.Length; i++)
            samples[i] *= 1 - (float)i / samples.Length;

        return new Sound(form, MemoryMarshal.AsBytes<float>(samples).ToArray());
    }

    private Sound? Find(string name)
    {
        if (!_sounds.TryGetValue(name, out var sound))
            _sounds[name] = sound = Load(name);

        return sound;
    }

    private Sound? Load(string name)
    {
        if (_assets.Read($"Sounds/{name}") is not { } file)
        {
            Log.Warning($"There is no sound \"{name}\".");
            return null;
        }

        SDL_AudioSpec form;
        byte* samples;
        uint length;
        fixed (byte* start = file)
        {
            // An empty sound is refused too: as a loop it would keep Feed going for ever, and Stop
            // would divide by its length.
            if (!SDL_LoadWAV_IO(SDL_IOFromConstMem((nint)start, (nuint)file.Length), true, &form, &samples, &length) || length == 0)
            {
                Log.Warning($"The sound \"{name}\" cannot be read: {SDL_GetError()}");
                return null;
            }
        }

        // Copied into managed memory, so that SDL's own buffer can be freed at once.
        var sound = new Sound(form, new Span<byte>(samples, (int)length).ToArray());
        SDL_free(samples);
        return sound;
    }

    /// Linux's sound library writes to stderr by itself when there is no device.
    private static void QuietenSystem()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)setHandler)(&SayNothing);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void SayNothing(nint file, int line, nint function, int error, nint text)
    {
    }
}
