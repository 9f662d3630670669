/*
 * Fetches the player's inbox and marks items as read, in two layers. InboxService sends the
 * requests through Try, which logs a failure and throws it on as an InboxOperationException.
 * InboxManager calls InboxService, logs what it catches and answers with an empty list or false,
 * so one failed request leaves two log lines.
 */
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Something that was sent to the player.
public sealed class InboxItem : SocialRecord
{
    public int Id;
    public string? OwnerSocialId;
    public string? SenderSocialId;
    public PlayerInfo? SenderPlayerInfo;
    public string? Metadata;
    public string? CreatedAt;
}

public sealed class InboxResponse : SocialRecord
{
    public List<InboxItem>? Items;
}

public sealed class MarkAsReadRequest : SocialBaseData
{
    public int Id;
}

public sealed class InboxOperationException(string message, Exception inner) : Exception(message, inner);

/// The inbox for the rest of the game: whatever fails is logged, and the inbox is empty.
public static class InboxManager
{
    /// <summary>
    /// An empty result may mean an empty inbox or a failure; callers who must tell them apart use
    /// InboxService.
    /// </summary>
    public static async Task<List<InboxItem>> GetInbox()
    {
        try
        {
            return await InboxService.GetInboxAsync();
        }
        catch (Exception e)
        {
            RarodoLog.LogError(nameof(InboxManager), $"Error getting inbox: {e.Message}");
            return [];
        }
    }

    /// False when the server has not heard of it.
    public static async Task<bool> MarkAsRead(int inboxItemId)
    {
        try
        {
            await InboxService.MarkAsReadAsync(inboxItemId);
            return true;
        }
        catch (Exception e)
        {
            RarodoLog.LogError(nameof(InboxManager), $"Error marking inbox item as read: {e.Message}");
            return false;
        }
    }
}

/// The inbox for who wants to know what went wrong.
public static class InboxService
{
    /// <summary>
    /// An answer without data or without Items becomes an empty list, so the result is not null.
    /// </summary>
    public static async Task<List<InboxItem>> GetInboxAsync() =>
        (await Try<InboxResponse>("getting inbox", "retrieve inbox", static () => (GenericResponseOps.Endpoints.GetInboxEp, new SocialBaseData())))?.Items ?? [];

    /// <summary>
    /// The answer's content is ignored; finishing without an exception is the sign of success.
    /// </summary>
    public static Task MarkAsReadAsync(int inboxItemId) => Try<object>(
        "marking inbox item as read",
        "mark inbox item as read",
        () => (GenericResponseOps.Endpoints.InboxReadEp, new MarkAsReadRequest { Id = inboxItemId }));

    /// <summary>
    /// The address and data come from a function so that they are worked out inside the try, and a
    /// failure there is wrapped like one of the request.
    /// </summary>
    private static async Task<T?> Try<T>(string doing, string toDo, Func<(string Url, SocialBaseData Data)> describe)
    {
        try
        {
            var (url, data) = describe();
            // With readsCreated a 201 answer yields its data just as a 200 does.
            return await GenericResponseOps.Ask<T>(url, data, RemoteConfig.GetInt("inbox_base_timeout", 30), readsCreated: true);
        }
        catch (Exception e)
        {
            RarodoLog.LogError(nameof(InboxService), $"Error {doing}: {(e as SocialRequestException)?.MessageWithCode ?? e.Message}");
            throw new InboxOperationException($"Failed to {toDo}", e);
        }
    }
}
