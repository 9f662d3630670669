/*
 * Names the kinds of splash a LevelSplash can carry, numbered in tens.
 */
namespace Scurry.Game.Screens;

public enum SplashType
{
    None = 0,
    Normal = 10,
    Hard = 20,
    VeryHard = 30,
    NormalTimer = 40,
    HardTimer = 50,
    VeryHardTimer = 60,
}
