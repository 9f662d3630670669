/*
 * Picks a board by how many rewards are unlocked. RewardBasedDifficultyStrategy narrows the stages
 * to one difficulty, and RandomSelectionStrategy draws from those, preferring stages not yet
 * completed. Difficulty goes first: a completed board that fits is repeated before a fresh one of
 * another difficulty is taken.
 */
using Scurry.Engine;

namespace Scurry.Game.Events.MeteorHunt;

/// Boards grow with the rewards that have been reached.
public static class RewardBasedDifficultyStrategy
{
    public static int GetDifficultyForRewardCount(int unlockedRewardCount) => unlockedRewardCount switch
    {
        < 5 => 1,
        < 10 => 2,
        _ => 3,
    };

    /// One of the right difficulty, else of the right size, else any.
    public static NormalStageData? SelectStage(IReadOnlyList<NormalStageData>? stages, int unlockedRewardCount, IReadOnlyCollection<int> completedStageIds)
    {
        int difficulty = GetDifficultyForRewardCount(unlockedRewardCount);
        return RandomSelectionStrategy.SelectStage(
            Some(stage => stage.Difficulty == difficulty) ?? Some(stage => InferDifficulty(stage) == difficulty) ?? stages, completedStageIds);

        // An empty result turns into null, so that ?? moves on to the next choice.
        NormalStageData[]? Some(Func<NormalStageData, bool> fits) => stages?.Where(fits).ToArray() is { Length: > 0 } found ? found : null;
    }

    /// <summary>
    /// 3 x 3 gives 1, 3 x 4 gives 2 and 4 x 4 gives 3; a size that is null or has fewer than two
    /// numbers counts as 1.
    /// </summary>
    private static int InferDifficulty(MeteorStageData stage) => stage.StageSize is not [var width, var height, ..] ? 1 : (width * height) switch
    {
        <= 9 => 1,
        <= 12 => 2,
        _ => 3,
    };
}

public static class RandomSelectionStrategy
{
    /// Not one of the last, if there are others.
    public static T? SelectStage<T>(IReadOnlyList<T>? stages, IReadOnlyCollection<int> completedStageIds)
        where T : MeteorStageData
    {
        if (stages is not { Count: > 0 })
            return null;

        T[] fresh = [.. stages.Where(stage => !completedStageIds.Contains(stage.StageID))];
        return GameLoop.Current.Random.GetItems(fresh.Length > 0 ? fresh : [.. stages], 1)[0];
    }
}
