namespace Scurry.Game.Gameplay;

/// The rules of a whole family of obstacles, such as barriers that open together or dynamite that counts moves.
/// The family's factory brings it along.
public interface IObstacleService
{
    void Initialize(GridSystem grid);

    /// All objects of the level stand and are registered.
    void BuildGroups(ILevelStateQuery levelState);

    void Clear();

    void Register(GridItem obstacle);

    /// Not null while this family has lost the level.
    AdjudicationResult? GetFailResult() => null;

    /// The next move is one of a rainbow hole: countdowns stand still.
    void SkipNextCountdown()
    {
    }

    /// The player goes on after a lost level: undo what this family did to it.
    void HandleKeepPlaying()
    {
    }
}

/// The obstacle services of the kinds that there are.
public sealed class ObstacleServiceRegistry(IReadOnlyList<IObstacleService> services)
{
    public void InitializeAll(GridSystem grid)
    {
        foreach (var service in services)
            service.Initialize(grid);
    }

    public void BuildAllGroups(ILevelStateQuery levelState)
    {
        foreach (var service in services)
            service.BuildGroups(levelState);
    }

    public void ClearAll()
    {
        foreach (var service in services)
            service.Clear();
    }

    public AdjudicationResult? CheckForFails()
    {
        for (int i = 0; i < services.Count; i++)
        {
            if (services[i].GetFailResult() is { } result)
                return result;
        }

        return null;
    }

    public void SkipNextCountdown()
    {
        foreach (var service in services)
            service.SkipNextCountdown();
    }

    public void HandleKeepPlaying()
    {
        foreach (var service in services)
            service.HandleKeepPlaying();
    }

    public T? GetService<T>() where T : class, IObstacleService => services.OfType<T>().FirstOrDefault();
}
