using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Without a server the player is alone, and the profile that the game keeps is the only one.
internal static class LocalProfile
{
    public static void Offer()
    {
        LocalBackend.Current.Answer("/proxy/api/v1/player", static _ => Own());
        LocalBackend.Current.Answer("/proxy/api/v1/player/save", static edit =>
        {
            var player = Own();
            JsonConvert.PopulateObject(edit.ToString(), player);
            return player;
        });
    }

    private static Player Own()
    {
        var player = Social.Instance.GetPlayer();
        if (player.socialId.Length == 0)
            player.socialId = RarodoCore.Instance!.userId;

        return player;
    }
}
