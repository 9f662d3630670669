/*
 * Builds a gallery board with a plain hole, one with a key and a locked one, each with people and
 * a target of its colour.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class SimplePortalPage : KindPage
{
    public override string Title => "Holes";

    /// <summary>
    /// The green hole's ReferenceIds name the Id of the light blue one, so both strings have to
    /// change together. Each colour has one group of four people and a target with room for 4.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 6,
        Objects =
        [
            new SimplePortalData { GridPosition = new(1, 1), Size = 2 },
            new SimplePortalData { GridPosition = new(4, 1), Size = 2, Color = ColorType.Green, IsKey = true, ReferenceIds = ["locked"] },
            new SimplePortalData { GridPosition = new(7, 1), Size = 2, Color = ColorType.LightBlue, IsLocked = true, Id = "locked" },
            new StickmanGroupData { GridPosition = new(1, 4) },
            new StickmanGroupData { GridPosition = new(4, 4), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(7, 4), Color = ColorType.LightBlue },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 4 }],
            [new SimpleTargetData { Capacity = 4, Color = ColorType.Green }],
            [new SimpleTargetData { Capacity = 4, Color = ColorType.LightBlue }],
        ],
    };
}
