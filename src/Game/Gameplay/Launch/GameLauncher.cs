using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay.Journey;
using Scurry.Game.Screens;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Gameplay;

/// The one way into a level.
public sealed class GameLauncher : IDependentManager
{
    private const string FirstLevel = "Levels/level_001";

    public bool IsReady { get; private set; }

    public IReadOnlyList<ManagerEnums> Dependencies { get; } = [ManagerEnums.DataManager];

    /// The order of the levels.
    public LevelLoader LevelLoader { get; private set; } = null!;

    /// From the call until the level can be played.
    public bool IsLaunching { get; private set; }

    public int CurrentLoadedLevelId { get; private set; }

    /// The level brings its own guided tour.
    public bool IsTutorialLevel { get; private set; }

    /// The tour doesn't only say something, but leads the player's taps.
    public bool IsGuidedLevel { get; private set; }

    public void Initialize(GameInstaller installer, Action onReady)
    {
        LevelLoader = new LevelLoader(ServiceLocator.DataManager, JsonController.RemoteLevelConfig);
        LevelLoader.MigrateLegacyUserIfNeeded();
        IsReady = true;
        onReady();
    }

    /// Without an id, the level that is the player's turn. A second call while a level is being loaded is a
    /// double click and does nothing.
    public async Task LaunchGame(int overrideLevelId = -1)
    {
        if (IsLaunching)
            return;

        IsLaunching = true;
        try
        {
            await Launch(overrideLevelId);
        }
        finally
        {
            IsLaunching = false;
        }
    }

    public Task RestartLevel()
    {
        Log.Info("[GameLauncher] Restarting level...");
        return LaunchGame();
    }

    private async Task Launch(int overrideLevelId)
    {
        bool isReplay = PlaybackController.IsLaunchingReplay();
        CurrentLoadedLevelId = overrideLevelId;
        if (overrideLevelId < 0)
        {
            CurrentLoadedLevelId = LevelLoader.GetCurrentLevelId();
            LevelLoader.SetTimer();
        }

        LevelIdOverlay.Show(CurrentLoadedLevelId);
        if (await BuildLevel(CurrentLoadedLevelId, isReplay) is not var (level, generator))
            return;

        IsTutorialLevel = level.Tutorial is { Stages.Count: > 0 };
        IsGuidedLevel = IsTutorialLevel && level.Tutorial!.Stages.Exists(static stage => stage.Completion.Type != nameof(CompletionType.ClickAnywhere));
        ServiceLocator.CameraManager.SetupForLevel(generator.Layout.CameraCentre, generator.Layout.CameraSize);
        Log.Info($"[GameLauncher] Level {CurrentLoadedLevelId} loaded successfully.");
        if (IsTutorialLevel && !isReplay)
            RunTutorial(level.Tutorial!, generator.Grid).Forget();

        bool isTimer = LevelLoader.GetLevelTimer(out float seconds);
        int playerLevel = ServiceLocator.DataManager.level;

        // Also when the last level's is still open: this one is announced too.
        ServiceLocator.UIManager.HideAll(BaseUITypes.Panel);
        ServiceLocator.UIManager.Show(UITypes.GamePlayPanel, new GamePlayPanelData(
            PlaySplash: true,
            isTimer,
            seconds,
            LevelLoader.IsHardLevel(playerLevel),
            LevelLoader.IsVeryHardLevel(playerLevel),
            CheckFeatureUnlock: !isReplay));
    }

    /// A level without a file, or with a damaged one, is played on the first level's board, so that the player can go on.
    private async Task<(LevelConfig Level, LevelGenerator Generator)?> BuildLevel(int id, bool isReplay)
    {
        foreach (string name in new[] { $"Levels/level_{id:D3}", FirstLevel })
        {
            if (Platform.Current.Assets.ReadText(name) is not { } text)
                continue;

            await GameLoop.Current.Scenes.Load(ScurryGame.LevelScene);
            try
            {
                var level = LevelJson.Read(text);
                var host = isReplay ? new ReplayHost(LevelLoader) : new GameHost(LevelLoader);
                var generator = LevelGenerator.Build(level, GameLoop.Current.Scenes.Active, host);
                if (JourneyRecorderService.IsRecordingEnabled)
                    JourneyRecorderService.Instance.StartSession(SnapshotBuilder.Build(id, text));

                return (level, generator);
            }
            catch (Exception e)
            {
                Log.Error($"[GameLauncher] {name} is damaged: {e.Message}");
                Notice.Show("This level is damaged.\nPlay this one instead!");
            }
        }

        Log.Error($"[GameLauncher] There is no file for level {id}.");
        return null;
    }

    /// Begins once nothing lies over the board any more, such as a card that announces something new, and ends when
    /// the player leaves the level.
    private static async Task RunTutorial(TutorialData data, GridSystem grid)
    {
        if (LevelTutorialLoader.CreateFromData(data, grid) is not { } tutorial)
            return;

        var tutorials = ServiceLocator.TutorialSystemManager;
        tutorials.RegisterTutorial(tutorial);
        await Wait.Until(static () => Interface.Current.TopmostAt(PlayerInput.DesignSize / 2) == null, grid.Lifetime);
        var tour = tutorials.RunTutorialAsync(tutorial.TutorialId, grid.Lifetime);
        await Wait.Until(() => tour.IsCompleted || !ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel), grid.Lifetime);
        if (!tour.IsCompleted)
            tutorials.CancelCurrentTutorial();
    }
}
