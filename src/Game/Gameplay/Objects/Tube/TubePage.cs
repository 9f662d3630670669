/*
 * Builds a gallery board with three tubes, one of them open at the start, and loose groups in the
 * colours of the two closed ones.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class TubePage : KindPage
{
    public override string Title => "Tubes";

    /// <summary>
    /// A move turns the tubes over that are not open for good: if the loose pink group goes first,
    /// the pink and yellow tubes open and the green one closes. Each tube holds four people, so
    /// pink and yellow have 4 + 4 = 8 and green has 4, as their targets do.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 10,
        Objects =
        [
            new TubeData { GridPosition = new(1, 1), Color = ColorType.Pink },
            new TubeData { GridPosition = new(4, 1), Color = ColorType.Green, StartOpen = true },
            new TubeData { GridPosition = new(7, 1), Color = ColorType.Yellow },
            new StickmanGroupData { GridPosition = new(0, 4), Color = ColorType.Pink },
            new StickmanGroupData { GridPosition = new(8, 4), Color = ColorType.Yellow },
            new SimplePortalData { GridPosition = new(1, 7), Size = 2, Color = ColorType.Pink },
            new SimplePortalData { GridPosition = new(4, 7), Size = 2, Color = ColorType.Green },
            new SimplePortalData { GridPosition = new(7, 7), Size = 2, Color = ColorType.Yellow },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Pink }],
            [new SimpleTargetData { Capacity = 4, Color = ColorType.Green }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Yellow }],
        ],
    };
}
