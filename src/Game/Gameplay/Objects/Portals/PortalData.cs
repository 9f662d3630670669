namespace Scurry.Game.Gameplay;

/// What all holes have in a level file: they are square.
public abstract class PortalData : LevelObjectData
{
    public int Size { get; set; } = 4;

    public override Vector2Int GridSize => new(Size, Size);
}
