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

        bar.Show(progress - way.From, way.Length);
        bar.ShowPrize(DynamicQuestSystem.ReadReward(way.Reward));
    }

    /// There is nothing to reach.
    public static void Announce(this GoalBar bar, string text)
    {
        bar.Fill = 0;
        bar.Text = text;
        bar.ShowPrize(null);
    }
}
