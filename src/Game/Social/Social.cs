using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial.Chat;

namespace Scurry.Game.RarodoSocial;

/// The player among others: the own profile, those of others, and which services are asked.
public sealed class Social
{
    private const string PlayerKey = "SocialDataStorePlayerDataStoreKey";
    private const string Tag = "Social";

    private static readonly PerGame<Social> _instance = new(static () => new Social());

    /// Others, each asked for once.
    private readonly Dictionary<string, Player?> _cachedPlayers = [];

    private Social()
    {
    }

    public static Social Instance => _instance.Value;

    public Signal OnInitializeCallback { get; } = new();

    /// With the reason.
    public Signal<string> OnInitializeFailedCallback { get; } = new();

    public SocialConfig SocialConfig { get; private set; } = new(RarodoEnvironment.Production);

    /// The server has answered in this run.
    public bool IsInitialized { get; private set; }

    /// The server has lost what the player had chosen, and needs to hear it again.
    internal bool IsForgotten { get; private set; }

    private Player Player
    {
        get => field ??= SocialDataStore.Load<Player>(PlayerKey) ?? new Player();
        set
        {
            field = value;
            SocialDataStore.Save(PlayerKey, value);
        }
    }

    /// Who has been here before can start without a connection too.
    public void Init(SocialConfig socialConfig)
    {
        SocialConfig = socialConfig;
        if (IsInitialized)
            Fail("Multiple init requested");
        else
            Start().Forget();
    }

    /// A copy of the own profile.
    public Player GetPlayer() => Player.Clone();

    /// Somebody else's.
    public void GetPlayer(string socialId, Action<Player?>? response, Action<string>? onFailed, Action<string>? onError, bool forceRefresh = false)
    {
        if (!forceRefresh && _cachedPlayers.TryGetValue(socialId, out var known))
            response?.Invoke(known);
        else
            Find(socialId).Tell(response, onFailed, onError);
    }

    /// The server has the last word on what becomes of the edit.
    public void UpdatePlayer(Player newPlayer, Action? onSuccess, Action<string>? onFailed, Action<string>? onError) =>
        UpdatePlayer(newPlayer).Tell(_ => onSuccess?.Invoke(), onFailed, onError);

    /// Throws a SocialRequestException when the server refuses or can't be reached.
    internal async Task<Player> UpdatePlayer(Player newPlayer)
    {
        var chosen = newPlayer.Clone();
        var saved = await GenericResponseOps.Ask<Player>(GenericResponseOps.Endpoints.PlayerUp, new PlayerUpdateRequest(chosen));
        if (!IsSomebody(saved))
        {
            saved = Player.Clone();
            saved.Edit(chosen);
        }

        saved!.KeepChoice(chosen);
        return Player = saved;
    }

    /// An answer without a player must not wipe the one that is known.
    private static bool IsSomebody(Player? player) => !string.IsNullOrEmpty(player?.socialId);

    private async Task Start()
    {
        try
        {
            var own = await GenericResponseOps.Send<Player>(GenericResponseOps.Endpoints.PlayerEp, new PlayerRequest(), RemoteConfig.GetInt("social_player_timeout", 5));
            if (IsSomebody(own.data))
            {
                IsForgotten = own.data!.KeepChoice(Player);
                Player = own.data;
            }
        }
        catch (SocialRequestException e)
        {
            StartOffline(e.MessageWithCode);
            return;
        }

        Begin();
        IsInitialized = true;
    }

    private void Begin()
    {
        if (RemoteConfig.GetBool("rarodo_team_chat_enabled", false))
            TeamChatManager.GetCurrentTeamChatAsync().Forget();
        else if (RemoteConfig.GetBool("rarodo_chat_enabled", false))
            RarodoChat.ConnectAsync().Forget();

        OnInitializeCallback.Raise();
    }

    private void StartOffline(string error)
    {
        RarodoLog.LogError(Tag, error);
        if (IsSomebody(Player))
            Begin();
        else
            Fail(error);
    }

    private void Fail(string error)
    {
        OnInitializeFailedCallback.Raise(error);
        RarodoLog.LogError(Tag, error);
    }

    private async Task<Player?> Find(string socialId)
    {
        string url = GenericResponseOps.Endpoints.GetPlayerWithSocialIDEp.Replace("{socialId}", socialId, StringComparison.Ordinal);
        try
        {
            return _cachedPlayers[socialId] = (await GenericResponseOps.Send<Player>(url, new PlayerRequest())).data;
        }
        catch (SocialRequestException e) when (e.HttpStatus == 0)
        {
            RarodoLog.LogError(Tag, e.Message);
            throw;
        }
    }
}
