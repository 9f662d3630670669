namespace Scurry.Game.App;

/// A service that is made once at start-up and lives as long as the game.
public interface IManager
{
    /// True once the manager is usable.
    bool IsReady { get; }

    /// Starts the manager, which calls onReady when others may use it; at once or later.
    void Initialize(GameInstaller installer, Action onReady);
}

/// A manager that starts only after some others.
public interface IDependentManager : IManager
{
    IReadOnlyList<ManagerEnums> Dependencies { get; }
}
