/*
 * Checks that a chosen name and picture survive a restart, and that the stored form of a picture
 * is read strictly. For the restart, two games run one after the other on the same data folder,
 * which is deleted once both have ended.
 */
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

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
            ProfileManager.OnPlayerUpdated.Listen(() => updates++);
            game.Driver.Tap("Face 7");
            game.Driver.Tap("Frames");
            game.Driver.Wait(0.1f);
            game.Driver.Tap("Frame 5");
            // The avatar and the frame each report one update as they are tapped, and together are
            // stored as "7-5".
            Assert.Equal(("7-5", 2), (ProfileManager.Player.profilePicture, updates));

            // Typing alone reports nothing. The name is taken over when the panel closes, without
            // its outer spaces, and that is the third update.
            UiInput.Current.Focus = game.Loop.Scenes.First<TextField>();
            UiInput.Current.Text(" Robin ");
            Assert.Equal(2, updates);
            game.Driver.Tap("Close");
            game.Driver.Wait(0.5f);
            Assert.Equal(("Robin", 3), (ProfileManager.Player.playerName, updates));
        }

        using (Open(data))
            Assert.Equal(("Robin", "7-5"), (ProfileManager.Player.playerName, ProfileManager.Player.profilePicture));

        Directory.Delete(data, recursive: true);
    }

    /// <summary>
    /// A picture is two numbers with one hyphen between them. Anything else falls back to 0 and 0
    /// as a whole, even when the first number could be read, as in "7-3-1" or with a number too
    /// large for an int.
    /// </summary>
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
