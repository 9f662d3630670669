using System.Net.WebSockets;
using System.Text;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial.Chat;

namespace Scurry.Game.Tests.Social;

public sealed class ChatNonsenseTests
{
    private static readonly string[] _frames =
    [
        """{"type":"message_created","channel":"team_7","payload":{"id":"1","sender":"otter","payload_type":"help_request","payload":{"help_request":{"requested":2,"senders":["a"]}}}}""",
        """{"type":"message_updated","channel":"team_7","payload":{"id":"2","sender":"otter","payload_type":"join_request","payload":{"join_request":{"social_id":"otter"}}}}""",
        """{"type":"message_deleted","channel":"team_7","payload":{"id":"1"}}""",
        """{"type":"acked","channel":"team_7","payload":{"payload_type":"history_delivered","payload":{"messages":[{"payload_type":"text","payload":{"text_message":"Hi"}},null]}}}""",
        """{"type":"denied","channel":"team_7","payload":{"reason":"No"}}""",
    ];

    /// <summary>
    /// The fixed seed gives the same nonsense in each run, so a failure can be repeated.
    /// </summary>
    private readonly Random _random = new(7);

    /// Only faults that the chat does not know of are logged here, and they fail the test.
    [Fact]
    public void AnHourOfNonsenseHarmsNobody()
    {
        using var game = new ChatGame();
        RarodoLog.Level = RarodoLogLevel.Prod;
        // Puts the player into team 7, so that the frames' channel is the one the chat listens to.
        game.Network.Answer("/player", $$$"""{"social_id":"{{{game.SocialId}}}","team":{"team_id":"7"}}""");
        var lines = new List<LocalSocket>();
        game.Answering = lines.Add;
        var chat = game.Finish(TeamChatManager.GetCurrentTeamChatAsync())!;
        Task asking = Task.CompletedTask;
        for (int second = 0; second < 3600; second++)
        {
            if (lines.Count > 0)
                Disturb(lines[^1]);

            if (asking.IsCompleted)
                asking = _random.Next(2) == 0 ? chat.GetHistoryAsync() : chat.SendTextMessageAsync("Hello?");

            // The game stops trying after several failures, so it must be asked again, but not
            // while it is still at it.
            if (!RarodoChat.IsAttemptingReconnection)
                _ = RarodoChat.ConnectAsync();

            game.Loop.Step(0.5f);
            game.Loop.Step(0.5f);
        }

        // At least 100 lines prove that the losses really happened, and more than one a second
        // would mean that the game hammers the server.
        Assert.InRange(lines.Count, 100, 3600);
        Assert.InRange(chat.Messages.Count, 0, 1000);
        game.Answering = null;
        RarodoLog.Level = RarodoLogLevel.Debug;
        game.ExpectError("<");
        lines[^1].Dispose();
        game.Driver.Wait(60);
        int heard = game.Server.Chat.Heard.Count;
        game.Finish(chat.SendTextMessageAsync("At last"));
        Assert.Equal(heard + 1, game.Server.Chat.Heard.Count);
    }

    private void Disturb(LocalSocket line)
    {
        if (line.State != System.Net.WebSockets.WebSocketState.Open)
            return;

        byte[] frame = Encoding.UTF8.GetBytes(_frames[_random.Next(_frames.Length)]);
        // Of twenty cases, one cuts the line, one closes it, one sends zero bytes, three shorten
        // the frame and nine overwrite up to three bytes with JSON signs. The other five leave it
        // whole, so that good frames arrive in between.
        switch (_random.Next(20))
        {
            case 0:
                line.Dispose();
                return;
            case 1:
                line.CloseOutputAsync(WebSocketCloseStatus.InternalServerError, null, default);
                return;
            case 2:
                frame = new byte[_random.Next(100_000)];
                break;
            case < 6:
                frame = frame[.._random.Next(frame.Length)];
                break;
            case < 15:
                for (int i = 0; i < 3; i++)
                    frame[_random.Next(frame.Length)] = (byte)"[]{}0,\":n"[_random.Next(9)];

                break;
        }

        // Half of the frames are marked as binary. One in ten is not marked as the last part, so
        // the next frame is glued to it.
        line.SendAsync(frame, (WebSocketMessageType)_random.Next(2), _random.Next(10) > 0, default);
    }
}
