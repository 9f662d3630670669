using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial.Chat;

namespace Scurry.Game.RarodoSocial;

/// The player among others: the own profile, those of others, and the way to all social services.
public sealed class Social : GenericResponseOps
{
    private const string PlayerKey = "SocialDataStorePlayerDataStoreKey";
    private const string Tag = "Social";

    private static readonly PerGame<Social> _instance = new(static () => new Social());

    private readonly SocialIdPlayerCache _socialIdPlayerCache = new();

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
        {
            Fail("Multiple init requested");
            return;
        }

        Post<Player>(
            Endpoints.PlayerEp,
            new PlayerRequest(),
            RemoteConfig.GetInt("social_player_timeout", 5),
            response =>
            {
                if (IsSomebody(response.data))
                    Player = response.data!;

                Begin();
                IsInitialized = true;
            },
            StartOffline,
            request => HandleErrorResponse(request, (code, message) => StartOffline($"Error {code}: {message}")));
    }

    /// A copy of the own profile.
    public Player GetPlayer() => Player.Clone();

    /// Somebody else's.
    public void GetPlayer(string socialId, Action<Player?>? response, Action<string>? onFailed, Action<string>? onError, bool forceRefresh = false) =>
        _socialIdPlayerCache.GetPlayer(socialId, response, onFailed, onError, forceRefresh);

    /// The server has the last word on what becomes of the edit.
    public void UpdatePlayer(Player newPlayer, Action? onSuccess, Action<string>? onFailed, Action<string>? onError)
    {
        var edited = Player.Clone();
        edited.Edit(newPlayer);
        Post<Player>(
            Endpoints.PlayerUp,
            new PlayerUpdateRequest(edited),
            saved =>
            {
                Player = IsSomebody(saved) ? saved! : edited;
                onSuccess?.Invoke();
            },
            onFailed,
            onError);
    }

    /// An answer without a player must not wipe the one that is known.
    private static bool IsSomebody(Player? player) => !string.IsNullOrEmpty(player?.socialId);

    private void Begin()
    {
        if (RemoteConfig.GetBool("rarodo_chat_enabled", false))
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
}
