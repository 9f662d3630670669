using Scurry.Engine;
using Scurry.Game.Analytics;

namespace Scurry.Game.Economy;

public static class X2BonusTavrinEvents
{
    public static void Activated(string source, int amountMinutes, int finalAmountMinutes)
    {
        Log.Info($"[X2BonusAnalytics] x2_bonus_activated | level={TavrinEventManager.GetLevel}, source={source}, amount={amountMinutes}, final_amount={finalAmountMinutes}");
        TavrinEventManager.Send("x2_bonus_activated", Params.New().Set("source", source).Set("amount", amountMinutes).Set("final_amount", finalAmountMinutes));
    }

    public static void Deactivated(string source)
    {
        Log.Info($"[X2BonusAnalytics] x2_bonus_deactivated | level={TavrinEventManager.GetLevel}, source={source}");
        TavrinEventManager.Send("x2_bonus_deactivated", Params.New().Set("source", source));
    }
}
