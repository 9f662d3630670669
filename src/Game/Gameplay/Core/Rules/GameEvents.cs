using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What happens inside a level, for everybody who is not directly told. Raise with ?.Invoke.
public static class GameEvents
{
    static GameEvents() => GameLoop.Ended += ClearSubscriptions;

    public static Action<AdjudicationResult>? OnGameOver;
    public static Action<AdjudicationResult>? OnGameSuccess;
    public static Action<AdjudicationResult>? OnGameFail;

    /// A move was made: the hole took people.
    public static Action<Portal>? OnPortalAcceptStickmen;
    public static Action<Stickman, Portal?>? OnStickmanJumpedIntoPortal;
    public static Action<Stickman>? OnStickmanStartedMoving;
    public static Action<Target>? OnHiddenTargetRevealed;
    public static Action? OnBombExpired;
    public static Action? OnDynamiteExpired;
    public static Action? OnKeepPlaying;
    public static Action? OnKeepPlayingRejected;
    public static Action<Stickman>? OnStickmanPickedByUfo;
    public static Action? OnUfoPickupAnimationCompleted;
    public static Action<IReadOnlyCollection<Stickman>>? OnUfoDropStarted;

    /// Board, targets, slots, controller and boosters are ready.
    public static Action? OnLevelLoaded;

    /// An obstacle opened, closed or changed colour: others can move now than before.
    public static Action? OnBoardChanged;

    /// True when no hole can take anybody any more.
    public static Action<bool>? OnNoPossibleMoveStateChanged;

    /// Seconds left.
    public static Action<float>? OnRemainingTimeChanged;
    public static Action? OnTimerExpired;
    public static Action? OnBoardPickupCompleted;
    public static Action? OnTargetBecameAvailable;

    /// The colour of somebody who arrived in a target.
    public static Action<ColorType>? OnStickmanCollected;

    /// The colour of a full target that leaves.
    public static Action<ColorType>? OnTargetFilled;

    /// The colour of a target that has just become full.
    public static Action<ColorType>? OnTargetClosed;
    public static Action? OnStickmanArrivedAtSlot;

    public static void ClearSubscriptions()
    {
        OnGameOver = null;
        OnGameSuccess = null;
        OnGameFail = null;
        OnPortalAcceptStickmen = null;
        OnStickmanJumpedIntoPortal = null;
        OnStickmanStartedMoving = null;
        OnHiddenTargetRevealed = null;
        OnBombExpired = null;
        OnDynamiteExpired = null;
        OnKeepPlaying = null;
        OnKeepPlayingRejected = null;
        OnStickmanPickedByUfo = null;
        OnUfoPickupAnimationCompleted = null;
        OnUfoDropStarted = null;
        OnLevelLoaded = null;
        OnBoardChanged = null;
        OnNoPossibleMoveStateChanged = null;
        OnRemainingTimeChanged = null;
        OnTimerExpired = null;
        OnBoardPickupCompleted = null;
        OnTargetBecameAvailable = null;
        OnStickmanCollected = null;
        OnTargetFilled = null;
        OnTargetClosed = null;
        OnStickmanArrivedAtSlot = null;
    }
}
