namespace Scurry.Game.Gameplay;

/// Lifts a patch of people off the board and drops them into their targets.
public sealed class UfoPickupService
{
    /// A UFO is on its way.
    public bool IsBusy { get; private set; }
}
