/*
 * Checks what the menu brings up by itself: news of an update, a request for a review, the stake
 * of a streak, and looks that change with tournaments and payments. Tests write their remote
 * configuration into OwnAssets first and then call OpenMenu, which creates the game on that
 * folder. Configuration written later would miss the start of the game.
 */
using Scurry.Game.Adverts;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;
using Scurry.Game.Tests.Adverts;

namespace Scurry.Game.Tests.Screens;

public sealed class PromptTests : IDisposable
{
    private readonly OwnAssets _assets = new();
    /// <summary>
    /// Stays null until OpenMenu, since the assets have to be written before the game is created.
    /// </summary>
    private TestGame? _game;

    public void Dispose()
    {
        // The game goes first because it runs on the assets' folder.
        _game?.Dispose();
        _assets.Dispose();
    }

    /// This game is 1.0.0. Only safe links are opened.
    [Theory]
    [InlineData("1.0.1", "https://store.test/scurry", true, 1)]
    [InlineData("1.0.1", "http://store.test/scurry", true, 0)]
    [InlineData("1.0.1", "null", true, 0)]
    [InlineData("1.0.0", "https://store.test/scurry", false, 0)]
    [InlineData("", "https://store.test/scurry", false, 0)]
    public void ANewerVersionIsToldOnceAndHasALink(string latest, string link, bool isTold, int opened)
    {
        _assets.Write("RemoteConfig/update_popup.json", $$"""{ "LastVersionDRD": "{{latest}}", "DRD_Url": "{{link}}" }""");
        OpenMenu(level: 16);
        Assert.Equal(isTold, ServiceLocator.UIManager.IsActive(UITypes.UpdateSoftPopup));
        if (isTold)
        {
            _game!.Driver.Tap("Update");
            _game.Driver.Tap("Close");
        }

        Assert.Equal(opened, _game!.OpenedLinks.Count);
        // A second visit to the menu in the same game must not bring the popup back.
        Home.Open().Forget();
        _game.Driver.Wait(2);
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.UpdateSoftPopup));
    }

    /// Its cross could not be reached under a popup.
    [Fact]
    public void NothingOpensOverAnAdvert()
    {
        _assets.Write("RemoteConfig/update_popup.json", """{ "LastVersionDRD": "1.0.1" }""");
        OpenMenu(level: 16, advert: true);
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.UpdateSoftPopup));

        // The popup is held back, not dropped: it has to be there as soon as the advert is closed.
        _game!.CloseAdvert();
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.UpdateSoftPopup));
    }

    /// <summary>
    /// The request belongs to level 16 alone, so the levels on both sides of it must not ask.
    /// </summary>
    [Theory]
    [InlineData(15, 0)]
    [InlineData(16, 1)]
    [InlineData(17, 0)]
    public void TheStoreMayAskForAReviewOnOneLevel(int level, int asked)
    {
        int times = 0;
        OpenMenu(level, () => times++);
        Assert.Equal(asked, times);
    }

    /// <summary>
    /// The amount is the entry's rainbowCount times the 16 of each drop: a streak of 3 gives 2 x 16
    /// = 32. A streak of 9 lies beyond the last entry and uses that one, 3 x 16 = 48. A streak of 0
    /// has nothing at stake, and without newAlienDelivery the amount is empty while the count
    /// remains.
    /// </summary>
    [Theory]
    [InlineData(true, 0, null, null)]
    [InlineData(true, 3, "+32", "x2")]
    [InlineData(true, 9, "+48", "x3")]
    [InlineData(false, 3, "", "x2")]
    public void AUfoStreakTellsWhatItIsWorth(bool fillsSlot, int streak, string? amount, string? count)
    {
        _assets.Write("RemoteConfig/ufo_drop_data.json", $$"""
            { "isActiveTest": true, "newAlienDelivery": {{(fillsSlot ? "true" : "false")}}, "activeLevel": 1, "rainbowCapacityPerDrop": 16, "DropLevelsData": [
              { "levelID": 0, "rainbowCount": 0 }, { "levelID": 1, "rainbowCount": 1, "rainbowText": true }, { "levelID": 2, "rainbowCount": 1 },
              { "levelID": 3, "rainbowCount": 2, "rainbowText": true }, { "levelID": 4, "rainbowCount": 3, "rainbowText": true } ] }
            """);
        OpenMenu(level: 16);
        ServiceLocator.DataManager.PlayerSaveDataStorage.alienWinStreak = streak;
        var stake = LiveEvents.AtStake.SingleOrDefault();
        Assert.Equal((amount, count), (stake?.Amount, stake?.Count));
    }

    [Fact]
    public void PagesChangeTheirLookForTournamentsAndPayments()
    {
        OpenMenu(level: 16);
        // There are three pictures but two tournament sprites, so the third keeps its own.
        // Switching the mode off must bring back the first two.
        Picture[] pictures = [new("house"), new("gear"), new("coin")];
        var changer = new TournamentImageChanger(pictures, ["trophy", "crown"]);
        changer.Object.Parent = _game!.Loop.Scenes.Active;
        TournamentImageChanger.SetTournamentMode(true);
        Assert.Equal(["trophy", "crown", "coin"], pictures.Select(static picture => picture.Sprite));
        TournamentImageChanger.SetTournamentMode(false);
        Assert.Equal(["house", "gear", "coin"], pictures.Select(static picture => picture.Sprite));

        // Each payment backend has its own sprite, and the second picture is shown for the store
        // alone. Switching there and back proves that neither change sticks.
        var look = new IAPVisualController().Text(null, "", "").Sprite(pictures[0], "house", "globe").Shown(pictures[1], store: true, rarodo: false);
        look.SetVisual(PaymentBackendType.RarodoPayments);
        Assert.Equal(("globe", false), (pictures[0].Sprite, pictures[1].Active));
        look.SetVisual(PaymentBackendType.StoreIAP);
        Assert.Equal(("house", true), (pictures[0].Sprite, pictures[1].Active));
    }

    /// <summary>
    /// The order matters: the review callback and the advert must be in place before the menu
    /// opens, because that is when the prompts are decided.
    /// </summary>
    private void OpenMenu(int level, Action? askForReview = null, bool advert = false)
    {
        _game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        _game.Platform.AskForReview = askForReview;
        LevelCommands.Start(_game.Driver, 1);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(level);
        if (advert)
        {
            _game.AwaitAdverts();
            TVAdvertisementManager.Instance.ShowInterstitial(InterstitialAdSource.Other);
        }

        Home.Open().Forget();
        _game.Driver.Wait(2);
    }
}
