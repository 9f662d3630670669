using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// What the player's save remembers of the boosters, beside how many there are.
public sealed class BoosterRecord
{
    public static BoosterRecord Current => ServiceLocator.DataManager.Record<BoosterRecord>("boosters");

    /// The player has been told about them, and has got the first ones.
    public HashSet<BoosterType> Presented { get; set; } = [];
}
