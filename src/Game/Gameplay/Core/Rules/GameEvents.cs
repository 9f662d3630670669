using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What happens inside a level, for everybody who is not directly told.
public static class GameEvents
{
    public static readonly Signal<AdjudicationResult> OnGameOver = new();
    public static readonly Signal<AdjudicationResult> OnGameSuccess = new();
    public static readonly Signal<AdjudicationResult> OnGameFail = new();

    /// A move was made: the hole took people.
    public static readonly Signal<Portal> OnPortalAcceptStickmen = new();
    public static readonly Signal<Stickman, Portal?> OnStickmanJumpedIntoPortal = new();
    public static readonly Signal<Stickman> OnStickmanStartedMoving = new();
    public static readonly Signal<Target> OnHiddenTargetRevealed = new();
    public static readonly Signal OnBombExpired = new();
    public static readonly Signal OnDynamiteExpired = new();
    public static readonly Signal OnKeepPlaying = new();
    public static readonly Signal OnKeepPlayingRejected = new();
    public static readonly Signal<Stickman> OnStickmanPickedByUfo = new();
    public static readonly Signal OnUfoPickupAnimationCompleted = new();
    public static readonly Signal<IReadOnlyCollection<Stickman>> OnUfoDropStarted = new();

    /// Board, targets, slots, controller and boosters are ready.
    public static readonly Signal OnLevelLoaded = new();

    /// True when no hole can take anybody any more.
    public static readonly Signal<bool> OnNoPossibleMoveStateChanged = new();

    /// Seconds left.
    public static readonly Signal<float> OnRemainingTimeChanged = new();
    public static readonly Signal OnTimerExpired = new();
    public static readonly Signal OnBoardPickupCompleted = new();

    /// People are gone from the board, by a move, a UFO that has them all or a rescue. Whoever waits for neighbours
    /// or guests to leave looks round now. In a move it comes before OnPortalAcceptStickmen.
    public static readonly Signal OnPeopleLeft = new();
    public static readonly Signal OnTargetBecameAvailable = new();

    /// The colour of somebody who arrived in a target.
    public static readonly Signal<ColorType> OnStickmanCollected = new();

    /// The colour of a full target that leaves.
    public static readonly Signal<ColorType> OnTargetFilled = new();

    /// The colour of a target that has just become full.
    public static readonly Signal<ColorType> OnTargetClosed = new();
    public static readonly Signal OnStickmanArrivedAtSlot = new();
}
