/*
 * Opens the chat's WebSocket and reopens it after a break. ConnectAsync builds the client on its
 * first call, then Connect waits until the client reports a status or the time is up. Status
 * changes reach HandleChatClientConnectionStatusChanged, which passes them on through
 * OnConnectionStatusChanged and starts a reconnection run unless an attempt or a run is already
 * going on. That run waits longer and longer between its own calls of ConnectAsync. The client,
 * the connecting flag and the current run are shared through one Line.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial.Chat;

/// The game's one line to the chat server. When it breaks, it comes back by itself, unless the server stays away for long.
public static class RarodoChat
{
    private const string Tag = "RarodoChat";
    /// <summary>
    /// The waits are 2, 4, 8, 16 and 30 seconds, so a run gives up after a minute of waiting plus
    /// the time its attempts take.
    /// </summary>
    private const int MaxReconnectionAttempts = 5;
    private const int ReconnectionMaxDelayMs = 30000;
    /// <summary>
    /// In seconds, for the opening and the wait for the first status together.
    /// </summary>
    private const float LongestConnect = 15;

    private static readonly PerGame<Line> _line = new(static () => new Line());

    public static readonly Signal<bool> OnConnectionStatusChanged = new();

    /// Null before the first attempt to connect.
    public static ChatClient? Client => _line.Value.Client;

    public static WebSocketState ConnectionState => Client?.ConnectionState ?? WebSocketState.Closed;

    public static bool IsInitialized => Client != null;

    public static bool IsAttemptingReconnection => _line.Value.Reconnection != null;

    private static bool IsOpen => ConnectionState == WebSocketState.Open;

    private static bool IsConnecting
    {
        get => _line.Value.IsConnecting;
        set => _line.Value.IsConnecting = value;
    }

    /// True when the line is open at the end. Never fails.
    public static async Task<bool> ConnectAsync()
    {
        RarodoLog.Log(Tag, "ConnectAsync called");
        if (!IsInitialized)
        {
            RarodoLog.Log(Tag, "ConnectAsync: Not initialized, initializing now");
            InitializeWebSocket();
        }

        // A second caller does not wait for the attempt in progress. Its false means "not open
        // yet", not that the attempt has failed.
        if (IsConnecting)
        {
            RarodoLog.Log(Tag, "ConnectAsync: Connection already in progress.");
            return false;
        }

        if (IsOpen)
        {
            RarodoLog.Log(Tag, "ConnectAsync: Already connected.");
            return true;
        }

        IsConnecting = true;
        // Set only if the line did open, so that a break during the attempt can be told from a
        // refusal.
        bool wasOpen = false;
        try
        {
            string socialId = OwnSocialId();
            string url = Address(socialId);
            RarodoLog.Log(Tag, $"Connecting to WebSocket: {Discretion.HideInUrl(url)}");
            wasOpen = await Connect(Client!, url, socialId);
        }
        catch (Exception e)
        {
            // A missing player ID or a missing chat server ends here too, and the caller just gets
            // false.
            RarodoLog.LogError(Tag, $"ConnectAsync: Pre-connection error: {e.Message}");
        }

        IsConnecting = false;
        // The status handler skips breaks while IsConnecting is set, so one that came after the
        // opening is made up for here. A line that never opened starts no run.
        if (wasOpen && !IsOpen)
            Reconnect();

        return IsOpen;
    }

    /// <summary>
    /// Runs before the first attempt only, since the client it stores makes IsInitialized true.
    /// Later attempts use the same client, so the handlers are attached once.
    /// </summary>
    private static void InitializeWebSocket()
    {
        RarodoLog.Log(Tag, "Initialize called");
        RarodoLog.Log(Tag, "Creating WebSocket client instance...");
        var socket = new WebSocketClient();
        socket.OnError += static message => RarodoLog.LogError(Tag, $"Native WebSocket error: {message}");
        GameLoop.Current.Ended += socket.Dispose;

        RarodoLog.Log(Tag, "Creating ChatClient instance...");
        var client = new ChatClient(socket);
        client.ConnectionStatusChanged += HandleChatClientConnectionStatusChanged;
        client.ErrorOccurred += static (_, error) =>
            RarodoLog.LogError(Tag, $"ChatClient Error: {error.Title} - {error.Message}. Current State: {ConnectionState}");
        _line.Value.Client = client;
        RarodoLog.Log(Tag, "Initialized successfully");
    }

    /// <summary>
    /// Throws rather than returning an empty ID, which stops ConnectAsync before an address is
    /// built.
    /// </summary>
    private static string OwnSocialId()
    {
        string socialId = Social.Instance.GetPlayer().socialId;
        if (socialId.Length > 0)
            return socialId;

        RarodoLog.LogError(Tag, "ConnectAsync: Player social ID is empty.");
        throw new InvalidOperationException("Player social ID is empty for ConnectAsync.");
    }

    /// <summary>
    /// The player is named in the query only: the token is made without a socialId and so lacks
    /// that claim. The result holds the token, so log it only through Discretion.HideInUrl.
    /// </summary>
    private static string Address(string socialId)
    {
        var core = RarodoCore.Instance!;
        string token = JwtHelper.GenerateJwtToken(core.userId, core.gameID, core.gameSecret);
        return $"{GetChatUrl()}/ws/os?social_id={socialId}&token={token}";
    }

    /// The host may be given as a web address.
    private static string GetChatUrl()
    {
        bool isProduction = Social.Instance.SocialConfig.rarodoEnvironment == RarodoEnvironment.Production;
        string url = (isProduction ? SocialConst.Production : SocialConst.Development).ChatEp;
        if (LocalBackend.IsLocal(new Uri(url)))
            throw new InvalidOperationException("There is no chat server.");

        // Only the first four letters are replaced, so "https" turns into "wss" and "http" into
        // "ws". An address that starts otherwise is used as it is.
        return url.StartsWith("http", StringComparison.Ordinal) ? $"ws{url[4..]}" : url;
    }

    /// True when the line was open, however short.
    private static async Task<bool> Connect(ChatClient client, string url, string socialId)
    {
        var outcome = new TaskCompletionSource<ConnectionStatusEventArgs>();
        // Subscribed before the opening, so that a status reported during client.ConnectAsync is
        // not missed. The first status decides; TrySetResult ignores later ones.
        client.ConnectionStatusChanged += Hear;
        try
        {
            await Open().Within(LongestConnect);
            RarodoLog.Log(Tag, "ConnectAsync: Connection successful.");
        }
        catch (TimeoutException)
        {
            RarodoLog.LogError(Tag, "ConnectAsync: Connection attempt timed out.");
            return false;
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"ConnectAsync: Error during connection attempt: {e.Message} - {e.StackTrace}");
            return false;
        }
        finally
        {
            client.ConnectionStatusChanged -= Hear;
        }

        // The line is open by now. If joining the player's channel fails, that is logged and the
        // result stays true, so ConnectAsync still looks for a break.
        try
        {
            await client.SendMessageAsync($"player_{socialId}", "connect", new { });
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"ConnectAsync: Error during connection attempt: {e.Message} - {e.StackTrace}");
        }

        return true;

        void Hear(object? sender, ConnectionStatusEventArgs status) => outcome.TrySetResult(status);

        // A refused attempt is not told as a change of status, so that only the time limit ends it.
        async Task<bool> Open()
        {
            await client.ConnectAsync(url, socialId);
            var status = await outcome.Task;
            if (!status.IsConnected)
                throw new ConnectionException($"ConnectInternalAsync: WebSocket connection failed. Reason from ChatClient: {status.Reason}");

            RarodoLog.Log(Tag, "ConnectInternalAsync: Connection reported as successful by ChatClient.");
            return true;
        }
    }

    private static void HandleChatClientConnectionStatusChanged(object? sender, ConnectionStatusEventArgs status)
    {
        RarodoLog.Log(Tag, $"HandleChatClientConnectionStatusChanged: IsConnected={status.IsConnected}, Reason='{status.Reason}'. Current State: {ConnectionState}, ExplicitDisconnect: False");
        OnConnectionStatusChanged.Raise(status.IsConnected);
        // Ending the run here does not stop the attempt that brought the connection: the token is
        // used for the waits only, and ConnectAsync does not take it.
        if (status.IsConnected)
        {
            EndReconnection();
            RarodoLog.Log(Tag, "Connection established. Reconnection process reset.");
        }
        else if (IsConnecting || IsAttemptingReconnection)
        {
            // Whoever is at work deals with the break: ConnectAsync checks the line at its end,
            // and a run goes on to its next attempt.
            RarodoLog.Log(Tag, $"Skipping reconnection. Initialized=True, Connecting={IsConnecting}, AttemptingRec={IsAttemptingReconnection}, ExplicitDisc=False");
        }
        else
        {
            RarodoLog.Log(Tag, "Connection lost. Initiating reconnection process due to ChatClient status change.");
            Reconnect();
        }
    }

    private static void Reconnect()
    {
        // Cancels the run before, so that two loops do not wait side by side.
        EndReconnection();
        // Stored before the loop starts, so IsAttemptingReconnection is already true when the next
        // status arrives.
        var run = _line.Value.Reconnection = new CancellationTokenSource();
        StartReconnectionLoopAsync(run).Forget();
    }

    /// <summary>
    /// Does nothing when no run is set. A cancelled loop notices it at its wait and ends by
    /// OperationCanceledException.
    /// </summary>
    private static void EndReconnection()
    {
        _line.Value.Reconnection?.Cancel();
        _line.Value.Reconnection = null;
    }

    /// <summary>
    /// Nobody awaits this task, so failures are caught and logged here. It gets its own run as an
    /// argument to tell it from a newer one at the end.
    /// </summary>
    private static async Task StartReconnectionLoopAsync(CancellationTokenSource run)
    {
        RarodoLog.Log(Tag, "Starting Reconnection Loop.");
        try
        {
            if (!await TryAgainAndAgain(run.Token))
                RarodoLog.LogError(Tag, "Max reconnection attempts reached. Stopping reconnection process.");
        }
        catch (OperationCanceledException)
        {
            RarodoLog.Log(Tag, "Reconnection delay task was cancelled.");
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Error in reconnection loop: {e.Message}");
        }

        // A connection that broke at once has called for a new run already.
        if (_line.Value.Reconnection == run)
            _line.Value.Reconnection = null;
    }

    /// False when all attempts were in vain.
    private static async Task<bool> TryAgainAndAgain(CancellationToken token)
    {
        for (int attempt = 1; attempt <= MaxReconnectionAttempts; attempt++)
        {
            // Doubles with each attempt: the first gives 2000 ms, the fourth 16000, and the fifth
            // would give 32000 but is cut to 30000.
            int delay = Math.Min((1 << attempt) * 1000, ReconnectionMaxDelayMs);
            RarodoLog.Log(Tag, $"Reconnection attempt {attempt}/{MaxReconnectionAttempts}. Waiting {delay}ms.");
            await Wait.Seconds(delay / 1000f, token);
            // During the wait another caller may have opened the line or begun to. The run then
            // stops without an attempt of its own.
            if (IsOpen || IsConnecting)
            {
                RarodoLog.Log(Tag, $"Reconnection loop stopping after delay: Cancelled=False, Open={IsOpen}, ExplicitDisconnect=False, IsConnecting={IsConnecting}");
                return true;
            }

            RarodoLog.Log(Tag, $"Reconnection Loop: Attempting ConnectAsync (attempt {attempt}).");
            if (await ConnectAsync())
            {
                RarodoLog.Log(Tag, "Reconnection Loop: ConnectAsync reported success.");
                return true;
            }

            RarodoLog.Log(Tag, $"Reconnection Loop: ConnectAsync attempt {attempt} failed.");
        }

        return false;
    }

    /// <summary>
    /// Holds what changes while the game runs in one object, so that PerGame has a single value to
    /// keep.
    /// </summary>
    private sealed class Line
    {
        public ChatClient? Client;
        public bool IsConnecting;

        /// Set while attempts to reconnect go on.
        public CancellationTokenSource? Reconnection;
    }
}
