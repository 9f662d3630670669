/*
 * Reports the showing and the claiming of the welcome-back gift. Both go through one Send, so they
 * carry the same two parameters and differ only in the event name.
 */
using Scurry.Game.Analytics;

namespace Scurry.Game.Economy;

public static class WelcomeBackTavrinEvents
{
    public static void WelcomeBackShowed(string rewardPeriod, int inactiveTimeDays) => Send("welcome_back_showed", rewardPeriod, inactiveTimeDays);

    public static void WelcomeBackClaimed(string rewardPeriod, int inactiveTimeDays) => Send("welcome_back_claimed", rewardPeriod, inactiveTimeDays);

    private static void Send(string name, string rewardPeriod, int inactiveTimeDays) =>
        TavrinEventManager.Send(name, Params.New().Set("reward_period", rewardPeriod).Set("inactive_time_days", inactiveTimeDays));
}
