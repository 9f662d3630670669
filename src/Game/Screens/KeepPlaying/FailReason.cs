using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// What the player is told about a lost level: what happened, what playing on would bring, and what to do better
/// next time. And what analytics call it.
internal sealed record FailReason(string Title, string Message, string Rescue, string Advice, string AnalyticsKey)
{
    private static readonly Dictionary<AdjudicationResultType, FailReason> _all = new()
    {
        [AdjudicationResultType.OutOfSpaceFail] = new("Out of space!", "Every slot is taken.", "Play on to make room.", "Send those first who have a box.", "out_of_space"),
        [AdjudicationResultType.NoPossibleMoveFail] = new("No way out!", "Nobody can reach a hole.", "Play on to clear the way.", "Try another order next time.", "no_possible_move"),
        [AdjudicationResultType.DynamiteExpiredFail] = new("Boom!", "The dynamite went off.", "Play on with everybody unhurt.", "Get its people out sooner.", "dynamite"),
        [AdjudicationResultType.BombExpiredFail] = new("Boom!", "The bomb went off.", "Play on with everybody unhurt.", "Bring its people home sooner.", "bomb"),
        [AdjudicationResultType.TimerExpiredFail] = new("Time's up!", "The clock has run out.", "Play on with some extra time!", "You'll be faster next time.", "timer"),
    };

    public static FailReason Of(AdjudicationResultType type) => _all.GetValueOrDefault(type, _all[AdjudicationResultType.OutOfSpaceFail]);
}
