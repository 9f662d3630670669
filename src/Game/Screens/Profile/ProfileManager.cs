using Scurry.Engine;
using Scurry.Game.RarodoSocial;

namespace Scurry.Game.Screens;

/// The player's own profile as they edit it. Every edit counts at once and goes to the server in the background; one
/// that has not arrived before the game ends is sent by the next.
public sealed class ProfileManager
{
    private const string UnsentKey = "UnsentProfile";

    private static readonly PerGame<ProfileManager> _instance = new(static () => new ProfileManager());

    private Player _player = new();
    private int _edits;

    private ProfileManager()
    {
        Load();
        Social.Instance.OnInitializeCallback.Listen(() =>
        {
            Load();
            OnPlayerUpdated.Raise();
        });
    }

    public static Signal OnPlayerUpdated { get; } = new();

    public static Player Player => _instance.Value._player;

    public static void SetPicture(ProfilePicture picture) => _instance.Value.Edit(picture.ToString(), Player.playerName);

    public static void SetName(string name) => _instance.Value.Edit(Player.profilePicture, name);

    private void Edit(string picture, string name)
    {
        if ((_player.profilePicture, _player.playerName) == (picture, name))
            return;

        (_player.profilePicture, _player.playerName) = (picture, name);
        SocialDataStore.Save(UnsentKey, _player);
        Send();
        OnPlayerUpdated.Raise();
    }

    private void Load()
    {
        _player = Social.Instance.GetPlayer();
        if (SocialDataStore.Load<Player>(UnsentKey) is not { } edit)
            return;

        (_player.profilePicture, _player.playerName) = (edit.profilePicture, edit.playerName);
        if (SocialInitManager.Instance is { SocialInitialized: true })
            Send();
    }

    private void Send()
    {
        int edit = ++_edits;
        Social.Instance.UpdatePlayer(
            _player,
            () => Answered("Player Data Update is completed!"),
            reason => Answered($"Player data update failed. Reason:{reason}"),
            static error => Log.Error(error));

        void Answered(string result)
        {
            Log.Info(result);
            if (edit == _edits)
                SocialDataStore.Delete(UnsentKey);
        }
    }
}
