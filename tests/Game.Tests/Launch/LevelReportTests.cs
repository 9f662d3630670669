/*
 * Plays one level through a loss, a paid continuation and a win, and compares the analytics lines
 * in the log word by word. The constructor brings the game into level 1, the test forces both
 * endings with the debug calls, and the counters kept across levels are read at the end. Because
 * the texts are compared whole, a parameter that is added, renamed or moved must be changed here
 * too.
 */
using System.Text.RegularExpressions;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Launch;

public sealed class LevelReportTests : IDisposable
{
    private readonly TestGame _game = new(ScurryGame.FirstScene);

    public LevelReportTests()
    {
        LevelCommands.Start(_game.Driver, 1);
        _game.Driver.Wait(1);
    }

    /// <summary>
    /// Looked up anew at each use, so it is the controller that is in the scene at that moment.
    /// </summary>
    private static GameplayController Level => GameLoop.Current.Scenes.First<GameplayController>()!;

    public void Dispose() => _game.Dispose();

    /// The server knows parameters by their place, so each must stay where it is.
    [Fact]
    public void ALostAndAWonLevelAreToldInFull()
    {
        ServiceLocator.DataManager.SetMoneyGM(1000);
        // Reports the start again, now with the 1000 coins set above. The comparison takes only
        // the last five events, so the report from the constructor's own start doesn't matter.
        TavrinEventManager.LevelStarted();
        Level.DebugFail(AdjudicationResultType.OutOfSpaceFail);
        _game.Driver.Wait(1.5f);
        _game.Driver.Tap("Play on");
        _game.Driver.Wait(1);
        Level.DebugWin();
        _game.Driver.Wait(1);

        // Ends before the amount, as that changes: "Play on" costs 900, so the win reports 100.
        // The purchase itself still reports 1000.
        const string Start = "inf_heart: false, x2_bonus: false, money:";
        const string Live = "alien_delivery_step: 0, alien_delivery_capacity: 0, rainbow_orb_step: 0";
        const string Multipliers = "meteor_hunt_multiplier: 0, dynamic_quest_multiplier: 0";
        // The time played differs from run to run, so its number is replaced by a fixed word.
        string[] told = [.. _game.LogLines.Where(static line => line.Text.StartsWith("<EVENT>", StringComparison.Ordinal)).Select(static line => Regex.Replace(line.Text, " time: [0-9.]+", " time: some"))];
        string[] expected =
        [
            $"level_started, Level: 1, Parameters: fail_reason: null, {Start} 1000, heart: 5, fail_count: 0, {Live}, fail_remaining_level_percentage: 0, move_count: 0, {Multipliers}",
            $"level_failed, Level: 1, Parameters: fail_reason: out_of_space, {Start} 1000, heart: 5, fail_count: 1, {Live}, rainbow_orb_used_count: 0, fail_remaining_level_percentage: 100, move_count: 0, {Multipliers}",
            $"keep_playing_purchased, Level: 1, Parameters: fail_reason: out_of_space, {Start} 1000, heart: 5, fail_count: 1, {Live}, rainbow_orb_used_count: 0, fail_remaining_level_percentage: 100, offer_stage: 2, {Multipliers}",
            $"level_completed, Level: 1, Parameters: fail_reason: null, {Start} 100, heart: 5, fail_count: 1, {Live}, rainbow_orb_used_count: 0, time: some, move_count: 0, {Multipliers}",
            "consecutive_level_completed, Level: 1, Parameters: win_streak: 1, same_level_enter_count: 0, rainbow_orb_step: 0, rainbow_orb_used_count: 0",
        ];
        Assert.Equal(expected.Select(static text => $"<EVENT> Event: {text}"), told[^expected.Length..]);

        // The same loss is also logged in a second form, with other separators and the percentage
        // to two decimals.
        Assert.Contains(_game.LogLines, static line => line.Text == "[TavrinEventManager] LevelFailed | level=1, levelId=1, fail_reason=out_of_space, "
            + "inf_heart=false, x2_bonus=false, money=1000, heart=5, fail_count=1, alien_delivery_step=0, alien_delivery_capacity=0, fail_remaining_level_percentage=100.00, "
            + "move_count=0, meteor_hunt_multiplier=0, dynamic_quest_multiplier=0, rainbow_orb_step=0, rainbow_orb_used_count=0");

        // The lost try doesn't count as a completed level, but it does show in the stored text,
        // where F for the loss stands before W for the win.
        var counters = MetaDataUtils.GetInstance();
        Assert.Equal((1, 1, 1, "FW"), (counters.GetCurrentLevel(), counters.GetLastLevel(), counters.GetLevelCompleteCount(),
            _game.Platform.Settings.GetText("rarodo_last_X_levels_fail_count")));
    }
}
