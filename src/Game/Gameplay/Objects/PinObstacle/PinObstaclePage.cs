/*
 * Sets up a sample level with pins in all four directions and of several lengths. Three pins refer
 * to the pink group and three to the blue one, so when a group has left, its three pins are pulled
 * out together. The level has no tunnel, so the pins wait for the groups themselves.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class PinObstaclePage : KindPage
{
    public override string Title => "Pins";

    protected override LevelConfig Level => new()
    {
        GridWidth = 12,
        GridHeight = 12,
        Objects =
        [
            Pin(new(0, 0), FacingDirection.Down, 2, "pink"),
            Pin(new(3, 0), FacingDirection.Up, 2, "pink"),
            Pin(new(6, 0), FacingDirection.Down, 5, "blue"),
            Pin(new(9, 0), FacingDirection.Up, 5, "blue"),
            Pin(new(0, 5), FacingDirection.Right, 2, "pink"),
            Pin(new(0, 8), FacingDirection.Left, 4, "blue"),
            new StickmanGroupData { Id = "pink", GridPosition = new(0, 10), Color = ColorType.Pink },
            new StickmanGroupData { Id = "blue", GridPosition = new(10, 10), Color = ColorType.Blue },
            new SimplePortalData { GridPosition = new(3, 10), Size = 2, Color = ColorType.Pink },
            new SimplePortalData { GridPosition = new(7, 10), Size = 2, Color = ColorType.Blue },
        ],
        Targets = [[new SimpleTargetData { Capacity = 8, Color = ColorType.Pink }], [new SimpleTargetData { Capacity = 8, Color = ColorType.Blue }]],
    };

    /// <summary>
    /// The place makes each Id unique here, and the group name must match the Id of a
    /// StickmanGroupData. A pin covers two cells more than its length: length 5 facing Down takes 2
    /// by 7 cells, with its box two cells from the start.
    /// </summary>
    private static PinObstacleData Pin(Vector2Int place, FacingDirection facing, int length, string group) =>
        new() { Id = $"pin {place}", GridPosition = place, Facing = facing, BodyLength = length, ReferenceIds = [group] };
}
