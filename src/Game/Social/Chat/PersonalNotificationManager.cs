/*
 * Keeps the player's own channel joined and turns its messages into TeamService signals.
 * InitializeAsync replaces the instance when the player has changed, and needs RarodoChat.Client,
 * so RarodoChat.ConnectAsync has to be called first. The new instance asks for its channel at once
 * if the line is open, otherwise when the connection is next reported. A break clears
 * _isInitialized, which makes the next report join again.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial.Chat;

/// Hears what others decide about the player: accepted into a team, or sent away.
public sealed class PersonalNotificationManager
{
    private const string Tag = "PersonalNotificationManager";

    private static readonly PerGame<PersonalNotificationManager?> _instance = new(static () => null);

    private readonly string _socialId;
    private readonly string _personalChannelId;
    private readonly ChatClient _client;
    private readonly IDisposable _listening;
    private bool _isInitialized;
    private bool _isConnecting;

    private PersonalNotificationManager(string socialId)
    {
        _socialId = socialId;
        _personalChannelId = $"player_{socialId}";
        // Checked before anything is subscribed, so a failure here leaves no handler behind.
        _client = RarodoChat.Client ?? throw new InvalidOperationException("The chat has not been started.");
        _client.MessageCreated += HandlePersonalMessage;
        _listening = RarodoChat.OnConnectionStatusChanged.Listen(HandleConnectionStatusChanged);
        RarodoLog.Log(Tag, $"Created for user: {Discretion.Hidden}");
    }

    /// Listens for whoever plays now.
    public static async Task InitializeAsync()
    {
        string socialId = Social.Instance.GetPlayer().socialId;
        if (string.IsNullOrEmpty(socialId))
        {
            RarodoLog.Log(Tag, "No social ID available");
            return;
        }

        // The same player keeps the instance even if its channel is not joined yet, because the
        // connection listener tries again.
        if (_instance.Value?._socialId == socialId)
            return;

        // The old player's handlers must go first, or both instances would go on listening.
        Dispose();
        _instance.Value = new PersonalNotificationManager(socialId);
        await _instance.Value.ConnectToPersonalChannel();
    }

    public static void Dispose()
    {
        if (_instance.Value is not { } current)
            return;

        current._client.MessageCreated -= current.HandlePersonalMessage;
        current._listening.Dispose();
        _instance.Value = null;
        RarodoLog.Log(Tag, "Disposed");
    }

    private async Task ConnectToPersonalChannel()
    {
        // Keeps a connection report from sending a second request while the first is still on its
        // way.
        if (_isConnecting)
            return;

        _isInitialized = false;
        if (RarodoChat.ConnectionState != WebSocketState.Open)
        {
            RarodoLog.Log(Tag, "RarodoChat not connected, will retry on connection");
            return;
        }

        _isConnecting = true;
        try
        {
            await _client.SendMessageAsync(_personalChannelId, "connect", new { });
            _isInitialized = true;
            RarodoLog.Log(Tag, $"Connected to personal channel: {Discretion.HideInChannel(_personalChannelId)}");
        }
        catch (Exception e)
        {
            // _isInitialized stays false after a failure, so the next report of a connection tries
            // again. Nothing is repeated before that.
            RarodoLog.LogError(Tag, $"Failed to connect: {e.Message}");
        }
        finally
        {
            _isConnecting = false;
        }
    }

    private void HandleConnectionStatusChanged(bool isConnected)
    {
        if (!isConnected)
        {
            _isInitialized = false;
            RarodoLog.Log(Tag, "RarodoChat disconnected");
        }
        else if (!_isInitialized)
        {
            RarodoLog.Log(Tag, "RarodoChat reconnected, reconnecting personal channel");
            ConnectToPersonalChannel().Forget();
        }
    }

    private void HandlePersonalMessage(object? sender, MessageCreatedEventArgs news)
    {
        // The client's event is not limited to this channel, so other news is dropped here.
        if (news.ChannelId != _personalChannelId)
            return;

        // Case does not matter: "KICK" is read as "kick". Types without a case are ignored.
        switch (news.Message.PayloadType.ToLowerInvariant())
        {
            case "kick":
                RarodoLog.Log(Tag, "Received kick notification");
                TeamService.OnDispose.Raise();
                TeamService.OnPlayerKicked.Raise();
                break;
            case "join_accept":
                RarodoLog.Log(Tag, "Received join_accept notification");
                TeamService.OnTeamJoined.Raise();
                break;
        }
    }
}
