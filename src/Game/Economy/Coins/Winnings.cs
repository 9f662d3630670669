using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// The coins of a won level until the player picks them up. They are saved with the win: whatever ends the game
/// before, the next start pays them.
public sealed class Winnings
{
    public int Coins;

    public static Winnings Of(DataManager data) => data.Record<Winnings>("Winnings");
}
