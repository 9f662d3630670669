/*
 * Follows a team's chat from the server's posts to the messages and events that the player's side
 * gets. The constructor founds a closed team with the player as its leader, adds a friend and
 * leaves two players waiting at the door. Join fetches the chat and writes its events into one
 * list of news, Post speaks as the friend, and Describe shortens a message to a word for
 * comparison. The tests share this setting, so the two waiting players turn up in many expected
 * lists.
 */
using System.Net;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial;
using Scurry.Game.RarodoSocial.Chat;
using Scurry.SocialServer;
using Player = Scurry.SocialServer.Player;
using Team = Scurry.SocialServer.Team;

namespace Scurry.Game.Tests.Social;

public sealed class ChatTeamTests : IDisposable
{
    private readonly ChatGame _game = new();
    /// <summary>
    /// Filled by the listeners that Join adds, in the order in which the events arrive.
    /// </summary>
    private readonly List<string> _news = [];
    private readonly Team _team;
    private readonly Player _me;
    private readonly Player _friend;
    private readonly TeamChatManager _chat;

    /// A team of two, with two more at its door.
    public ChatTeamTests()
    {
        _team = _game.Server.Teams.Find(TeamManager.CreateTeam("Owls", 1, "", TeamType.CLOSED, 0, 20).Result.id!);
        _me = _game.Server.Players.Find(_game.SocialId);
        _friend = Ask("Robin");
        // Robin asked like the others but is put into the team directly, so only otter and badger
        // are left waiting.
        _friend.Team = _team;
        _team.TeamMembers[1].Role = Role.Member;
        Ask("otter");
        Ask("badger");
        // The chat is fetched last, when the team and its requests are complete.
        _chat = Join();
    }

    private string Channel => $"team_{_team.TeamId}";

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(Role.Leader, "1 2 3 otter badger")]
    [InlineData(Role.Member, "1 2 3")]
    public void LeadersSeeInTheHistoryWhoWantsToJoin(Role role, string expected)
    {
        _team.TeamMembers[0].Role = role;
        foreach (string text in new[] { "1", "2", "3" })
            _game.Server.Chat.Post(Channel, _friend, "text", text);

        var history = _chat.GetHistoryAsync();
        // A second call during the first does not wait or ask again; it returns an empty list at
        // once.
        Assert.Empty(_chat.GetHistoryAsync().Result);
        Assert.Equal(expected, string.Join(' ', _game.Finish(history).Select(Describe)));
        Assert.Equal(expected, string.Join(' ', _chat.Messages.Select(Describe)));
        // Without arguments the request names no starting message and asks for 100.
        Assert.Matches("""^history_requested team_t1 \{"from_message_id":"","limit":100,"request_id":"[0-9a-f-]{36}"\}$""", _game.Sent.Last());

        // One message older than "2" is asked for, which is "1".
        var older = _chat.GetHistoryAsync(1, _chat.Messages[1].ID);
        Assert.Equal("1", Describe(_game.Finish(older)[0]));
    }

    [Fact]
    public void AHistoryThatDoesNotComeIsGivenUp()
    {
        _game.ExpectError("Error getting team");
        _game.Server.Mood = Mood.Slow;
        var history = _chat.GetHistoryAsync();
        _game.Driver.Wait(9.5f);
        Assert.False(history.IsCompleted);
        _game.Driver.Wait(1);
        // The request is cancelled after about ten seconds, and the player is not troubled with an
        // error.
        Assert.True(history.IsCanceled);
        Assert.Empty(_news);
    }

    [Fact]
    public void WhatIsSaidIsShownOnceAndInOrder()
    {
        string first = Post("text", "Hello");
        Post("dance", "Nothing that can be shown");
        // This frame only tells the game to look: it then fetches the whole list of requests, so
        // badger appears along with otter.
        Post("join_request", new { social_id = "otter" });
        Post("member_left", new { social_id = "weasel", team_id = "7" });
        _game.Finish(_chat.SendTextMessageAsync(" é "));
        _game.Driver.Wait(0.1f);
        // The unknown "dance" makes no news. The player's own message appears once, although it
        // also comes back from the server, and it keeps its outer spaces.
        Assert.Equal(["new Hello", "new otter", "new badger", "new MEMBER_LEFT", "new  é "], _news);
        // Requests stand after the other messages, though they arrived before two of them.
        Assert.Equal(["Hello", "MEMBER_LEFT", " é ", "otter", "badger"], _chat.Messages.Select(Describe));
        Assert.Equal(("Robin", _friend.SocialId, first), (_chat.Messages[0].Sender!.name, _chat.Messages[0].Sender!.id, _chat.Messages[0].ID));

        // Otter was let in.
        using var joined = TeamService.OnMemberJoined.Listen(accepted => _news.Add($"{accepted.TargetPlayerName}, let in by nobody: {accepted.AutoAccepted}"));
        _game.Finish(TeamManager.GetTeam(_team.TeamId).Result.AcceptJoinRequestAsync(_game.Server.Players.Of("otter").SocialId));
        _game.Driver.Wait(0.1f);
        // The first five entries were checked above. The request vanishes once its acceptance is
        // announced, and then the team hears of its new member.
        Assert.Equal(["new JOIN_ACCEPT", "gone otter", "otter, let in by nobody: False"], _news.Skip(5));
    }

    [Fact]
    public void WhoWantsToJoinStaysWhenTheServerIsSilent()
    {
        _game.Finish(_chat.GetHistoryAsync());
        _game.ExpectError("join requests");
        // The list cannot be fetched now. The requests already known must stay, as an empty answer
        // would wipe them from the leader's view.
        _game.Network.Answer("/team/join_requests", "", HttpStatusCode.BadGateway);
        Post("join_request", new { social_id = "weasel" });
        Assert.Equal(["otter", "badger"], _chat.Messages.Select(Describe));
    }

    [Fact]
    public void TheLogNamesNobody()
    {
        // The steps from here on touch help, history, the player's own channel and a reconnection,
        // so that each has its chance to write an id, a token or the secret into the log.
        string request = Post("help_request", new { requested = 2, received = 0, senders = new[] { _friend.SocialId } });
        _game.Finish(_chat.SendHelpAsync(request));
        _game.Finish(_chat.GetHistoryAsync());
        _game.Server.Chat.Post($"player_{_game.SocialId}", _friend, "join_accept", new { social_id = _friend.SocialId });
        _game.Driver.Wait(0.1f);
        _game.ExpectError("<");
        _game.Server.Chat.Break();
        _game.Driver.Wait(3);

        string log = string.Join('\n', _game.LogLines.Select(static line => line.Text));
        Assert.All([_game.SocialId, _friend.SocialId, RarodoCore.Instance!.userId, _game.Server.Secret, "eyJ"], secret => Assert.DoesNotContain(secret, log));
    }

    [Fact]
    public void WhoHasHelpedIsRemembered()
    {
        string request = Post("help_request", new { requested = 2, received = 0, senders = Array.Empty<string>() });
        string present = Post("reward", new { reward_id = "coins", max_receiver = 1, receivers = Array.Empty<string>() });
        _game.Finish(_chat.SendHelpAsync(request));
        _game.Finish(_chat.ClaimRewardAsync(present));
        var help = Assert.IsType<HelpMessage>(_chat.Messages[0]);
        // Nothing is fetched anew: the acknowledged help raises the received count from 0 to 1 and
        // adds the player to the senders.
        Assert.Equal((2, 1, _game.SocialId, true), (help.Max, help.Received, help.Senders.Single(), help.IsHelpedByMe));
        Assert.True(Assert.IsType<RewardMessage>(_chat.Messages[1]).IsClaimedByMe);

        // Nobody takes a present twice.
        _game.ExpectError("for message ID");
        _game.Finish(_chat.ClaimRewardAsync(present));
        // The denial is told at once, but it does not end the wait for an acknowledgment. The same
        // claim therefore fails a second time about ten seconds later, within the 20 that Finish
        // allows.
        Assert.Equal(["error Request Denied: Too late", "error Send Error: Failed to claim reward. Reason: Server acknowledgment timed out"], _news.TakeLast(2));
    }

    [Fact]
    public void MistakesAreToldAndNotSent()
    {
        int sent = _game.Sent.Count();
        _ = _chat.SendTextMessageAsync("  ");
        _ = _chat.RequestHelpAsync(0);
        _ = _chat.GrantRewardAsync(0, "coins");
        _ = _chat.SendHelpAsync("");
        _game.ExpectError("<");
        _game.Server.Mood = Mood.HangingUp;
        _game.Server.Chat.Break();
        _game.Driver.Wait(0.1f);
        // The amount is valid, but the line is down. Such a request is refused with an error and
        // not kept for later.
        _ = _chat.RequestHelpAsync(1);
        Assert.Equal(
            [
                "error Input Error: Message cannot be empty",
                "error Input Error: Help request amount must be positive",
                "error Input Error: Reward max receiver amount must be positive",
                "error Input Error: Target message ID is required",
                "available False",
                "error Connection Error: Not connected to chat",
            ],
            _news.Distinct());

        // The team's channel is joined again, and what was said is still there.
        _game.Server.Mood = Mood.Good;
        _game.Driver.Wait(3);
        Assert.Equal("available True", _news[^1]);
        // Since the count was taken the server has heard greetings and nothing else, so none of
        // the five calls got through. They are sorted because their order is free.
        Assert.Equal(
            [$"connect {Channel} {{}}", $"connect player_{_game.SocialId} {{}}", $"connect player_{_game.SocialId} {{}}"],
            _game.Sent.Skip(sent).OrderDescending());
    }

    [Fact]
    public void WhoAsksForTheChatWhileTheLineIsDownGetsTheSameOne()
    {
        Post("text", "Hello");
        _game.ExpectError("<");
        _game.Server.Chat.Break();
        _game.Driver.Wait(0.1f);
        Assert.Same(_chat, _game.Finish(TeamChatManager.GetCurrentTeamChatAsync()));

        // The first pause after a loss is two seconds, so the line is back by now. The same chat
        // goes on and still holds the old message.
        _game.Driver.Wait(3);
        Post("text", "Back again");
        Assert.Equal(["Hello", "Back again"], _chat.Messages.Select(Describe));
    }

    [Fact]
    public void WhoIsSentAwayHearsNoMore()
    {
        using var disposed = TeamService.OnDispose.Listen(() => _news.Add("dispose"));
        using var kicked = TeamService.OnPlayerKicked.Listen(() => _news.Add("kicked"));
        // A kick in another player's channel must not touch this one. Should it have an effect
        // later, the exact list below would show it.
        _game.Server.Chat.Post("player_somebody", _friend, "kick", new { });
        Assert.Empty(_news);
        _game.Server.Chat.Post($"player_{_game.SocialId}", _friend, "kick", new { });
        _game.Driver.Wait(0.1f);
        Post("text", "Good riddance");
        // The chat is taken down before the player is told, and the text posted afterwards no
        // longer arrives.
        Assert.Equal(["dispose", "kicked"], _news);

        var next = Join();
        // Another team means another chat object. The earlier one stays silent from then on, even
        // when its team is the player's again.
        _me.Team = new Team("t2");
        Assert.NotSame(next, Join());
        _me.Team = _team;
        Post("text", "Where are you?");
        Assert.Empty(next.Messages);
    }

    private static string Describe(ChatMessage message) => message switch
    {
        TextMessage text => text.Text,
        JoinRequestMessage request => request.RequestingPlayerName,
        _ => $"{message.Type}",
    };

    private TeamChatManager Join()
    {
        var chat = _game.Finish(TeamChatManager.GetCurrentTeamChatAsync())!;
        // Asking twice must give one object, or messages would be split between two.
        Assert.Same(chat, _game.Finish(TeamChatManager.GetCurrentTeamChatAsync()));
        // The listeners stay on the chat, so calling Join again while this chat is current would
        // add them a second time.
        chat.OnNewMessage.Listen(message => _news.Add($"new {Describe(message)}"));
        chat.OnMessageDelete.Listen(message => _news.Add($"gone {Describe(message)}"));
        chat.OnChatError.Listen((title, text) => _news.Add($"error {title}: {text}"));
        chat.OnChatAvailableStatusChanged.Listen(isAvailable => _news.Add($"available {isAvailable}"));
        _game.Driver.Wait(0.1f);
        return chat;
    }

    private string Post(string kind, object content)
    {
        string id = _game.Server.Chat.Post(Channel, _friend, kind, content);
        // Lets the post reach the game, so that the caller can look at the news right away.
        _game.Driver.Wait(0.1f);
        return id;
    }

    /// <summary>
    /// The team is closed, so joining leaves a request at its door and no membership. The name is
    /// set because Describe shows it for requests.
    /// </summary>
    private Player Ask(string name)
    {
        var player = _game.Server.Players.Of(name);
        player.PlayerName = name;
        Teams.Join(player, _team);
        return player;
    }
}
