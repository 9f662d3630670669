/*
 * Holds one profile per game, loaded from the settings at first use and written back whole at each
 * update.
 */
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.Social;

/// The player's own profile. As long as there are no others to show it to, it stays on this machine.
public static class SocialClient
{
    /// <summary>
    /// Social keeps its profile under this same key, so both use one entry in the settings.
    /// </summary>
    private const string PlayerKey = "SocialDataStorePlayerDataStoreKey";

    private static readonly PerGame<Player> _player = new(Load);

    public static readonly Signal OnPlayerUpdated = new();

    public static Player Player => _player.Value;

    public static void UpdatePlayer(Player player)
    {
        // An equal profile is neither written nor announced.
        if (player == Player)
            return;

        // The signal comes last, so that listeners find the new profile both in Player and in the
        // settings.
        _player.Value = player;
        Platform.Current.Settings.Set(PlayerKey, JsonConvert.SerializeObject(player));
        Platform.Current.Settings.Flush();
        OnPlayerUpdated.Raise();
    }

    private static Player Load()
    {
        try
        {
            return JsonConvert.DeserializeObject<Player>(Platform.Current.Settings.GetText(PlayerKey)) ?? new Player();
        }
        catch (JsonException)
        {
            Log.Warning("The profile could not be read and begins anew.");
            return new Player();
        }
    }
}
