/*
 * Shows gems as a bar between two neighbouring reward targets, so it starts empty again after each
 * one. The public Show stores the rewards that the other methods read, so it comes before Rise.
 * Rise animates a gain in stretches, one per target, and lets the private Show set up the next
 * stretch; both find their reward through Next.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// How many gems the next reward needs. It shows only the way from the last one; a tap lists them all.
public sealed class MeteorProgressBarView : Button
{
    private const float FillSeconds = 0.6f;

    private readonly GoalBar _bar = new("gem", PanelStyle.Sky);
    private IReadOnlyList<MeteorRewardData> _rewards = [];

    public MeteorProgressBarView(Action showRewards)
        : base(showRewards)
    {
        Name = "Prizes";
        Size = new(820, 130);
        Style = ButtonStyle.Bare;
        Add(_bar);
    }

    /// Where found gems fly to.
    public UiElement FlyTarget => _bar;

    public void Show(IReadOnlyList<MeteorRewardData>? rewards, int gems)
    {
        _rewards = rewards ?? [];
        Show(gems);
    }

    /// Through every reward that is passed.
    public async Task Rise(int from, int to)
    {
        Feedback.Sound(SoundType.Token);
        _ = Tween.PunchScale(this, 0.06f, 0.2f, 5, 0.5f);
        while (from < to && Next(from) is var next && next < _rewards.Count)
        {
            // With targets 10 and 30, a rise from 5 to 35 fills 5 to 10 of 10, then 0 to 20 of 20,
            // and stops, as no target is left. Next puts goal above from and the target before it
            // at or below from, so the two differ.
            int start = next > 0 ? _rewards[next - 1].TargetGems : 0, goal = _rewards[next].TargetGems, end = Math.Min(to, goal);
            await _bar.Rise(from - start, end - start, goal - start, FillSeconds);
            if (!IsRunning)
                return;

            // Short of the goal, end was the same as to, so the loop ends without a prize.
            from = end;
            if (from < goal)
                continue;

            Feedback.Moment("reward-open");
            await _bar.TakePrize();
            Show(from);
        }
    }

    private void Show(int gems)
    {
        int next = Next(gems), start = next > 0 ? _rewards[next - 1].TargetGems : 0;
        if (next < _rewards.Count)
            _bar.Show(gems - start, _rewards[next].TargetGems - start);
        else
            (_bar.Fill, _bar.Text) = (1, "Completed!");

        _bar.ShowPrize(_rewards.ElementAtOrDefault(next)?.Items!.FirstOrDefault()?.ToItemData(), otherwise: "trophy");
    }

    /// The first reward that the gems don't reach.
    private int Next(int gems)
    {
        int next = 0;
        while (next < _rewards.Count && _rewards[next].TargetGems <= gems)
            next++;

        return next;
    }
}
