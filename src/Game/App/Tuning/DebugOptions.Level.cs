/*
 * Gives developers buttons and values for moving between levels and ending the current one. Those
 * that change the player's level do so through LevelLoader first and then call Launch without an
 * id; the others hand Launch an id and leave the player's level alone. Launch and the actions on a
 * running level first call ShowGame, so that the panel doesn't cover the result.
 */
using System.ComponentModel;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.Gameplay;

namespace Scurry.Game.App;

/// From one level to another, and out of them.
public sealed partial class DebugOptions
{
    /// <summary>
    /// Looked up at each use, because the scene changes with the level; it is null when no gameplay
    /// is there, and winning or failing then does nothing.
    /// </summary>
    private static GameplayController? Level => GameLoop.Current.Scenes.First<GameplayController>();

    private static LevelLoader Levels => ServiceLocator.GameLauncher.LevelLoader;

    [Category("Level"), Sort(0), DisplayName("Player Level to Set")]
    public int LevelToSet { get; set; }

    [Category("Level"), Sort(1)]
    public void SetPlayerLevel()
    {
        Levels.SetPlayerLevel(LevelToSet);
        Launch();
    }

    [Category("Level"), Sort(2), DisplayName("Level to Load")]
    public int LevelToLoad { get; set; }

    [Category("Level"), Sort(3)]
    public void LoadLevel()
    {
        ReportAsCompleted();
        Launch(LevelToLoad);
    }

    [Category("Level"), Sort(4), DisplayName("Level ID to Load")]
    public int LevelIdToLoad { get; set; }

    [Category("Level"), Sort(5)]
    public void LoadLevelById() => Launch(LevelIdToLoad);

    [Category("Level"), Sort(6)]
    public void WinLevel()
    {
        ShowGame();
        Level?.DebugWin();
    }

    [Category("Level"), Sort(7)]
    public AdjudicationResultType FailReasonToSet { get; set; } = AdjudicationResultType.OutOfSpaceFail;

    public void FailLevel()
    {
        ShowGame();
        Level?.DebugFail(FailReasonToSet);
    }

    [Category("Level"), Sort(8)]
    public void RestartLevel()
    {
        ShowGame();
        ServiceLocator.GameLauncher.RestartLevel().Forget();
    }

    [Category("Level"), Sort(9)]
    public void NextLevel()
    {
        // Reported before the level moves on and the game launches, while the timer still holds
        // the moves and time of the level being left.
        ReportAsCompleted();
        Levels.AdvanceLevel();
        Launch();
    }

    [Category("Level"), Sort(10)]
    public void PreviousLevel()
    {
        int level = ServiceLocator.DataManager.level;
        // There is nothing before level 1, so the method leaves before it reports a completion:
        // from 2 it goes to 1, from 1 nowhere.
        if (level <= 1)
            return;

        ReportAsCompleted();
        Levels.SetPlayerLevel(level - 1);
        Launch();
    }

    /// <summary>
    /// An id of -1 stands for no choice made here; callers that have just set the player's level
    /// rely on it.
    /// </summary>
    private static void Launch(int id = -1)
    {
        ShowGame();
        ServiceLocator.GameLauncher.LaunchGame(id).Forget();
    }

    private static void ReportAsCompleted()
    {
        var timer = ServiceLocator.TimerManager;
        TavrinEventManager.LevelCompleted(timer.MoveCount, timer.ElapsedTime);
        Platform.Current.Settings.Delete("Rarodo");
    }

    /// Where the panel lies over the game, it closes.
    private static void ShowGame() => GameLoop.Current.Scenes.First<DebugPanel>()?.StepAside();
}
