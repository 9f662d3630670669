namespace Scurry.Game.Analytics;

/// The publisher's event queue. Nothing leaves the program yet.
public static class Rarodo
{
    public static void Event(string type, int level, Params parameters, string originalLevelId = "")
    {
    }

    /// Coins or boosters that came (a positive amount) or went, and what the player has now.
    public static void Transaction(string type, int level, long amount, long finalAmount, string source)
    {
    }
}
