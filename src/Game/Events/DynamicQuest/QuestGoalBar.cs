using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// The way to the next prize, the same in the menu and on the quest's pages.
internal static class QuestGoalBar
{
    public static void ShowQuest(this GoalBar bar, QuestStretch? stretch, int progress)
    {
        if (stretch is not { } way)
        {
            bar.Announce("Completed");
            bar.Fill = 1;
            return;
        }

        var prize = DynamicQuestSystem.ReadReward(way.Reward);
        bar.Show(progress - way.From, way.Length);
        (bar.Prize, bar.PrizeAmount) = (RewardSpriteProvider.GetForReward(prize) ?? "", prize == null ? "" : RewardSpriteProvider.FormatAmount(prize));
    }

    /// There is nothing to reach.
    public static void Announce(this GoalBar bar, string text)
    {
        bar.Fill = 0;
        (bar.Text, bar.Prize, bar.PrizeAmount) = (text, "", "");
    }
}
