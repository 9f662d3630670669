namespace Scurry.LevelForge;

/// Shows the player something new before the level begins: whatever is drawn with these letters, boxes by their sign
/// ("?" a hidden one), or boosters. With a hand, the hole or booster must be tapped.
public sealed record Tour(string Id, string Says, string? Light = null, BoosterType[]? Boosters = null, bool Tap = false)
{
    private const string BoxSigns = "?*/-+";

    public TutorialData Write(Recipe recipe, LevelConfig level) => new()
    {
        TutorialId = Id,
        Stages =
        [
            new TutorialStageData
            {
                Highlight = new HighlightData
                {
                    OverlayAlpha = 0.8f,
                    TargetPositions = [.. (Light ?? "").Select(sign => BoxSigns.Contains(sign) ? FindBox(level, sign) : Drawing.Find(recipe, sign))],
                    BoosterTargets = [.. Boosters ?? []],
                },
                TextBox = new TextBoxData { Enabled = true, Text = Says },
                Pointer = new PointerData { Enabled = Tap },
                Completion = Tap ? new CompletionData { Type = "ClickTarget", ShowTapToContinue = false } : new CompletionData(),
            },
        ],
    };

    /// The holes that a hand points at, in their order.
    public static Vector2Int[] TapsOf(LevelConfig level) =>
    [
        .. (level.Tutorial?.Stages ?? [])
            .Where(static stage => stage is { Completion.Type: "ClickTarget", Highlight.TargetPositions.Count: 1 })
            .Select(static stage => stage.Highlight.TargetPositions[0]),
    ];

    /// Tours count boxes upwards from the board: -1 is the front.
    private static Vector2Int FindBox(LevelConfig level, char sign)
    {
        var found = level.Targets.SelectMany(static column => column!).Where(box => Boxes.IsKind(box!, sign)).MinBy(static box => box!.Row)
            ?? throw new InvalidDataException($"There is no box \"{sign}\".");
        return new Vector2Int(found.Column, -1 - found.Row);
    }
}
