/*
 * Plays the meteor hunt on its page: the tour, flying tokens, leaving at awkward moments and
 * random taps. Tests prepare the hunt through HuntGame's short cuts, open the menu, and then act
 * through the driver, with waits that give the page time to confirm a match. Results are read from
 * the stored hunt as well as from the screen. Each test case gets its own instance from xUnit, and
 * so its own game, which Dispose ends.
 */
using Scurry.Game.App;
using Scurry.Game.Events.MeteorHunt;
using static Scurry.Game.Tests.Events.HuntGame;
using static Scurry.Game.Tests.Events.WeeksGame;

namespace Scurry.Game.Tests.Events;

/// The hunt as the player sees it.
public sealed class MeteorHuntPageTests : IDisposable
{
    private readonly HuntGame _game = new();

    private Driver Player => _game.Game.Driver;

    /// <summary>
    /// Looked up at each use, because restarts and a new menu replace the scene's objects. It is
    /// null while no such page exists.
    /// </summary>
    private MeteorHuntOverlay Page => _game.Game.Loop.Scenes.First<MeteorHuntOverlay>()!;

    public void Dispose() => _game.Dispose();

    /// With an earlier hunt's rewards, so that a bonus stage would be due. The prizes close with a tap beside them, also
    /// where the page's cross is otherwise.
    [Theory]
    [InlineData(60, 1700)]
    [InlineData(997, 83)]
    public void TheFirstHuntIsShown(float besideX, float besideY)
    {
        // Cells 1, 3 and 5 pay 20 gems and the second round adds none. Opening the menu with the
        // tour unseen brings the tokens from 1 to 5 and leaves the gems as they are.
        Begin(tokens: 9);
        Play(1, 3, 5);
        Play(0, 1, 2);
        Hunt.CurrentTokenCount = 1;
        (Hunt.LastBonusRewardMilestone, Hunt.CurrentGemMultiplierIndex, Hunt.CurrentStageIndex) = (0, 1, 0);
        _game.OpenMenu(isToured: false);
        Assert.Equal((5, 20), (Hunt.CurrentTokenCount, Hunt.CurrentGemCount));

        Player.Tap("Meteor Hunt");
        Player.Wait(3);
        // Cells are opened in order until the second stage is complete. A pending match gets 5
        // seconds instead of half a second, as the page must show and confirm it before the board
        // changes.
        for (int cell = 0; Hunt.CompletedStageIDs.Count < 2; cell++)
        {
            Open(cell);
            Player.Wait(Hunt.PendingMatch == null ? 0.5f : 5);
        }

        Player.Tap(Page.ProgressBar);
        Player.Wait(2);
        Assert.NotNull(Page.Prizes);
        // With the prizes open, one "Close" may be on screen, or a tap on that text would be
        // ambiguous.
        Assert.Single(Player.Texts, static text => text.Text == "Close");
        Player.Tap(besideX, besideY);
        // The tour points at these four places in turn and moves on with a tap on each.
        foreach (var place in new[] { Page.TokenCounter, Page.TokenMultiplierScale, Page.GemMultiplierButton, Page.ShuffleButton })
        {
            Player.Wait(3);
            Player.Tap(place);
        }

        Player.Wait(3);
        Assert.True(ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntTutorial);
        Assert.Equal((true, 1, false), (Hunt.IsStageShuffled, Hunt.CurrentGemMultiplierIndex, Hunt.IsBonusStage));
        Assert.Equal(5 * 3, Hunt.CurrentTokenCount);
        // The step number is the last part of a log line. Comparing the whole sequence catches a
        // step that is missing, repeated or out of order.
        Assert.Equal(Enumerable.Range(1, 10).Select(static step => $"tutorial_step: {step}"),
            _game.Game.LogLines.Where(static line => line.Text.Contains("Event: meteor_hunt_tutorial")).Select(static line => line.Text.Split(", ")[^1]));
    }

    /// <summary>
    /// The tour is left with a match still pending. The tokens are then set to 0, so that a second
    /// gift on the next visit would show.
    /// </summary>
    [Fact]
    public void ATourThatIsLeftGivesItsTokensOnce()
    {
        Begin(tokens: 0);
        _game.OpenMenu(isToured: false);
        Player.Tap("Meteor Hunt");
        Player.Wait(3);
        for (int cell = 0; Hunt.PendingMatch == null; cell++)
        {
            Open(cell);
            Player.Wait(0.5f);
        }

        Player.Tap("Close");
        Hunt.CurrentTokenCount = 0;
        _game.Restart(day: 0.1);
        _game.OpenMenu(isToured: false);
        Assert.Equal(0, Hunt.CurrentTokenCount);
    }

    [Fact]
    public void TokensFlyToTheHuntAndWinsInARowAreTold()
    {
        // Two wins bring 1 and 2 tokens, 3 together, and "x3" is what the next win would bring.
        // Once they have arrived, nothing is pending.
        Begin(tokens: 0);
        Win(2);
        _game.OpenMenu();
        Assert.True(Player.WaitUntil(() => Player.Find("x3") != null, seconds: 4));
        Assert.Equal((3, 0), (Hunt.CurrentTokenCount, Hunt.PendingTokens));
    }

    /// Who leaves in the middle of a match has it all the same. Who leaves a hunt that is over is asked once more.
    [Fact]
    public void LeavingCostsNothing()
    {
        Begin(tokens: 6).ShuffleStage();
        _game.OpenMenu();
        Player.Tap("Meteor Hunt");
        Player.Wait(1);
        foreach (int cell in new[] { 1, 3, 5 })
            Open(cell);

        // The wait is too short for the page to finish the match, so closing has to settle it: 20
        // gems, 3 of 6 tokens spent, and a new board not yet shuffled.
        Player.Wait(0.6f);
        Player.Tap("Close");
        Assert.Equal((20, 3, false), (Hunt.CurrentGemCount, Hunt.CurrentTokenCount, Hunt.IsStageShuffled));

        // The hunt is now over and its page comes up with the menu, without a tap on its button.
        // "Keep playing" holds on to the old hunt. "Home" gives it up, and the 3 remaining tokens
        // with it, for the new week's hunt.
        _game.Pass(days: 7);
        _game.OpenMenu();
        Player.Tap("Close");
        Player.Wait(0.5f);
        Player.Tap("Keep playing");
        Player.Wait(0.5f);
        Assert.Equal("Hunt_02032026", Hunt.EventID);
        Player.Tap("Close");
        Player.Wait(0.5f);
        Player.Tap("Home");
        Assert.Equal(("Hunt_09032026", 0), (Hunt.EventID, Hunt.CurrentTokenCount));
        Player.Wait(1);
        Player.Tap("Play");
        Assert.True(Player.WaitUntil(static () => ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel), seconds: 2));
    }

    /// Taps anywhere, weeks that end, and games that are closed at any moment.
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void NobodyGetsStuckOrIsPaidTwice(int seed)
    {
        // The seed repeats the same choices, so a failure can be replayed.
        var random = new Random(seed);
        Begin(tokens: 60);
        for (int visit = 0; visit < 6; visit++)
        {
            _game.OpenMenu();
            // The entry may be missing or not tappable, depending on where the last visit ended.
            if (Player.Find("Meteor Hunt") is { IsButton: true })
                Player.Tap("Meteor Hunt");

            for (int i = 0; i < 60; i++)
            {
                Player.Tap(random.Next(1080), random.Next(340, 1920));
                Player.Wait(random.NextSingle() * 0.6f);
                Assert.True(Hunt.CurrentTokenCount >= 0 && Hunt.ClaimedRewardIndices.Distinct().Count() == Hunt.ClaimedRewardIndices.Count);
            }

            // Restart sets the day counted from the game's start, so it can also turn the clock
            // back after Pass has moved it on.
            if (random.Next(2) == 0)
                _game.Restart(day: 3 * visit);
            else
                _game.Pass(days: random.Next(4));
        }
    }

    private void Open(int cell) => Player.Tap(_game.Game.Loop.Scenes.First<MeteorBoardView>()!.Items[cell]);
}
