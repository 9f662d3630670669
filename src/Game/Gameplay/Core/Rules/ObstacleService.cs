namespace Scurry.Game.Gameplay;

/// The rules of a whole family of objects, such as barriers that open together or dynamite that counts moves.
/// Each level has one of every class below this one; it finds its family in OnLevelReady.
public abstract class ObstacleService : LevelPart;
