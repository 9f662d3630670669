/*
 * Sets up a sample level with three layered holes and groups of people to send into them. The
 * first hole keeps the defaults of LayeredPortalData, while the others set their own size, colours
 * and count.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class LayeredPortalPage : KindPage
{
    public override string Title => "Layered hole";

    /// <summary>
    /// The second hole takes four purple people before yellow ones may enter, the third twelve
    /// orange ones before green. The first, at its default, needs 48 of the inner colour.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 8,
        Objects =
        [
            new LayeredPortalData { GridPosition = new(0, 1) },
            new LayeredPortalData { GridPosition = new(5, 1), Size = 2, InnerColor = ColorType.Purple, OuterColor = ColorType.Yellow, InnerCount = 4 },
            new LayeredPortalData { GridPosition = new(8, 1), Size = 2, InnerColor = ColorType.Orange, OuterColor = ColorType.Green, InnerCount = 12 },
            new StickmanGroupData { GridPosition = new(0, 6) },
            new StickmanGroupData { GridPosition = new(2, 6), Color = ColorType.Blue },
            new StickmanGroupData { GridPosition = new(4, 6), Color = ColorType.Purple },
            new StickmanGroupData { GridPosition = new(6, 6), Color = ColorType.Yellow },
            new StickmanGroupData { GridPosition = new(8, 6), Color = ColorType.Orange },
        ],
        Targets = [[new SimpleTargetData { Capacity = 40 }]],
    };
}
