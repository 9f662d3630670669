/*
 * Ties the chat to the team the player is in now. GetCurrentTeamChatAsync connects, looks up the
 * team and reuses the stored manager, or disposes it and builds another when the team ID differs.
 * The constructor subscribes to the chat client and the connection signal, and
 * InitializeChannelAsync joins the channel by sending "connect". SetAvailable records and
 * announces whether the channel is joined, and a reconnect after a loss joins it again. Dispose
 * takes back the subscriptions and empties the stored state.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial.Chat;

/// The chat of the player's own team, as long as the player belongs to it.
public sealed partial class TeamChatManager
{
    private const string Tag = "TeamChatManager";

    /// <summary>
    /// Null until a team chat has been built, and again after the stored manager is disposed.
    /// </summary>
    private static readonly PerGame<TeamChatManager?> _instance = new(static () => null);
    private static readonly PerGame<bool> _isInitializing = new(static () => false);

    private readonly string _teamId;
    private readonly string _socialId = Social.Instance.GetPlayer().socialId;
    private readonly string _channelId;
    private readonly ChatClient _client;
    private readonly IDisposable[] _listening;
    private bool _isInitialized;
    private bool _isInitializingChannel;
    private bool _isDisposed;

    private TeamChatManager(string teamId)
    {
        _teamId = teamId;
        // Team "42" talks in channel "team_42"; events are compared with this exact text.
        _channelId = $"team_{teamId}";
        RarodoLog.Log(Tag, $"Initializing team chat for team {teamId}");

        // Thrown before the first subscription, so no handler stays behind;
        // GetCurrentTeamChatAsync catches it and returns null.
        _client = RarodoChat.Client ?? throw new InvalidOperationException("The chat has not been started.");
        _client.ConnectionStatusChanged += HandleConnectionStatusChanged;
        _client.ErrorOccurred += HandleChatClientError;
        _client.RequestDenied += HandleRequestDenied;
        _client.MessageCreated += HandleMessageCreated;
        _client.MessageUpdated += HandleMessageUpdated;
        _client.MessageDeleted += HandleMessageDeleted;
        _listening =
        [
            RarodoChat.OnConnectionStatusChanged.Listen(HandleRarodoChatConnectionStatus),
            TeamService.OnDispose.Listen(Dispose),
        ];
    }

    /// True when messages can be sent.
    public Signal<bool> OnChatAvailableStatusChanged { get; } = new();

    /// Title and text, for the player.
    public Signal<string, string> OnChatError { get; } = new();

    /// <summary>
    /// Both parts are needed: a joined channel is of no use on a closed connection, and an open
    /// connection does not mean the channel was joined.
    /// </summary>
    private bool IsUsable => _isInitialized && RarodoChat.ConnectionState == WebSocketState.Open;

    /// Null when the player has no team, or when something failed.
    public static async Task<TeamChatManager?> GetCurrentTeamChatAsync()
    {
        // Callers queue up here a frame at a time, so that two of them do not each build a
        // manager. No await lies between the last check and taking the flag.
        while (_isInitializing.Value)
            await Wait.NextFrame();

        _isInitializing.Value = true;
        try
        {
            if (!RarodoChat.IsInitialized)
                await RarodoChat.ConnectAsync();

            await PersonalNotificationManager.InitializeAsync();
            string? teamId = await TeamManager.GetMyTeamId();
            if (string.IsNullOrEmpty(teamId))
            {
                RarodoLog.Log(Tag, "Player is not in a team");
                return null;
            }

            // The same team keeps its manager along with its messages. With no manager stored the
            // left side is null, which differs from the team ID, so one is built.
            if (_instance.Value?._teamId != teamId)
            {
                _instance.Value?.Dispose();
                _instance.Value = new TeamChatManager(teamId);
            }

            // Held in a local because a disposal during the await below sets the stored value to
            // null.
            var chat = _instance.Value;
            // A failed join does not make the result null: it is reported through OnChatError, the
            // manager is returned, and the next call tries again.
            if (!chat._isInitialized)
                await chat.InitializeChannelAsync();

            return chat;
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Error in GetCurrentTeamChatAsync: {e.Message}");
            return null;
        }
        finally
        {
            // Runs after the early return and after failures too; otherwise later callers would
            // wait in the loop above for ever.
            _isInitializing.Value = false;
        }
    }

    private async Task InitializeChannelAsync()
    {
        // A reconnect and GetCurrentTeamChatAsync can both ask for the join. The second one
        // returns at once, without waiting for the first to finish.
        if (_isInitializingChannel)
        {
            RarodoLog.Log(_channelId, $"Channel initialization for {_channelId} already in progress.");
            return;
        }

        if (IsUsable)
        {
            RarodoLog.Log(_channelId, $"Channel {_channelId} already initialized and RarodoChat is open.");
            SetAvailable(true);
            return;
        }

        if (RarodoChat.ConnectionState != WebSocketState.Open)
        {
            SetAvailable(false);
            OnChatError.Raise("Connection Error", "Chat service not connected for channel initialization.");
            RarodoLog.Log(_channelId, $"Cannot initialize channel {_channelId}, RarodoChat is not open. State: {RarodoChat.ConnectionState}");
            return;
        }

        _isInitializingChannel = true;
        try
        {
            RarodoLog.Log(_channelId, $"Attempting to send 'connect' for channel: {_channelId}.");
            // The channel counts as joined once this completes without throwing; the result is not
            // looked at.
            await _client.SendMessageAsync(_channelId, "connect", new { });
            SetAvailable(true);
            RarodoLog.Log(_channelId, $"Channel 'connect' sent successfully for {_channelId}. Marked as initialized.");
        }
        catch (Exception e)
        {
            SetAvailable(false);
            OnChatError.Raise("Initialization Error", $"Failed to connect to chat channel {_channelId}. Reason: {e.Message}");
            RarodoLog.LogError(_channelId, $"Failed to send 'connect' for channel {_channelId}: {e.Message}");
        }
        finally
        {
            _isInitializingChannel = false;
        }
    }

    private void SetAvailable(bool isAvailable)
    {
        // The player may have left the team while the channel was being joined.
        if (_isDisposed)
            return;

        // Set before the signal, so a listener that sends a message right away already passes the
        // IsUsable check.
        _isInitialized = isAvailable;
        OnChatAvailableStatusChanged.Raise(isAvailable);
    }

    private void HandleRarodoChatConnectionStatus(bool isConnected)
    {
        string chat = $"TeamChatManager (channel: {_channelId})";
        if (!isConnected)
        {
            RarodoLog.Log(_channelId, $"RarodoChat disconnected. {chat} {(_isInitialized ? "marked as" : "was already")} not initialized.");
            // Clearing the flag is what makes the next connect take the last branch and join the
            // channel anew.
            SetAvailable(false);
        }
        else if (_isInitialized)
        {
            RarodoLog.Log(_channelId, $"RarodoChat connected. {chat} was already initialized.");
            SetAvailable(true);
        }
        else
        {
            RarodoLog.Log(_channelId, $"RarodoChat connected. {chat} is not initialized. Attempting to initialize channel.");
            InitializeChannelAsync().Forget();
        }
    }

    /// <summary>
    /// Can withdraw availability but not grant it: connected while the channel is not joined still
    /// gives false, and the join itself has to report true.
    /// </summary>
    private void HandleConnectionStatusChanged(object? sender, ConnectionStatusEventArgs status) =>
        SetAvailable(status.IsConnected && _isInitialized);

    /// <summary>
    /// These errors carry no channel check, so trouble of the client as a whole is shown as well.
    /// </summary>
    private void HandleChatClientError(object? sender, ErrorEventArgs error) => OnChatError.Raise(error.Title, error.Message);

    private void HandleRequestDenied(object? sender, RequestDeniedEventArgs denied)
    {
        if (denied.ChannelId == _channelId)
            OnChatError.Raise("Request Denied", denied.DenialInfo.Reason);
    }

    private void Dispose()
    {
        // The slot is cleared only while it still holds this manager, so a successor stored there
        // is left alone.
        if (_instance.Value == this)
            _instance.Value = null;

        _client.ConnectionStatusChanged -= HandleConnectionStatusChanged;
        _client.ErrorOccurred -= HandleChatClientError;
        _client.RequestDenied -= HandleRequestDenied;
        _client.MessageCreated -= HandleMessageCreated;
        _client.MessageUpdated -= HandleMessageUpdated;
        _client.MessageDeleted -= HandleMessageDeleted;
        foreach (var listening in _listening)
            listening.Dispose();

        // Messages hands out this same list, so whoever kept it sees it become empty.
        _messages.Clear();
        _helpedMessageIds.Clear();
        _claimedMessageIds.Clear();
        _isInitialized = false;
        // A join still waiting for its send ends in SetAvailable, which sees this flag and neither
        // marks nor announces anything.
        _isDisposed = true;
    }
}
