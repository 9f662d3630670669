/*
 * Starts a game with one remote switch and reads which channels it joined by itself; the player's
 * id is cut off, and the team switch joins the player's channel twice.
 */
namespace Scurry.Game.Tests.Social;

public sealed class ChatSwitchTests
{
    [Theory]
    [InlineData("", "")]
    [InlineData("rarodo_chat_enabled", "player")]
    [InlineData("rarodo_team_chat_enabled", "player player")]
    public void TheServerSwitchesTheChatOn(string name, string channels)
    {
        var server = new SocialServer.SocialServer();
        using var game = new ChatGame(server, name);
        game.Driver.Wait(0.5f);
        Assert.Equal(channels, string.Join(' ', server.Chat.Heard.Select(frame => $"{frame["channel"]}".Replace($"_{game.SocialId}", ""))));
    }
}
