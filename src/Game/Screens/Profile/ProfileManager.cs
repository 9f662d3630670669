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
    private int _underway;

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
        Send().Forget();
        OnPlayerUpdated.Raise();
    }

    private void Load()
    {
        _player = Social.Instance.GetPlayer();
        if (SocialDataStore.Load<Player>(UnsentKey) is { } edit)
            (_player.profilePicture, _player.playerName) = (edit.profilePicture, edit.playerName);
        else if (!Social.Instance.IsForgotten)
            return;

        if (SocialInitManager.Instance is { SocialInitialized: true })
            Send().Forget();
    }

    private async Task Send()
    {
        int edit = ++_edits;
        _underway++;
        bool isHeard = await Tell();
        if (--_underway > 0 || !isHeard)
            return;

        // An earlier edit that is answered last may have undone the newest.
        if (edit == _edits)
            SocialDataStore.Delete(UnsentKey);
        else
            await Send();
    }

    /// False when the server has yet to hear it. A refusal with a reason is an answer too.
    private async Task<bool> Tell()
    {
        try
        {
            await Social.Instance.UpdatePlayer(_player);
            Log.Info("Player Data Update is completed!");
            return true;
        }
        catch (SocialRequestException e) when (e.HttpStatus > 0)
        {
            Log.Info($"Player data update failed. Reason:{e.Message}");
            return e is { HttpStatus: < 500, ErrorCode: > 0 };
        }
        catch (SocialRequestException e)
        {
            Log.Error(e.Message);
            return false;
        }
    }
}
