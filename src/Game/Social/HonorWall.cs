using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Something that a player has achieved, for all to see.
public sealed class Honor : SocialRecord
{
    public int id;
    public string name = "";
    public string description = "";
    public string social_id = "";
    public string player_name = "";
    public long unlocked_at;
}

public sealed class HonorWallResponse : List<Honor>;

public sealed class HonorWallGrantRequest : SocialBaseData
{
    public int id;
}

public static class HonorWall
{
    public static void GetHonors(Action<HonorWallResponse?>? onSuccess, Action<string>? onError) =>
        GenericResponseOps.Ask<HonorWallResponse>(GenericResponseOps.Endpoints.HonorWallEp, new SocialBaseData()).Tell(onSuccess, onError, onError);

    /// To the own player. Granting it twice is the server's business.
    public static void GrantHonor(int honorId, Action? onSuccess, Action<string>? onError) =>
        GenericResponseOps.Ask<object>(GenericResponseOps.Endpoints.HonorWallGrantEp, new HonorWallGrantRequest { id = honorId })
            .Tell(_ => onSuccess?.Invoke(), onError, onError);
}
