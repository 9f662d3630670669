/*
 * Takes a crate's size from the JSON key gridSize, or 2 by 2 when the level names none.
 */
using Newtonsoft.Json;

namespace Scurry.Game.Gameplay;

public sealed class BoxObstacleData : LevelObjectData
{
    [JsonProperty("gridSize")]
    public Vector2Int Size { get; set; } = new(2, 2);

    public override Vector2Int GridSize => Size;
}

public sealed class BoxObstacleFactory : ItemFactory<BoxObstacleData>
{
    protected override GridItem Make(BoxObstacleData data) => new BoxObstacle();
}
