namespace Scurry.Engine;

/// The sound card, or its silent stand-in.
public interface IAudioOutput
{
    /// Starts a sound of assets/Sounds and gives a number to change or stop it by; 0 when there is nothing to hear.
    /// A pitch of 2 is an octave higher and twice as fast.
    int Play(string sound, float volume, bool loop, float pitch = 1);

    void SetVolume(int voice, float volume);

    void Stop(int voice);

    bool IsPlaying(int voice);
}

public sealed class SilentAudio : IAudioOutput
{
    public int Play(string sound, float volume, bool loop, float pitch = 1) => 0;

    public void SetVolume(int voice, float volume)
    {
    }

    public void Stop(int voice)
    {
    }

    public bool IsPlaying(int voice) => false;
}

/// A place that plays one sound at a time.
public sealed class AudioSource : Component
{
    private int _voice;

    /// Name of a file in assets/Sounds, without its ending.
    public string Clip { get; set; } = "";

    public bool Loop { get; set; }

    /// 2 is an octave higher. It holds from the next Play on.
    public float Pitch { get; set; } = 1;

    public float Volume
    {
        get;
        set
        {
            field = value;
            ApplyVolume();
        }
    } = 1;

    public bool Mute
    {
        get;
        set
        {
            field = value;
            ApplyVolume();
        }
    }

    public bool IsPlaying => _voice != 0 && Platform.Current.Audio.IsPlaying(_voice);

    /// From the beginning, also while it is playing.
    public void Play()
    {
        Stop();
        _voice = Platform.Current.Audio.Play(Clip, Mute ? 0 : Volume, Loop, Pitch);
    }

    public void Stop()
    {
        if (_voice != 0)
            Platform.Current.Audio.Stop(_voice);

        _voice = 0;
    }

    protected override void OnDisabled() => Stop();

    private void ApplyVolume()
    {
        if (_voice != 0)
            Platform.Current.Audio.SetVolume(_voice, Mute ? 0 : Volume);
    }
}
