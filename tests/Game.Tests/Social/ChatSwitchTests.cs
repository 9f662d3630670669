namespace Scurry.Game.Tests.Social;

public sealed class ChatSwitchTests
{
    [Theory]
    [InlineData("", 0)]
    [InlineData("rarodo_chat_enabled", 1)]
    public void TheServerSwitchesTheChatOn(string name, int attempts)
    {
        using var game = new ChatGame(switchedOn: name);
        Assert.Equal(attempts, game.Attempts.Count);
    }
}
