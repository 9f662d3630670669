/*
 * Looks up other players by social id, answering from a dictionary when it can and posting a
 * request otherwise. A known player is answered before GetPlayer returns.
 */
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Other players, each asked for once.
internal sealed class SocialIdPlayerCache : GenericResponseOps
{
    private readonly Dictionary<string, Player?> _cachedPlayers = [];

    public void GetPlayer(string socialId, Action<Player?>? onResponse, Action<string>? onFailed, Action<string>? onError, bool forceRefresh)
    {
        if (!forceRefresh && _cachedPlayers.TryGetValue(socialId, out var known))
        {
            onResponse?.Invoke(known);
            return;
        }

        Post<Player>(
            Endpoints.GetPlayerWithSocialIDEp.Replace("{socialId}", socialId, StringComparison.Ordinal),
            new PlayerRequest(),
            timeout: 0,
            response =>
            {
                // An answer without a player is kept too, so null is given again until
                // forceRefresh asks anew. Failures are not kept, and the next call sends a new
                // request.
                _cachedPlayers[socialId] = response.data;
                onResponse?.Invoke(response.data);
            },
            error =>
            {
                RarodoLog.LogError("Social", error);
                onError?.Invoke(error);
            },
            request => HandleErrorResponse(request, (_, message) => onFailed?.Invoke(message ?? "")));
    }
}
