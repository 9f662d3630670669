using Newtonsoft.Json;

namespace Scurry.Game.Gameplay;

/// Two by two cells are a place for one group above and one below. Places are numbered row by row.
public sealed class PlatformData : LevelObjectData
{
    [JsonProperty("gridSize")]
    public Vector2Int Size { get; set; } = new(2, 2);

    /// Of places that have none of their own.
    public ColorType TopColor { get; set; } = ColorType.Red;

    public ColorType BottomColor { get; set; } = ColorType.Blue;

    public ColorType[]? TopColors { get; set; }

    public ColorType[]? BottomColors { get; set; }

    /// Which places are used; all, if it is not given.
    public bool[]? ValidGroups { get; set; }

    public override Vector2Int GridSize => Size;

    internal IEnumerable<(Vector2Int Position, ColorType Top, ColorType Bottom)> Places
    {
        get
        {
            int columns = Size.X / 2;
            for (int i = 0; i < columns * (Size.Y / 2); i++)
            {
                if (ValidGroups == null || ValidGroups.ElementAtOrDefault(i))
                    yield return (GridPosition + new Vector2Int(i % columns * 2, i / columns * 2), At(TopColors, i, TopColor), At(BottomColors, i, BottomColor));
            }
        }
    }

    private static ColorType At(ColorType[]? colors, int place, ColorType other) => place < colors?.Length ? colors[place] : other;
}

public sealed class PlatformFactory : ItemFactory<PlatformData>
{
    protected override GridItem Make(PlatformData data) => new PlatformObstacle(data);
}
