/*
 * Turns the tutorial part of a level's data into the definition that the stage runner plays.
 * CreateFromData hands each stage to ConvertStage, which copies plain values through the Fill
 * overloads and reads enum names with Parse, keeping the config's default where a name is unknown.
 * Targets are stored as functions, not objects: called later, they let ThingAt choose between
 * clock, box, bench and board by the signs of the cell. Those functions capture the grid passed
 * in, so it has to be the one being played.
 */
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tutorials;

/// Makes a tour of what a level file says about its own.
public static class LevelTutorialLoader
{
    /// <summary>
    /// Null data and an empty stage list both give null, so callers must expect to get no tour at
    /// all. Order is set here because a definition otherwise lies above all screens.
    /// </summary>
    public static TutorialDefinition? CreateFromData(TutorialData? data, GridSystem grid) => data is not { Stages.Count: > 0 }
        ? null
        : new TutorialDefinition
        {
            TutorialId = data.TutorialId,
            Order = TutorialCanvasView.AboveLevel,
            Stages = [.. data.Stages.Select(stage => ConvertStage(stage, grid))],
        };

    public static TutorialStage ConvertStage(TutorialStageData data, GridSystem grid)
    {
        var stage = new TutorialStage
        {
            StageId = data.StageId,
            BlockInputOutsideHighlight = data.BlockInputOutsideHighlight,
            EntryDelay = data.EntryDelay,
            ExitDelay = data.ExitDelay,
        };
        Fill(stage.Highlight, data.Highlight);
        // Cells go in before boosters, and that order numbers the targets: with two cells and one
        // booster, all found, TargetIndex 2 means the booster. Nothing is looked up yet, so a cell
        // yields whatever stands there when the stage asks.
        stage.Highlight.TargetResolvers.AddRange(data.Highlight.TargetPositions.Select(cell => (Func<SceneObject?>)(() => ThingAt(grid, cell))));
        stage.Highlight.TargetResolvers.AddRange(data.Highlight.BoosterTargets.Select(static type => (Func<SceneObject?>)(() => BoosterButton.Of(type)?.Object)));
        Fill(stage.TextBox, data.TextBox);
        Fill(stage.Arrow, data.Arrow);
        Fill(stage.Pointer, data.Pointer);
        // A name that doesn't parse leaves ClickAnywhere. EngineEvent and CustomCondition get no
        // signal or condition from the data, so the runner falls back to ClickAnywhere for them
        // too.
        stage.Completion.Type = Parse(data.Completion.Type, stage.Completion.Type);
        stage.Completion.ClickTargetIndex = data.Completion.ClickTargetIndex;
        stage.Completion.TimeoutSeconds = data.Completion.TimeoutSeconds;
        stage.Completion.ShowTapToContinue = data.Completion.ShowTapToContinue;
        return stage;
    }

    private static void Fill(HighlightConfig highlight, HighlightData data)
    {
        highlight.Enabled = data.Enabled;
        highlight.Method = Parse(data.Method, highlight.Method);
        highlight.OverlayAlpha = data.OverlayAlpha;
        highlight.PreserveInteractivity = data.PreserveInteractivity;
        highlight.WaitForTarget = data.WaitForTarget;
        // Needs Method to be set already. Below 0 means that no intensity was given: with -1 and
        // an OverlayAlpha of 0.8, a Highlight3D stage gets 0.8, while other methods keep their
        // default.
        if (data.HighlightIntensity >= 0)
            highlight.HighlightIntensity = data.HighlightIntensity;
        else if (highlight.Method == HighlightMethod.Highlight3D)
            highlight.HighlightIntensity = data.OverlayAlpha;
    }

    private static void Fill(TextBoxConfig textBox, TextBoxData data)
    {
        textBox.Enabled = data.Enabled;
        textBox.Text = data.Text;
        textBox.Position = Parse(data.Position, textBox.Position);
        textBox.Offset = data.Offset;
        textBox.TargetIndex = data.TargetIndex;
    }

    private static void Fill(ArrowConfig arrow, ArrowData data)
    {
        arrow.Enabled = data.Enabled;
        arrow.Orientation = Parse(data.Orientation, arrow.Orientation);
        arrow.TargetIndex = data.TargetIndex;
        arrow.Offset = data.Offset;
        arrow.Animate = data.Animate;
        arrow.AnimationDistance = data.AnimationDistance;
        arrow.AnimationDuration = data.AnimationDuration;
    }

    private static void Fill(PointerConfig pointer, PointerData data)
    {
        pointer.Enabled = data.Enabled;
        pointer.TargetIndex = data.TargetIndex;
        pointer.Anchor = Parse(data.Anchor, pointer.Anchor);
        pointer.Offset = data.Offset;
        pointer.Animate = data.Animate;
        pointer.AnimationDistance = data.AnimationDistance;
        pointer.AnimationDuration = data.AnimationDuration;
    }

    /// Rows above the board are those of the boxes: -1 is the front.
    /// Columns to its left are benches: -1 is the first. Where both meet is the clock.
    private static SceneObject? ThingAt(GridSystem grid, Vector2Int cell) => cell switch
    {
        { X: < 0, Y: < 0 } => GameLoop.Current.Scenes.First<LevelClock>()?.Object,
        { Y: < 0 } => BoxAt(cell.X, -1 - cell.Y),
        { X: < 0 } => BenchAt(-1 - cell.X),
        _ => WholeOf(grid.GetItemAt(cell)),
    };

    /// Nobody is shown without the others of the group and what they stand in.
    private static SceneObject? WholeOf(GridItem? item) =>
        item is Stickman { Group: { } group } ? group.Object.InParents<GridItem>()?.Object ?? group.Object : item?.Object;

    /// <summary>
    /// Row -1 of the cell arrives as 0 and -3 as 2. A missing controller, column or row gives null,
    /// which the runner leaves out of its targets.
    /// </summary>
    private static SceneObject? BoxAt(int column, int row) =>
        GameLoop.Current.Scenes.First<GameplayController>()?.LevelStateQuery.TargetColumns.ElementAtOrDefault(column)?.ElementAtOrDefault(row)?.Object;

    private static SceneObject? BenchAt(int number) => GameLoop.Current.Scenes.First<GameplayController>()?.SlotSystem.GetSlot(number)?.Object;

    /// What the tour doesn't know is left as it usually is.
    private static T Parse<T>(string name, T usual) where T : struct, Enum => Enum.TryParse(name, ignoreCase: true, out T value) ? value : usual;
}
