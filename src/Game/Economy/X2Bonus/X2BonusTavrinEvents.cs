/*
 * Reports the start and the end of the x2 bonus under one shared tag.
 */
using Scurry.Game.Analytics;

namespace Scurry.Game.Economy;

public static class X2BonusTavrinEvents
{
    private const string Tag = "X2BonusAnalytics";

    /// <summary>
    /// The final amount includes what was still running: 30 minutes added to 10 left send 30 and
    /// 40.
    /// </summary>
    public static void Activated(string source, int amountMinutes, int finalAmountMinutes) => TavrinEventManager.Send(
        "x2_bonus_activated",
        Params.New().Set("source", source).Set("amount", amountMinutes).Set("final_amount", finalAmountMinutes),
        tag: Tag);

    public static void Deactivated(string source) => TavrinEventManager.Send("x2_bonus_deactivated", Params.New().Set("source", source), tag: Tag);
}
