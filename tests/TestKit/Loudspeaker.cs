using Scurry.Engine;

namespace Scurry.TestKit;

/// Keeps in mind what would be heard. A sound that doesn't exist is an error.
public sealed class Loudspeaker(Assets assets) : IAudioOutput
{
    public List<string> Started { get; } = [];

    public List<float> Pitches { get; } = [];

    public List<int> Stopped { get; } = [];

    public int Play(string sound, float volume, bool loop, float pitch = 1)
    {
        if (!assets.Has($"Sounds/{sound}"))
            Log.Error($"There is no sound \"{sound}\".");

        Started.Add(sound);
        Pitches.Add(pitch);
        return Started.Count;
    }

    public void SetVolume(int voice, float volume)
    {
    }

    public void Stop(int voice) => Stopped.Add(voice);

    public bool IsPlaying(int voice) => voice > 0 && !Stopped.Contains(voice);
}
