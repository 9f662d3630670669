namespace Scurry.LevelForge;

/// Shows the player something new before the level begins: whatever is drawn with these letters, boxes by their sign
/// ("?" a hidden one, "=" all in front), benches ("_"), the clock ("!"), or boosters. With a hand, the first thing must
/// be tapped; then everything stays bright for `Rest` seconds, so that one sees what happens.
public sealed record Tour(string Says, string? Id = null, string? Light = null, BoosterType[]? Boosters = null, bool Tap = false, float Rest = 0, Tour? Then = null)
{
    private const string BoxSigns = "?*/-+=";
    private const char Benches = '_';
    private const char Clock = '!';

    public TutorialData Write(Recipe recipe, LevelConfig level) => new()
    {
        TutorialId = Id ?? throw new InvalidDataException("The tour needs an id."),
        Stages = [.. Steps().Select(step => step.WriteStage(recipe, level))],
    };

    /// The holes that a hand points at, in their order.
    public static Vector2Int[] TapsOf(LevelConfig level) =>
    [
        .. (level.Tutorial?.Stages ?? [])
            .Where(static stage => stage is { Completion.Type: "ClickTarget", Highlight.TargetPositions.Count: > 0 })
            .Select(static stage => stage.Highlight.TargetPositions[0]),
    ];

    private IEnumerable<Tour> Steps()
    {
        for (var step = this; step != null; step = step.Then)
            yield return step;
    }

    private TutorialStageData WriteStage(Recipe recipe, LevelConfig level) => new()
    {
        Highlight = new HighlightData
        {
            OverlayAlpha = 0.8f,
            TargetPositions = [.. (Light ?? "").SelectMany(sign => Find(recipe, level, sign))],
            BoosterTargets = [.. Boosters ?? []],
        },
        TextBox = new TextBoxData { Enabled = true, Text = Says, Position = Light == $"{Clock}" ? "Below" : "Above" },
        Pointer = new PointerData { Enabled = Tap },
        Completion = Tap ? new CompletionData { Type = "ClickTarget", ShowTapToContinue = false } : new CompletionData(),
        ExitDelay = Rest,
    };

    private static IEnumerable<Vector2Int> Find(Recipe recipe, LevelConfig level, char sign) =>
        sign == Benches ? Enumerable.Range(0, level.SlotCount).Select(static bench => new Vector2Int(-1 - bench, 0))
        : sign == Clock ? [new Vector2Int(-1, -1)]
        : BoxSigns.Contains(sign) ? FindBoxes(level, sign)
        : [Drawing.Find(recipe, sign)];

    /// Those of the first row that has any. Tours count rows upwards from the board: -1 is the front.
    private static IEnumerable<Vector2Int> FindBoxes(LevelConfig level, char sign)
    {
        var found = level.Targets.SelectMany(static column => column!).Where(box => Boxes.IsKind(box!, sign)).ToLookup(static box => box!.Row);
        return found.Count > 0
            ? found.MinBy(static row => row.Key)!.Select(static box => new Vector2Int(box!.Column, -1 - box.Row))
            : throw new InvalidDataException($"There is no box \"{sign}\".");
    }
}
