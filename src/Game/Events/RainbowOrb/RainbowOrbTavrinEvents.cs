/*
 * Reports what happens with the orb: the public methods hand a short name to Send, which puts
 * "rainbow_orb_" before it and adds this class's name as the tag, so "lost" goes out as
 * "rainbow_orb_lost".
 */
using Scurry.Game.Analytics;

namespace Scurry.Game.Events.RainbowOrb;

public static class RainbowOrbTavrinEvents
{
    public static void Unlocked() => Send("unlocked");

    public static void Activated() => Send("activated");

    public static void Lost() => Send("lost");

    public static void TutorialStarted() => Send("tutorial_started");

    public static void TutorialEnded() => Send("tutorial_ended");

    public static void Used(int collectedStickman) => Send("used", Params.New().Set("collected_stickman", collectedStickman));

    private static void Send(string name, Params? parameters = null) =>
        TavrinEventManager.Send("rainbow_orb_" + name, parameters, tag: nameof(RainbowOrbTavrinEvents));
}
