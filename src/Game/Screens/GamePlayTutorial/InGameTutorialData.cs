using Scurry.Game.App;

namespace Scurry.Game.Screens;

public enum TutorialType
{
    BombTutorial,
    BombTutorial2,

    /// Very important people: those with the key.
    VipTutorial,
}

public sealed record InGameTutorialData(TutorialType TutorialType) : IBaseUIData;
