namespace Scurry.Game.Events.RainbowOrb;

public sealed class RainbowOrbRemoteConfig
{
    public bool isActive;
    public int unlockLevel;
    public int revealLevel;

    /// Wins that activate the orb.
    public int activationThreshold = 10;

    /// Share of a level's targets that fills the orb.
    public float barFillTargetPercent = 20;
    public int clearSlotCount = 1;

    /// Charge lost per second; 0 for none.
    public float chargeBarDecreaseAmount;
    public int inGameTutorialFillCount = 1;
}
