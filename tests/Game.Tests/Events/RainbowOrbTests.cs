/*
 * Checks how the rainbow orb charges, fades, empties a slot and is woken by wins. The first tests
 * build the service directly on a small drawn level through Put and raise closed boxes as events.
 * The later ones start a whole game with a config of its own, so that the manager decides whether
 * a level gets an orb. Charge runs from 0 to 100, and a config's percentage says what share of the
 * level's boxes fills it.
 */
using Scurry.Game.App;
using Scurry.Game.Events;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Events;

public sealed class RainbowOrbTests
{
    /// <summary>
    /// A box adds 100 divided by the number of boxes needed. Of 10 boxes, 20 percent are 2, so each
    /// adds 50. Of 3 boxes, 20 percent are 0.6, and a single box fills it, as it does at 0 percent.
    /// 150 percent counts as 100: 4 boxes add 25 each.
    /// </summary>
    [Theory]
    [InlineData(10, 20, "50 100 100")]
    [InlineData(3, 20, "100 100 100")]
    [InlineData(4, 150, "25 50 75")]
    [InlineData(10, 0, "100 100 100")]
    public void FilledBoxesChargeIt(int boxes, float percent, string charges)
    {
        using var level = new PlayedLevel("R", new string('r', boxes));
        var orb = Put(level, new() { barFillTargetPercent = percent });
        var seen = new List<float>();
        for (int i = 0; i < 3; i++)
        {
            // Only the event is raised; no box of the level is really closed, so the same colour
            // can be reported again and again.
            GameEvents.OnTargetClosed.Raise(ColorType.Red);
            seen.Add(MathF.Round(orb.Charge));
        }

        Assert.Equal(charges, string.Join(' ', seen));
    }

    [Fact]
    public void AnOrbThatIsNotFullFades()
    {
        using var level = new PlayedLevel("R", "rr");
        var orb = Put(level, new() { barFillTargetPercent = 100, chargeBarDecreaseAmount = 20 });
        var seen = new List<float>();
        orb.OnChargeChanged.Listen(seen.Add);
        GameEvents.OnTargetClosed.Raise(ColorType.Red);
        level.Wait(5);
        // One of two boxes gives 50, then 20 go at a time. The last step stops at 0 instead of
        // -10, and nothing is reported after that.
        Assert.Equal([50, 30, 10, 0], seen);

        GameEvents.OnTargetClosed.Raise(ColorType.Red);
        GameEvents.OnTargetClosed.Raise(ColorType.Red);
        level.Wait(3);
        // A full orb doesn't fade, even after three seconds.
        Assert.Equal(100, orb.Charge);
    }

    /// Red and blue wait behind a green box, four each: the first slot is struck first.
    [Fact]
    public void ItSendsTheFullestSlotHome()
    {
        using var level = new PlayedLevel("RBG/rbg", "grb");
        var orb = Put(level, new() { barFillTargetPercent = 1 });
        GameEvents.OnTargetClosed.Raise(ColorType.Red);
        // It is full after one box, but no slot holds anything yet, so it refuses and keeps its
        // charge for the use below.
        Assert.False(orb.TryUse());

        level.Tap("RB");
        int collected = 0;
        orb.OnUsed.Listen(count => collected += count);
        Assert.True(orb.TryUse());
        level.Wait(1.5f);
        Assert.Equal((4, 0), (collected, orb.Charge));
        // Red and blue tie at four, so the first slot is emptied and the second stays as it was.
        Assert.Equal([0, 4, 0, 0], level.Game.LevelStateQuery.AllSlots.Select(static slot => slot.OccupiedCount));

        // Those it has just sent home don't charge it; later ones do.
        level.Wait(1);
        level.Tap("G");
        Assert.Equal((AdjudicationResultType.Success, 100), (level.Result, orb.Charge));
    }

    /// Three wins wake it. L is a lost level, a number the player's level from then on.
    [Theory]
    [InlineData("31 W W", 0, false, "")]
    [InlineData("32 W W", 2, false, "progress")]
    [InlineData("32 W L W", 2, false, "progress")]
    [InlineData("32 W W W W", 3, true, "progress claim")]
    [InlineData("32 W W W L", 0, false, "")]
    public void WinsWakeItUntilALevelIsLost(string course, int progress, bool isAwake, string pending)
    {
        using var assets = new OwnAssets();
        assets.Write("RemoteConfig/rainbow_orb_data.json", """{ "isActive": true, "unlockLevel": 32, "activationThreshold": 3 }""");
        using var game = new TestGame(ScurryGame.FirstScene, assets: assets.Folder);
        LevelCommands.Start(game.Driver, 1);
        // The steps run in order on one game. In "32 W L W" the loss comes before the orb is awake
        // and costs nothing, so 2 wins stand. In "32 W W W L" it was awake, and the loss takes
        // everything back to 0. A fourth win doesn't count beyond 3, and at level 31, below the
        // unlock level, no win counts.
        foreach (string step in course.Split(' '))
        {
            if (step == "W")
                GameplayEvents.PublishLevelWin(default);
            else if (step == "L")
                GameplayEvents.PublishLevelFail();
            else
                ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(int.Parse(step));
        }

        var orb = ServiceLocator.RainbowOrbManager;
        string[] waiting = [.. orb.HasPendingProgressFlush ? ["progress"] : Array.Empty<string>(), .. orb.HasPendingActivationClaim ? ["claim"] : Array.Empty<string>()];
        Assert.Equal((progress, isAwake, pending), (orb.CurrentProgress, orb.IsAvailableInLevel, string.Join(' ', waiting)));
        // What a player would lose with the level is listed only while the orb is awake.
        Assert.Equal(isAwake, LiveEvents.AtStake.Any());

        // The service belongs to a level, so whether the orb comes along shows only after another
        // start.
        LevelCommands.Start(game.Driver, 1);
        Assert.Equal(isAwake, orb.Service != null);
    }

    /// Who loses the level while the orb still gathers its light keeps the charge.
    [Theory]
    [InlineData(2.5f, 0, 0)]
    [InlineData(0.4f, 4, 100)]
    public void ItsBeamTakesAMoment(float lostAfter, int waiting, float charge)
    {
        using var assets = new OwnAssets();
        // With a threshold of 0 the orb is there without a win, and at 1 percent the first closed
        // box fills it.
        assets.Write("RemoteConfig/rainbow_orb_data.json", """{ "isActive": true, "activationThreshold": 0, "barFillTargetPercent": 1 }""");
        assets.Write("Levels/level_901.json", LevelJson.Write(PlayedLevel.Draw("RG/rg", "gr")));
        using var game = new TestGame(ScurryGame.FirstScene, assets: assets.Folder);
        LevelCommands.Start(game.Driver, 901);
        ServiceLocator.DataManager.PlayerSaveDataStorage.RainbowOrbInGameTutorial = true;
        var level = game.Loop.Scenes.First<GameplayController>()!;
        // The hole in the corner sends out its four reds. They have to wait in the first slot, as
        // the green box stands before the red one.
        LevelCommands.TapHole(game.Driver, default);
        game.Driver.Wait(3);
        GameEvents.OnTargetClosed.Raise(ColorType.Red);
        game.Driver.Wait(0.1f);

        var orb = ServiceLocator.RainbowOrbManager.Service!;
        game.Driver.Tap("Rainbow Orb");
        // After 2.5 seconds the beam has struck: the slot is empty and the charge spent. After 0.4
        // seconds it has not, so the four stay and the charge is still 100.
        game.Driver.Wait(lostAfter);
        GameplayEvents.PublishLevelFail();
        game.Driver.Wait(1);
        Assert.Equal((waiting, charge), (level.SlotSystem.GetFirstSlot()!.OccupiedCount, orb.Charge));
        // However early the level is lost, neither the beam nor the darkened scene may be left
        // behind.
        Assert.Empty(game.Loop.Scenes.All<RainbowOrbBeamPath>());
        Assert.DoesNotContain(game.Loop.Scenes.All<Dimmer>(), static night => night.Strength > 0);
    }

    /// The second box fills it; the others change nothing.
    [Fact]
    public void AFullOrbRingsNoMore()
    {
        using var assets = new OwnAssets();
        assets.Write("RemoteConfig/rainbow_orb_data.json", """{ "isActive": true, "activationThreshold": 0, "barFillTargetPercent": 100 }""");
        assets.Write("Levels/level_901.json", LevelJson.Write(PlayedLevel.Draw("RG/rg", "gr")));
        using var game = new TestGame(ScurryGame.FirstScene, assets: assets.Folder);
        LevelCommands.Start(game.Driver, 901);
        for (int i = 0; i < 5; i++)
        {
            // Two boxes at 100 percent give 50 each, so the first two of these five events change
            // the charge and the last three find it full.
            GameEvents.OnTargetClosed.Raise(ColorType.Red);
            game.Driver.Wait(0.1f);
        }

        Assert.Equal(2, game.Heard.Started.Count(static sound => sound == "token"));
    }

    /// <summary>
    /// Builds an orb on the level's own systems, past the manager and its rules about wins. The
    /// level is started here, so a test can raise closed boxes straight away.
    /// </summary>
    private static RainbowOrbService Put(PlayedLevel level, RainbowOrbRemoteConfig config)
    {
        var game = level.Game;
        var orb = new RainbowOrbService(config, game.SlotSystem, game.TargetingService, game.TargetSystem);
        orb.StartLevel();
        return orb;
    }
}
