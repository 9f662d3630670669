using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// What the player is told about a lost level, and what analytics call it.
internal sealed record FailReason(string Title, string Picture, string Message, string AnalyticsKey)
{
    private static readonly Dictionary<AdjudicationResultType, FailReason> _all = new()
    {
        [AdjudicationResultType.OutOfSpaceFail] = new("Out of space!", "face-dizzy", "Every slot is taken.\nPlay on to free two of them.", "out_of_space"),
        [AdjudicationResultType.NoPossibleMoveFail] = new("No way out!", "construction", "Nobody can reach a hole.\nPlay on to clear the way.", "no_possible_move"),
        [AdjudicationResultType.DynamiteExpiredFail] = new("Boom!", "dynamite", "The dynamite went off.", "dynamite"),
        [AdjudicationResultType.BombExpiredFail] = new("Boom!", "bomb", "The bomb went off.", "bomb"),
        [AdjudicationResultType.TimerExpiredFail] = new("Time's up!", "", "Play on with some extra time!", "timer"),
    };

    public static FailReason Of(AdjudicationResultType type) => _all.GetValueOrDefault(type, _all[AdjudicationResultType.OutOfSpaceFail]);
}
