namespace Scurry.Game.Analytics;

/// Whoever has earned something with the player says so here, in US dollars.
public static class TavrinRarodoManager
{
    public static void LogLtv(float usdPrice) => LtvManager.GetInstance().UpdateRevenue(usdPrice);

    public static void LogIapLtv(float usdPrice) => LtvManager.GetInstance().UpdateIAPRevenue(usdPrice);
}
