/*
 * Loads a page of the team's chat by pairing a request over the socket with the answer that comes
 * back as an event. GetHistoryAsync fetches the join requests meanwhile, and Merge puts both
 * together, adds what is new to _messages and returns the page.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial.Chat;

public sealed partial class TeamChatManager
{
    private const float LongestHistoryRequest = 10;

    private bool _isLoadingHistory;

    /// The newest messages, or those before a message. Join requests come last. Throws when it is cancelled or takes too long.
    public async Task<List<ChatMessage>> GetHistoryAsync(int limit = 100, string fromMessageId = "", CancellationToken token = default)
    {
        if (!IsUsable)
        {
            OnChatError.Raise("Connection Error", "Not connected to chat");
            return [];
        }

        // Answers are matched by channel alone, so a second request could take the first one's
        // answer. An empty list here does not mean that there is no history.
        if (_isLoadingHistory)
            return [];

        _isLoadingHistory = true;
        var answer = new TaskCompletionSource<HistoryDeliveredPayload>();
        // Must come before sending, or a quick answer would be lost.
        _client.HistoryReceived += Hear;
        try
        {
            var sending = _client.SendMessageAsync(
                _channelId,
                "history_requested",
                new { from_message_id = fromMessageId, limit, request_id = $"{Guid.NewGuid()}" });
            // Started before the sending is awaited, so both run at once. It catches its own
            // failures, so they can't spoil the history.
            var joinRequests = GetJoinRequestsInParallel();
            await sending;
            var history = await answer.Task.Within(LongestHistoryRequest, token);
            return Merge(history, await joinRequests);
        }
        catch (Exception e) when (e is OperationCanceledException or TimeoutException)
        {
            RarodoLog.Log(Tag, "History request timed out");
            RarodoLog.Log(Tag, $"History request canceled: {e.Message}");
            // A timeout is passed on as a cancellation too, so callers have one type to catch.
            throw new OperationCanceledException(e.Message, e, token);
        }
        catch (Exception e)
        {
            OnChatError.Raise("History Error", $"Failed to get message history: {e.Message}");
            return [];
        }
        finally
        {
            _client.HistoryReceived -= Hear;
            _isLoadingHistory = false;
        }

        void Hear(object? sender, HistoryReceivedEventArgs news)
        {
            if (news.ChannelId == _channelId)
                answer.TrySetResult(news.History);
        }
    }

    private List<ChatMessage> Merge(HistoryDeliveredPayload history, List<JoinRequestMessage> joinRequests)
    {
        List<ChatMessage> page =
        [
            .. (history.Messages ?? []).OfType<MessageContentPayload>().Select(ConvertPayloadToChatMessage).OfType<ChatMessage>().Where(static message => message is not JoinRequestMessage),
            .. joinRequests,
        ];

        var known = _messages.Select(static message => message.ID).ToHashSet();
        // Add gives false for a known ID, which also drops doubles within the page. The returned
        // page still holds them.
        _messages.AddRange(page.Where(message => known.Add(message.ID)));
        SortJoinRequests();
        return page;
    }
}
