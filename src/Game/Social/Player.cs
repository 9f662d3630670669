using Newtonsoft.Json;

namespace Scurry.Game.Social;

/// A player as others see them.
public sealed record Player
{
    [JsonProperty("player_name")]
    public string PlayerName { get; init; } = "";

    /// The numbers of a face and a frame, "7-3". Empty for somebody who has never chosen.
    [JsonProperty("profile_picture")]
    public string ProfilePicture { get; init; } = "";
}
