using System.Net;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial;

namespace Scurry.Game.Tests.Social;

public sealed class SmallServiceTests : IDisposable
{
    private readonly SocialGame _game = new();

    public SmallServiceTests() => _game.Init();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void LettersAreReadOnce()
    {
        var sender = _game.Server.Players.Of("friend");
        sender.PlayerName = "Otter";
        // The letter goes straight into the server's post, addressed to the user this game runs
        // as.
        _game.Server.Letters.Send(sender, _game.Server.Players.Of(RarodoCore.Instance!.userId), "2026-03-01T10:00:00");

        var letter = Assert.Single(InboxManager.GetInbox().Result);
        Assert.Equal(("Otter", "2026-03-01T10:00:00"), (letter.SenderPlayerInfo!.PlayerName, letter.Metadata));
        Assert.True(InboxManager.MarkAsRead(letter.Id).Result);
        // Has to come before the next GetInbox, since OwnWords reads only the latest request.
        Assert.Equal($$"""{"id":{{letter.Id}}}""", _game.OwnWords());
        Assert.Empty(InboxManager.GetInbox().Result);

        // The second attempt is refused by the server and logged by both service and manager, yet
        // the caller gets false and no exception.
        _game.ExpectError("<InboxService> Error marking inbox item as read: Error 1005: No such letter");
        _game.ExpectError("<InboxManager> Error marking inbox item as read: Failed to mark inbox item as read");
        Assert.False(InboxManager.MarkAsRead(letter.Id).Result);
    }

    [Theory]
    [InlineData(200, "{}", true)]
    [InlineData(201, "", true)]
    [InlineData(204, "", false)]
    public void AnInboxWithoutItemsIsEmpty(int status, string reply, bool isRead)
    {
        _game.ExpectError("<Inbox");
        // One planted reply serves both calls. The list is empty in every row, but marking fails
        // on a 204 and succeeds on a 200 or 201, even with an empty body.
        _game.Network.Answer("/inbox/", reply, (HttpStatusCode)status);
        Assert.Empty(InboxManager.GetInbox().Result);
        Assert.Equal(isRead, InboxManager.MarkAsRead(0).Result);
    }

    [Fact]
    public void HonoursHangOnTheWall()
    {
        string ending = "";
        HonorWall.GrantHonor(7, () => ending += "granted ", reason => ending += reason);
        HonorWall.GetHonors(honors => ending += $"{honors!.Single().id} ", reason => ending += reason);
        // A 201 is a success without a list: honors is null although the body names one, so "none"
        // is added and not "unread".
        _game.Network.Answer("/honorwall", """[{"id":1}]""", HttpStatusCode.Created);
        HonorWall.GetHonors(honors => ending += $"{honors?.Count.ToString() ?? "none"} ", reason => ending += "unread ");
        _game.Network.Answer("/honorwall", """{"error_code":3,"msg":"Closed"}""", HttpStatusCode.BadRequest);
        HonorWall.GetHonors(null, reason => ending += reason);
        Assert.Equal("granted 7 none Closed", ending);
    }

    [Fact]
    public void ReportsOpenAPageThatKnowsWhoReports()
    {
        ReportManager.ReportMessage("a b&c", null);
        ReportManager.ReportPlayer("otter");
        // The token differs from run to run, so it is cut off and the rest compared exactly. The
        // blank and the ampersand in the id arrive escaped, and a null channel stays as an empty
        // value.
        var links = _game.OpenedLinks.ConvertAll(static link => link.AbsoluteUri.Split("&token="));
        Assert.Equal("https://report.test/report_server/report?message_id=a+b%26c&channel=&type=message", links[0][0]);
        Assert.Equal("https://report.test/report_server/report?target_social_id=otter&type=player", links[1][0]);
        // The middle one of the token's dot-separated parts holds the claims.
        string claims = System.Text.Encoding.UTF8.GetString(System.Buffers.Text.Base64Url.DecodeFromChars(links[1][1].Split('.')[1]));
        Assert.Contains($"\"social_id\":\"{SocialGame.Client.GetPlayer().socialId}\"", claims);

        _game.ExpectError("<ReportManager> targetTeamId is null or empty");
        ReportManager.ReportTeam("");
        Assert.Equal(2, links.Count);
        Assert.Contains(_game.LogLines, static line => line.Text.Contains("team_report_null_id"));
    }
}
