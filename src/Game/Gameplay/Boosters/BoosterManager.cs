using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Gameplay;

/// Decides whether a booster may be used, waits for the player to choose whom it is for, and takes it from the stock.
public sealed class BoosterManager : IDependentManager
{
    private const float CooldownSeconds = 0.25f;

    private GameplayController? _game;
    private UfoPickupService? _ufo;
    private SceneObject[] _highlighted = [];
    private CancellationTokenSource? _cooldown;
    private int _extraSlotsUsed;

    /// Started, and not yet finished or cancelled.
    public bool IsBoosterActive => ActiveBoosterType != null;

    public BoosterType? ActiveBoosterType { get; private set; }

    /// The one that waits for the player to choose somebody or a hole.
    public BoosterType? AimedBoosterType => _highlighted.Length > 0 ? ActiveBoosterType : null;

    public bool IsButtonOnCooldown { get; private set; }

    /// Set while the UFO waits for somebody to be tapped, and until it has left.
    public Action<Stickman>? OnStickmanTargetSelected { get; private set; }

    /// Set while the rainbow waits for a hole to be tapped.
    public Action<Portal>? OnPortalTargetSelected { get; private set; }

    public event Action<BoosterType>? OnBoosterUsed;

    /// Used, cancelled, or the UFO has left.
    public event Action? OnBoosterCompleted;

    public event Action? OnLevelConfigured;

    public bool IsReady { get; private set; }

    public IReadOnlyList<ManagerEnums> Dependencies { get; } =
        [ManagerEnums.DataManager, ManagerEnums.TimerManager, ManagerEnums.QuestMediator, ManagerEnums.UIManager];

    /// A rainbow that has been given to a hole and not been used yet.
    private Portal? PendingRainbow => _game?.LevelStateQuery.AllPortals.FirstOrDefault(static portal => portal is { IsRainbowFromBooster: true, Active: true });

    public void Initialize(GameInstaller installer, Action onReady)
    {
        IsReady = true;
        onReady();
    }

    /// A new level stands; its controller is ready.
    public void ConfigureForLevel(GameplayController game)
    {
        _game = game;
        _ufo = new UfoPickupService(game);
        _extraSlotsUsed = 0;
        _highlighted = [];
        _cooldown?.Cancel();
        IsButtonOnCooldown = false;
        Rest();
        OnLevelConfigured?.Invoke();
    }

    public int GetBoosterCount(BoosterType type) => BoosterStock.Of(type).Count;

    public int GetActiveLevel(BoosterType type) => BoosterStock.Of(type).UnlockLevel;

    public int GetCurrentLevel() => ServiceLocator.DataManager.level;

    /// One extra slot is all that a level can take.
    public bool IsBoosterLimitReachedForLevel(BoosterType type) => type == BoosterType.ExtraSlot && _extraSlotsUsed > 0;

    public BoosterRequestResult RequestUseBooster(BoosterType type)
    {
        var result = Check(type);
        if (result == BoosterRequestResult.Success)
        {
            ServiceLocator.TimerManager.EnsureLevelStartedAnalytics();
            UseBooster(type);
        }
        else if (result == BoosterRequestResult.InsufficientCount)
        {
            TavrinEventManager.BoosterCantafford(BoosterStock.Of(type).AnalyticsKey);
            ServiceLocator.UIManager.Switch(UITypes.InGameOfferBoosterPopup, new InGameOfferBoosterPopupData(type));
        }

        return result;
    }

    /// Nothing is lost. A UFO on its way cannot be called back.
    public void CancelActiveBooster()
    {
        if (IsBoosterActive && _ufo is not { IsBusy: true })
            Complete();
    }

    /// The rainbow is paid for here, when the hole's people set off.
    public void ConsumeBooster(BoosterType type)
    {
        var stock = BoosterStock.Of(type);
        stock.TakeOne();
        TavrinEventManager.BoosterUsed(stock.AnalyticsKey);
        ServiceLocator.QuestMediator.TriggerUseBooster(type);
    }

    public void StartCooldown()
    {
        _cooldown?.Cancel();
        _cooldown = new CancellationTokenSource();
        IsButtonOnCooldown = true;
        CoolDown(_cooldown.Token).Forget();
    }

    private async Task CoolDown(CancellationToken token)
    {
        await Wait.Seconds(CooldownSeconds, token);
        IsButtonOnCooldown = false;
    }

    private BoosterRequestResult Check(BoosterType type)
    {
        if (IsBoosterActive || _game is not { State: GameState.NotStarted or GameState.Playing or GameState.StopInput })
            return BoosterRequestResult.AlreadyActive;

        if (IsButtonOnCooldown)
            return BoosterRequestResult.OnCooldown;

        if (GetCurrentLevel() < GetActiveLevel(type))
            return BoosterRequestResult.NotUnlocked;

        if (IsBoosterLimitReachedForLevel(type))
            return BoosterRequestResult.LevelLimitReached;

        // The first one is not paid for yet: a second could cost more than there is.
        if (type == BoosterType.Rainbow && PendingRainbow is { } pending)
        {
            pending.Look.Dip();
            return BoosterRequestResult.AlreadyActive;
        }

        return GetBoosterCount(type) > 0 ? BoosterRequestResult.Success : BoosterRequestResult.InsufficientCount;
    }

    private void UseBooster(BoosterType type)
    {
        ActiveBoosterType = type;
        switch (type)
        {
            case BoosterType.ExtraSlot:
                _game!.SlotSystem.AddSlot();
                Feedback.Moment("star-1");
                _extraSlotsUsed++;
                ConsumeBooster(type);
                Complete();
                break;
            case BoosterType.Ufo:
                OnStickmanTargetSelected = CallUfo;
                Highlight(_game!.LevelStateQuery.GetStickmenByState(StickmanState.Idle).Where(static stickman => stickman.CanBePickedByUfo(default)));
                break;
            case BoosterType.Rainbow:
                OnPortalTargetSelected = GiveRainbow;
                Highlight([.. _game!.LevelStateQuery.AllPortals, .. _game.LevelStateQuery.GetStickmenByState(StickmanState.Idle).Where(static stickman => stickman.CanBePickedByRainbow())]);
                break;
        }

        OnBoosterUsed?.Invoke(type);
    }

    private void CallUfo(Stickman stickman)
    {
        if (!_ufo!.PickupStickmen(stickman, Complete))
        {
            CancelActiveBooster();
            return;
        }

        ConsumeBooster(BoosterType.Ufo);
        EndHighlight();
        OnStickmanTargetSelected = static _ => { };
    }

    /// The tap that chose the hole goes on as a move of it.
    private void GiveRainbow(Portal portal)
    {
        portal.SetRainbowMode(true, fromBooster: true);
        Feedback.Moment("magnet");
        Complete();
    }

    private void Complete()
    {
        EndHighlight();
        Rest();
        OnBoosterCompleted?.Invoke();
    }

    private void Rest()
    {
        ActiveBoosterType = null;
        OnStickmanTargetSelected = null;
        OnPortalTargetSelected = null;
    }

    /// The front boxes too: whom to choose depends on who has a place there.
    private void Highlight(IEnumerable<Component> things)
    {
        var front = _game!.TargetSystem.Columns.Select(static column => column.FirstOrDefault()).OfType<Component>();
        _highlighted = [.. things.Concat(front).Select(static thing => thing.Object)];
        if (_highlighted.Length > 0)
            HighlightService.Current?.ToggleHighlight(_highlighted);
    }

    private void EndHighlight()
    {
        if (_highlighted.Length > 0)
            HighlightService.Current?.ToggleHighlight(_highlighted);

        _highlighted = [];
    }
}
