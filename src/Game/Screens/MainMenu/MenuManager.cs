using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// The little world behind the menu. Every way to play leads through here: somebody dives into the hole of the
/// next level, and the level opens.
public sealed class MenuManager : Component
{
    private const float DoorSeconds = 0.3f;

    /// Without a touch of the mouse, everybody comes to rest, and so does the machine.
    private const float SleepAfter = 25;

    private static readonly PerGame<MenuManager?> _instance = new(static () => null);

    private readonly Stage _stage = new(pixelsPerUnit: 190);
    private readonly HoleCrowd _crowd;

    private Vector2 _pointer;
    private float _unseen;

    public MenuManager()
    {
        var islands = MenuPath.Build(_stage);
        HighlightStateController = new MenuHighlightStateController(
            islands, MenuPath.PutGlow(_stage, LevelDifficulty.Hard), MenuPath.PutGlow(_stage, LevelDifficulty.VeryHard));
        _crowd = new HoleCrowd(_stage, MenuPath.Hole);
        Attach(_stage, HighlightStateController, _crowd);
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
        _crowd.IsAsleep = _unseen > SleepAfter;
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
            await _crowd.Rise();
    }

    private async Task Launch()
    {
        IsGameLoadingProcessStarted = true;
        var difficulty = HighlightStateController.GetMenuHoleHighlightState(0).Difficulty;
        await _crowd.LeadIntoLevel(DifficultyLook.Of(difficulty).Rim);
        if (Exists)
        {
            // There was no level to play.
            IsGameLoadingProcessStarted = false;
            await _crowd.Rise();
        }
    }
}
