/*
 * Keys for the game's sounds, numbered from 0 by their order here.
 */
namespace Scurry.Game.App;

public enum SoundType
{
    Tap,
    BombExplosion,
    OnBoardLoop,
    BusMove,
    WrongMove,
    LevelPassed,
    Fail,
    Vanish,
    Win1,
    Win2,
    IceBreak,
    Coin,
    Token,
    Token2,
}
