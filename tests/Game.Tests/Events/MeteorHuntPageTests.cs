using Scurry.Game.App;
using Scurry.Game.Events.MeteorHunt;
using static Scurry.Game.Tests.Events.HuntGame;

namespace Scurry.Game.Tests.Events;

/// The hunt as the player sees it.
public sealed class MeteorHuntPageTests : IDisposable
{
    private readonly HuntGame _game = new();

    private Driver Player => _game.Game.Driver;

    private MeteorHuntOverlay Page => _game.Game.Loop.Scenes.First<MeteorHuntOverlay>()!;

    public void Dispose() => _game.Dispose();

    /// With an earlier hunt's rewards, so that a bonus stage would be due.
    [Fact]
    public void TheFirstHuntIsShown()
    {
        Begin(tokens: 9);
        Play(1, 3, 5);
        Play(0, 1, 2);
        Hunt.CurrentTokenCount = 1;
        (Hunt.LastBonusRewardMilestone, Hunt.CurrentGemMultiplierIndex) = (0, 1);
        _game.OpenMenu(isToured: false);
        Assert.Equal((5, 20), (Hunt.CurrentTokenCount, Hunt.CurrentGemCount));

        Player.Tap("Meteor Hunt");
        Player.Wait(3);
        for (int cell = 0; Hunt.CompletedStageIDs.Count < 2; cell++)
        {
            Open(cell);
            Player.Wait(Hunt.PendingMatch == null ? 0.5f : 5);
        }

        Player.Tap(Page.ProgressBar);
        Player.Wait(2);
        Assert.NotNull(Page.Prizes);
        Player.Tap(60, 1700);
        foreach (var place in new[] { Page.TokenCounter, Page.TokenMultiplierScale, Page.GemMultiplierButton, Page.ShuffleButton })
        {
            Player.Wait(3);
            Player.Tap(place);
        }

        Player.Wait(3);
        Assert.True(ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntTutorial);
        Assert.Equal((true, 1, false), (Hunt.IsStageShuffled, Hunt.CurrentGemMultiplierIndex, Hunt.IsBonusStage));
        Assert.Equal(Enumerable.Range(1, 10).Select(static step => $"tutorial_step: {step}"),
            _game.Game.LogLines.Where(static line => line.Text.Contains("Event: meteor_hunt_tutorial")).Select(static line => line.Text.Split(", ")[^1]));
    }

    private void Open(int cell) => Player.Tap(_game.Game.Loop.Scenes.First<MeteorBoardView>()!.Items[cell]);
}
