namespace Scurry.Game.Gameplay;

public enum BoosterRequestResult
{
    Success,

    /// None left: the offer to buy some has been opened.
    InsufficientCount,
    NotUnlocked,
    AlreadyActive,
    OnCooldown,
    TutorialBlocked,
    LevelLimitReached,
}
