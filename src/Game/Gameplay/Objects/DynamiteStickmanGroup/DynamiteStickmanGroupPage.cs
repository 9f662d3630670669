/*
 * Describes a gallery level in which three dynamite groups stand at different stages of their
 * countdown. Three plain groups stand beside them on the board, so moves can be spent on others
 * while the fuses burn.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class DynamiteStickmanGroupPage : KindPage
{
    public override string Title => "Dynamite";

    /// <summary>
    /// All three keep the default warning threshold of 3. Light blue starts at the default 8 and
    /// warns after five counted moves, yellow starts at 4 and warns after one, and green starts at
    /// 2 and so warns at once. Green reaches zero on the second counted move and goes off if it has
    /// not been put out by then.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 10,
        Objects =
        [
            new DynamiteStickmanGroupData { GridPosition = new(1, 2), Color = ColorType.LightBlue },
            new DynamiteStickmanGroupData { GridPosition = new(4, 2), InitialCounter = 4, Color = ColorType.Yellow },
            new DynamiteStickmanGroupData { GridPosition = new(7, 2), InitialCounter = 2, Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(1, 4), Color = ColorType.Orange },
            new StickmanGroupData { GridPosition = new(4, 4) },
            new StickmanGroupData { GridPosition = new(7, 4), Color = ColorType.Pink },
            new SimplePortalData { GridPosition = new(0, 7), Size = 2, Color = ColorType.Orange },
            new SimplePortalData { GridPosition = new(2, 7), Size = 2 },
            new SimplePortalData { GridPosition = new(4, 7), Size = 2, Color = ColorType.LightBlue },
            new SimplePortalData { GridPosition = new(6, 7), Size = 2, Color = ColorType.Yellow },
            new SimplePortalData { GridPosition = new(8, 7), Size = 2, Color = ColorType.Green },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 4 }, new SimpleTargetData { Capacity = 4, Color = ColorType.Pink }],
            [new SimpleTargetData { Capacity = 4, Color = ColorType.Orange }, new SimpleTargetData { Capacity = 4, Color = ColorType.LightBlue }],
            [new SimpleTargetData { Capacity = 4, Color = ColorType.Yellow }, new SimpleTargetData { Capacity = 4, Color = ColorType.Green }],
        ],
    };
}
