using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;
using Scurry.Game.Social;

namespace Scurry.Game.Tests.Screens;

public sealed class ProfileTests
{
    [Fact]
    public void NameAndPictureStayAsChosen()
    {
        string data = Directory.CreateTempSubdirectory("scurry-test-").FullName;
        using (var game = Open(data))
        {
            int updates = 0;
            SocialClient.OnPlayerUpdated.Listen(() => updates++);
            game.Driver.Tap("Face 7");
            game.Driver.Tap("Frames");
            game.Driver.Wait(0.1f);
            game.Driver.Tap("Frame 5");
            Assert.Equal(("7-5", 2), (SocialClient.Player.ProfilePicture, updates));

            UiInput.Current.Focus = game.Loop.Scenes.First<TextField>();
            UiInput.Current.Text(" Robin ");
            Assert.Equal(2, updates);
            game.Driver.Tap("Close");
            game.Driver.Wait(0.5f);
            Assert.Equal(("Robin", 3), (SocialClient.Player.PlayerName, updates));
        }

        using (Open(data))
            Assert.Equal(new Player { PlayerName = "Robin", ProfilePicture = "7-5" }, SocialClient.Player);

        Directory.Delete(data, recursive: true);
    }

    [Theory]
    [InlineData("7-3", 7, 3)]
    [InlineData("", 0, 0)]
    [InlineData(null, 0, 0)]
    [InlineData("7", 0, 0)]
    [InlineData("7-3-1", 0, 0)]
    [InlineData("7--3", 0, 0)]
    [InlineData(" 7-3", 0, 0)]
    [InlineData("7-99999999999", 0, 0)]
    public void PicturesFromElsewhereCanBeRead(string? text, int avatar, int frame) =>
        Assert.Equal(new ProfilePicture(avatar, frame), ProfilePicture.Parse(text));

    private static TestGame Open(string data)
    {
        var game = new TestGame(ScurryGame.FirstScene, data: data);
        LevelCommands.Start(game.Driver, 1);
        ServiceLocator.UIManager.Switch(UITypes.ProfilePanel);
        game.Driver.Wait(1);
        return game;
    }
}
