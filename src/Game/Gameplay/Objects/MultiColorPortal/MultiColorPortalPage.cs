/*
 * Sets up a sample level with three two-coloured holes and six groups of people. The first hole
 * keeps the default colours of MultiColorPortalData, and no colour belongs to two holes, so each
 * group that names its colour has just one hole to go to.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class MultiColorPortalPage : KindPage
{
    public override string Title => "Two colours";

    /// <summary>
    /// Five groups, two columns apart, take up the ten columns at y 6, so the purple one stands at
    /// y 4. Tapping the second hole can call light blue and pink people together, each colour with
    /// its own limit.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 8,
        Objects =
        [
            new MultiColorPortalData { GridPosition = new(0, 1) },
            new MultiColorPortalData { GridPosition = new(5, 1), Size = 2, FirstColor = ColorType.LightBlue, SecondColor = ColorType.Pink },
            new MultiColorPortalData { GridPosition = new(8, 1), Size = 2, FirstColor = ColorType.Yellow, SecondColor = ColorType.Purple },
            new StickmanGroupData { GridPosition = new(0, 6) },
            new StickmanGroupData { GridPosition = new(2, 6), Color = ColorType.Blue },
            new StickmanGroupData { GridPosition = new(4, 6), Color = ColorType.LightBlue },
            new StickmanGroupData { GridPosition = new(6, 6), Color = ColorType.Pink },
            new StickmanGroupData { GridPosition = new(8, 6), Color = ColorType.Yellow },
            new StickmanGroupData { GridPosition = new(8, 4), Color = ColorType.Purple },
        ],
        Targets = [[new SimpleTargetData { Capacity = 40 }]],
    };
}
