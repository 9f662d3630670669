namespace Scurry.Game.Events.MeteorHunt;

/// Shows the player around the first hunt.
public static class MeteorHuntTutorialDefinition
{
    public const string TutorialId = "MeteorHuntTutorial";
}
