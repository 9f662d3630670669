/*
 * Keeps each team's points per event and lets members claim rewards once the sum is high enough.
 * The constructor registers the handlers with the server, which calls them under its lock. They
 * reach the points through Scores, which makes an empty table at first use, and State describes
 * the result.
 */
namespace Scurry.SocialServer;

/// Teams collect points together; every hundred is a reward.
public sealed class CoopEvents
{
    private const int Rewards = 3;
    private const int Goal = 100;

    private readonly Dictionary<(Team Team, int Event), Dictionary<Player, int>> _scores = [];
    /// <summary>
    /// The team is not part of the key, so a player who changes team can't claim the same reward of
    /// an event again.
    /// </summary>
    private readonly HashSet<(Player Player, int Event, int Reward)> _claimed = [];

    public CoopEvents(SocialServer server)
    {
        server.On("/team_coop_event", State);
        server.On("/team_coop_event/check_rewards", State);
        server.On("/team_coop_event/increment", question =>
        {
            var scores = Scores(question);
            scores[question.Asker] = scores.GetValueOrDefault(question.Asker) + question.Number("score");
            return question.Asker.Team;
        });
        server.On("/team_coop_event/set_claimed", question =>
        {
            int reward = question.Number("reward_id");
            // The sum is tested first, so a claim that comes too early is not recorded. Reward 2
            // needs 200 points from the whole team, but each member claims separately.
            if (Scores(question).Values.Sum() < reward * Goal || !_claimed.Add((question.Asker, question.Number("coop_event_id"), reward)))
                throw new Refusal(21, "Nothing to claim");

            return question.Asker.Team;
        });
    }

    private Dictionary<Player, int> Scores(Question question)
    {
        var key = (Teams.Own(question, Role.Member), question.Number("coop_event_id"));
        return _scores.TryGetValue(key, out var scores) ? scores : _scores[key] = [];
    }

    /// <summary>
    /// The members and rewards are lazy and are worked out while the server serialises the reply,
    /// still under its lock.
    /// </summary>
    private object State(Question question)
    {
        int id = question.Number("coop_event_id");
        var scores = Scores(question);
        return new
        {
            id,
            name = $"Event {id}",
            total_score = scores.Values.Sum(),
            schedule_id = 1,
            members = scores.Select(static entry => new { social_id = entry.Key.SocialId, score = entry.Value, player_info = entry.Key.Card }),
            rewards = Enumerable.Range(1, Rewards).Select(reward => new { reward_id = reward, goal = reward * Goal, claimed = _claimed.Contains((question.Asker, id, reward)) }),
        };
    }
}
