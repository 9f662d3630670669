namespace Scurry.Game.Gameplay;

/// What most obstacles have in a level file: they cover two by two cells.
public abstract class ObstacleData : LevelObjectData
{
    public override Vector2Int GridSize => new(2, 2);
}
