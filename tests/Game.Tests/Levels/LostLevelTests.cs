/*
 * Brings levels to a lost end in the whole game and checks what the player sees then. One test
 * draws a small board, writes it with a matching time limit as level 901 into an assets folder of
 * its own, and compares the verdict with the expected one. The other forces the verdict, asks for
 * an advert and goes home before the advert is over.
 */
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Adverts;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Levels;

/// The whole game, played badly by taps on the screen.
public sealed class LostLevelTests : IDisposable
{
    private const int Seconds = 6;

    private readonly OwnAssets _assets = new();

    public void Dispose() => _assets.Dispose();

    [Theory]
    [InlineData("R.r/B.b/Y.y", "yrb", 1, "0,0 0,2", AdjudicationResultType.OutOfSpaceFail)]
    [InlineData("Rbr", "r b", 4, "0,0", AdjudicationResultType.NoPossibleMoveFail)]
    [InlineData("R.r/B.b", "r b", 4, "0,0", AdjudicationResultType.TimerExpiredFail)]
    public void SaysWhyAndOffersToGoOn(string board, string targets, int slots, string taps, AdjudicationResultType reason)
    {
        _assets.Write("Levels/level_901.json", LevelJson.Write(PlayedLevel.Draw(board, targets, slots)));
        // With two dollar signs, single braces stay plain JSON and only the doubled ones are
        // filled in.
        _assets.Write("RemoteConfig/level_config.json", $$"""
            { "DifficultyUIStartLevel": 10, "UniqueLevels": [{ "LevelID": 901, "LevelTime": {{Seconds}} }], "LoopLevels": [{ "LevelID": 901, "LevelTime": [-1] }], "FeatureUnlocks": [] }
            """);
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        LevelCommands.Start(game.Driver, 901);
        game.Driver.Wait(2);

        var level = game.Loop.Scenes.First<GameplayController>()!;
        // One digit for each coordinate: "0,2" gives 0 from its first character and 2 from its
        // third.
        foreach (string tap in taps.Split(' '))
            LevelCommands.TapHole(game.Driver, new(tap[0] - '0', tap[2] - '0'));

        Assert.True(game.Driver.WaitUntil(() => level.Result != null, Seconds + 2), LevelCommands.DescribeState());
        Assert.Equal(reason, level.Result!.ResultType);
        Assert.True(game.Driver.WaitUntil(static () => ServiceLocator.UIManager.IsActive(UITypes.KeepPlayingPopup), seconds: 2));
    }

    /// The advert is slow to come, or slow to end.
    [Fact]
    public void AnAdvertDoesNotCallBackWhoeverHasGoneHome()
    {
        using var game = new TestGame(ScurryGame.FirstScene);
        JsonController.EgoRewardedConfig.vosk_ego_rewarded_enabled = true;
        JsonController.EgoRewardedConfig.vosk_ego_rewarded_first_level_to_display = 1;
        game.AwaitAdverts();
        LevelCommands.Start(game.Driver, 1);
        game.Loop.Scenes.First<GameplayController>()!.DebugFail(AdjudicationResultType.OutOfSpaceFail);
        Assert.True(game.Driver.WaitUntil(() => game.Driver.Find("Free") != null));
        game.Driver.Wait(1);

        game.Driver.Tap("Free");
        game.Driver.Wait(0.5f);
        // Both presses come while the advert is still open, so that its end finds the player in
        // the menu and must not bring the level back.
        game.PressBehindAdvert("Close");
        game.PressBehindAdvert("Home");
        game.Driver.Wait(2);
        game.CloseAdvert();
        game.Driver.Wait(2);
        Assert.Equal((true, false), (ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel), ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel)));
    }
}
