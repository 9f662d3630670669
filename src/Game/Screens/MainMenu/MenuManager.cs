using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// The little world behind the menu. Every way to play leads through here: somebody dives into the hole of the
/// next level, and the level opens.
public sealed class MenuManager : Component
{
    private const float DoorSeconds = 0.3f;
    private const float EnterSeconds = 0.36f;

    /// The hole begins to grow while the diver is still on the way down.
    private const float SwallowAfter = 0.24f;

    /// Without a touch of the mouse, everybody comes to rest, and so does the machine.
    private const float SleepAfter = 25;

    private static readonly PerGame<MenuManager?> _instance = new(static () => null);

    private readonly Stage _stage = new(pixelsPerUnit: 190);
    private readonly MenuDiver _diver = new();
    private readonly MenuFans _fans;

    private Vector2 _pointer;
    private float _unseen;

    public MenuManager()
    {
        var islands = MenuPath.Build(_stage);
        HighlightStateController = new MenuHighlightStateController(
            islands, MenuPath.PutGlow(_stage, LevelDifficulty.Hard), MenuPath.PutGlow(_stage, LevelDifficulty.VeryHard));
        _stage.Put(_diver, islands[0].LocalPosition);
        _fans = new MenuFans(_stage);
        Attach(_stage, HighlightStateController, _fans);
    }

    /// None outside the menu.
    public static MenuManager? instance => _instance.Value;

    public MenuHighlightStateController HighlightStateController { get; }

    /// From the wish to play until the level is there. Nothing else may start one meanwhile.
    public bool IsGameLoadingProcessStarted { get; private set; }

    /// Only the main page looks out on it.
    public bool IsShown
    {
        set => Active = value;
    }

    /// The player wants to play the next level.
    public void GameSceneStarted()
    {
        if (IsGameLoadingProcessStarted)
            return;

        if (ServiceLocator.HealthSystem.CanPlayLevel())
            Launch().Forget();
        else
            ServiceLocator.UIManager.Switch(UITypes.MenuRefillHeartPopup);
    }

    protected override void OnCreated()
    {
        _instance.Value = this;
        Open().Forget();
    }

    protected override void OnFrame()
    {
        var pointer = Platform.Current.Input.PointerPosition;
        _unseen = pointer == _pointer && !IsGameLoadingProcessStarted ? _unseen + Time.UnscaledDelta : 0;
        _pointer = pointer;
        _diver.IsAsleep = _fans.IsAsleep = _unseen > SleepAfter;
    }

    protected override void OnDestroyed()
    {
        if (instance == this)
            _instance.Value = null;
    }

    private async Task Open()
    {
        await Wait.Seconds(DoorSeconds, Lifetime);
        if (!IsGameLoadingProcessStarted)
            await _diver.Rise();
    }

    /// Who isn't up yet has no time to dive: the hole opens at once.
    private async Task Launch()
    {
        IsGameLoadingProcessStarted = true;
        var difficulty = HighlightStateController.GetMenuHoleHighlightState(0).Difficulty;
        if (_diver.IsFloating)
        {
            _fans.Cheer();
            _diver.Dive(EnterSeconds).Forget();
            await Wait.Seconds(SwallowAfter, Lifetime);
            ServiceLocator.SoundManager.Play(SoundType.Vanish);
        }

        using (var hole = new HoleCurtain(DifficultyLook.Of(difficulty).Rim) { From = MenuPath.Hole })
        {
            await hole.Swallow();
            await ServiceLocator.GameLauncher.LaunchGame();
        }

        if (Exists)
        {
            // There was no level to play.
            IsGameLoadingProcessStarted = false;
            await _diver.Rise();
        }
    }
}
