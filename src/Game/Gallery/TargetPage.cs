/*
 * Supplies the level for pages about targets: a subclass gives only Targets, and KindPage builds
 * the board from the Level made here.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Gallery;

/// Shows one kind of target above eight red, eight green and eight orange people.
public abstract class TargetPage : KindPage
{
    private static readonly ColorType[] _colors = [ColorType.Red, ColorType.Green, ColorType.Orange];

    protected abstract List<List<TargetData?>?> Targets { get; }

    /// <summary>
    /// Colour i takes column 1 + 3 * i, so red stands at 1, green at 4 and orange at 7, each with
    /// its portal at row 1 and its groups at rows 4 and 7.
    /// </summary>
    protected sealed override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 10,
        Objects = [.. _colors.SelectMany(static (color, i) => (LevelObjectData[])
        [
            new SimplePortalData { GridPosition = new(1 + 3 * i, 1), Size = 2, Color = color },
            new StickmanGroupData { GridPosition = new(1 + 3 * i, 4), Color = color },
            new StickmanGroupData { GridPosition = new(1 + 3 * i, 7), Color = color },
        ])],
        Targets = Targets,
    };
}
