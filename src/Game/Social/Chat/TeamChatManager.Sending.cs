/*
 * Sends what the player does in the team chat: texts, help requests, rewards, and answers to
 * messages of others. Each public method hands over an Operation with its wording, a payload and,
 * for bad input, a mistake. Send checks the mistake, then the connection, then waits for the
 * server's acknowledgment, and reports failures through OnChatError. Help and claims pass through
 * Answer, which marks the target message only after that acknowledgment.
 */
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial.Chat;

public sealed partial class TeamChatManager
{
    /// <summary>
    /// The bool from Send is hidden behind a plain Task, so a caller learns of a refused or failed
    /// message through OnChatError and not from the result.
    /// </summary>
    public Task SendTextMessageAsync(string text, CancellationToken token = default) => Send(
        new(nameof(SendTextMessageAsync), "new_message", "from server", "send message"),
        new { body = text },
        string.IsNullOrWhiteSpace(text) ? "Message cannot be empty" : null,
        token);

    public Task RequestHelpAsync(int requested, CancellationToken token = default) => Send(
        new(nameof(RequestHelpAsync), "request_help", "for help request", "send help request"),
        new { requested },
        requested <= 0 ? "Help request amount must be positive" : null,
        token);

    public Task GrantRewardAsync(int maxReceiver, string? rewardId, CancellationToken token = default) => Send(
        new(nameof(GrantRewardAsync), "grant_reward", "for send reward", "grant reward request"),
        new { max_receiver = maxReceiver, reward_id = rewardId },
        maxReceiver <= 0 ? "Reward max receiver amount must be positive" : null,
        token);

    public Task SendHelpAsync(string targetMessageId, CancellationToken token = default) => Answer<HelpMessage>(
        new(nameof(SendHelpAsync), "send_help", "for help", "send help"), targetMessageId, _helpedMessageIds, static request => request.Help(), token);

    public Task ClaimRewardAsync(string targetMessageId, CancellationToken token = default) => Answer<RewardMessage>(
        new(nameof(ClaimRewardAsync), "claim_reward", "for reward claim", "claim reward"), targetMessageId, _claimedMessageIds, static reward => reward.Claim(), token);

    /// Answers a message, and remembers it even when the message comes later.
    private async Task Answer<T>(Operation operation, string targetMessageId, HashSet<string> answered, Action<T> mark, CancellationToken token)
        where T : ChatMessage
    {
        string? mistake = string.IsNullOrEmpty(targetMessageId) ? "Target message ID is required" : null;
        // Nothing is remembered or marked unless the server has acknowledged the answer.
        if (!await Send(operation, new { target_message_id = targetMessageId }, mistake, token))
            return;

        // Added before the search, so the mark is not lost when the message is missing from the
        // list; its conversion looks the ID up later.
        answered.Add(targetMessageId);
        if (_messages.Find(message => message.ID == targetMessageId) is T message)
        {
            mark(message);
            OnMessageUpdate.Raise(message);
        }
    }

    /// True when the server has taken it.
    private async Task<bool> Send(Operation operation, object payload, string? mistake, CancellationToken token)
    {
        // Input is checked before the connection, so an empty text is reported as an input error
        // even when offline.
        if (mistake != null)
        {
            OnChatError.Raise("Input Error", mistake);
            return false;
        }

        if (!IsUsable)
        {
            OnChatError.Raise("Connection Error", "Not connected to chat");
            return false;
        }

        try
        {
            // A null result means that no acknowledgment came, which counts as a failure although
            // nothing was thrown.
            if (await _client.SendMessageAsync(_channelId, operation.Type, payload, waitForAck: true, token) != null)
                return true;

            OnChatError.Raise("Send Error", $"Failed to receive acknowledgment {operation.Missing}");
        }
        catch (OperationCanceledException e)
        {
            RarodoLog.Log(Tag, $"{operation.Name} canceled: {e.Message}");
            // Passed on without an OnChatError, and it leaves Answer before the ID is remembered.
            throw;
        }
        catch (Exception e)
        {
            OnChatError.Raise("Send Error", $"Failed to {operation.Attempt}. Reason: {e.Message}");
        }

        return false;
    }

    /// With the words for an answer that is missing and for an attempt that failed.
    private sealed record Operation(string Name, string Type, string Missing, string Attempt);
}
