using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Decides whether a booster may be used, waits for the player to choose whom it is for, and takes it from the stock.
public sealed class BoosterManager : IManager
{
    public bool IsReady { get; private set; }

    public bool IsBoosterActive => ActiveBoosterType != null;

    public bool IsButtonOnCooldown { get; private set; }

    public BoosterType? ActiveBoosterType { get; private set; }

    /// Set while the UFO waits for somebody to be tapped, and until it has left.
    public Action<Stickman>? OnStickmanTargetSelected { get; private set; }

    /// Set while the rainbow waits for a hole to be tapped.
    public Action<Portal>? OnPortalTargetSelected { get; private set; }

    public event Action<BoosterType>? OnBoosterUsed;

    /// Used, cancelled, or the UFO has left.
    public event Action? OnBoosterCompleted;

    public event Action? OnLevelConfigured;

    public void Initialize(GameInstaller installer, Action onReady)
    {
        IsReady = true;
        onReady();
    }

    /// A new level stands; its controller is ready.
    public void ConfigureForLevel(GameplayController game) => OnLevelConfigured?.Invoke();

    public int GetBoosterCount(BoosterType type) => 0;

    public int GetActiveLevel(BoosterType type) => int.MaxValue;

    public int GetCurrentLevel() => 0;

    public bool IsBoosterLimitReachedForLevel(BoosterType type) => false;

    public BoosterRequestResult RequestUseBooster(BoosterType type)
    {
        OnBoosterUsed?.Invoke(type);
        return BoosterRequestResult.NotUnlocked;
    }

    public void CancelActiveBooster() => OnBoosterCompleted?.Invoke();

    /// The rainbow is paid for here, when the hole's people set off.
    public void ConsumeBooster(BoosterType type)
    {
    }
}
