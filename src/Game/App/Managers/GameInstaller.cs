using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.RarodoSocial;
using Scurry.Game.Screens;

namespace Scurry.Game.App;

/// Makes and starts all managers, each after those it depends on, and tells them when the player leaves and returns.
public sealed class GameInstaller : Component
{
    private readonly Dictionary<ManagerEnums, IManager> _managers = [];

    private static readonly PerGame<GameInstaller?> _instance = new(static () => null);

    /// The game's one installer; null until the boot scene has made it.
    public static GameInstaller? Instance => _instance.Value;

    /// The managers can be asked. False where only a board is played, without the rest of the game.
    public static bool HasStarted => Instance is { IsInitialized: true };

    /// What is started, in this order.
    public IReadOnlyList<ManagerEnums> Managers { get; init; } = ManagerFactory.Kinds;

    /// Those that have reported themselves ready.
    public IReadOnlyDictionary<ManagerEnums, IManager> ManagerDictionary => _managers;

    public bool IsInitialized { get; private set; }

    /// The program was started for a developer, or remote values have opened the options.
    public bool IsAdminPanelActive => IsInitialized && (Platform.Current.IsDeveloper || ServiceLocator.DataManager.JsonController.AdminPanel.isOpen);

    public async Task Initialize()
    {
        Object.Parent = GameLoop.Current.Scenes.Kept;

        // Side by side: each comes back after a second at the latest, whether or not anybody has answered.
        await Task.WhenAll(RarodoCore.Start(), ServerTime.RefreshAsync(), ServerTimev2.RefreshAsync());

        // The first that fails ends the start: those that need it would wait for ever.
        List<Task> starting = [.. Managers.Select(kind => Start(kind, ManagerFactory.Create(kind)))];
        await Wait.Until(() => starting.Exists(static start => start.IsFaulted) || starting.TrueForAll(static start => start.IsCompleted), Lifetime);
        await (starting.Find(static start => start.IsFaulted) ?? Task.WhenAll(starting));

        IsInitialized = true;
        GameStart();
        Object.Add(new LastOnlineDateTracker());
        Object.Add(new SocialInitManager());
        X2BonusService.Watch(Lifetime).Forget();
        if (IsAdminPanelActive)
            DebugPanel.Install();
    }

    protected override void OnCreated()
    {
        if (Instance != null)
            return;

        _instance.Value = this;
        Platform.Current.FocusChanged += OnFocusChanged;
    }

    protected override void OnDestroyed() => Platform.Current.FocusChanged -= OnFocusChanged;

    private void OnFocusChanged(bool hasFocus)
    {
        if (!IsInitialized)
            return;

        if (!hasFocus)
        {
            ServiceLocator.HealthSystem.LostFocus();
            return;
        }

        ServiceLocator.HealthSystem.AsyncHasFocus().Forget();
        X2BonusService.OnAppFocus();
    }

    private async Task Start(ManagerEnums kind, IManager manager)
    {
        if (manager is IDependentManager dependent)
        {
            foreach (var needed in dependent.Dependencies)
                await Wait.Until(() => _managers.TryGetValue(needed, out var other) && other.IsReady, Lifetime);
        }

        var ready = new TaskCompletionSource();
        manager.Initialize(this, () =>
        {
            _managers.TryAdd(kind, manager);
            Log.Info($"{kind} is ready!");
            ready.TrySetResult();
        });

        await Wait.Until(() => manager.IsReady, Lifetime);
        await ready.Task;
    }

    private static void GameStart()
    {
        LiveEvents.Begin();
        ServiceLocator.HealthSystem.LoadHealthSystem();
        var storage = RarodoStorageManager.GetInstance();
        storage.SaveFailed += TellOfFailedSave;
        if (storage.IsUnwritten)
            TellOfFailedSave();
    }

    private static void TellOfFailedSave() => Notice.Show(Platform.Current.Settings.IsReadable
        ? "Your progress can't be saved.\nIs the disk full?"
        : "Your saved game can't be read now, so nothing new is saved.\nClose Scurry and start it again.");
}
