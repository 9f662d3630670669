using Newtonsoft.Json;

namespace Scurry.Game.App;

/// One row of the sound database.
internal sealed class SoundData
{
    [JsonProperty("type")]
    public SoundType Type { get; set; }

    /// A file in assets/Sounds, without its ending.
    [JsonProperty("clip")]
    public string? Clip { get; set; }

    [JsonProperty("volume")]
    public float Volume { get; set; } = 1;

    [JsonProperty("loop")]
    public bool Loop { get; set; }
}

internal sealed class SoundDatabase
{
    [JsonProperty("soundList")]
    public List<SoundData?> SoundList { get; set; } = [];
}
