namespace Scurry.Game.Gameplay;

/// What the player's save remembers of the boosters, beside how many there are.
public sealed class BoosterRecord
{
    public const string Key = "boosters";

    /// The player has been told about them.
    public HashSet<BoosterType> Presented { get; set; } = [];
}
