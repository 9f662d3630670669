using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// One level from the first tap to its result.
public sealed class GameplayController : Component, IGroupSelectionProvider
{
    public event Action<GameState, GameState>? OnGameStateChanged;

    public GameState State { get; private set; }

    public GridSystem Grid { get; private set; } = null!;

    public TargetSystem TargetSystem { get; private set; } = null!;

    public SlotSystem SlotSystem { get; private set; } = null!;

    public ILevelStateQuery LevelStateQuery { get; private set; } = null!;

    public ITargetingService TargetingService { get; private set; } = null!;

    /// How much of all targets is still empty, in percent.
    public double FailRemainingPercentage => 0;

    public void KeepPlaying(float? timerSeconds = null)
    {
    }

    public void DebugWin()
    {
    }

    public void DebugFail(AdjudicationResultType failType)
    {
    }

    public void RequestGroupSelection(StickmanGroup group, Portal portal, IReadOnlyList<IReadOnlyList<Vector3>> fallbackPaths)
    {
    }

    /// The doomed ones found a place after all.
    public void ResumeInput()
    {
        if (State == GameState.StopInput)
            SetState(GameState.Playing);
    }

    private void SetState(GameState state)
    {
        if (State == state)
            return;

        var old = State;
        State = state;
        OnGameStateChanged?.Invoke(old, state);
    }
}
